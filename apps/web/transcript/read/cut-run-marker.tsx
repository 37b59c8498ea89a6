import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { type ReactNode, useState } from "react";
import { ChevronDownIcon } from "../../icons";
import { formatRecordingTime } from "../../lib/format-recording-time";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";

interface CutRunMarkerProps {
  segments: readonly TranscriptSegment[];
  /** Shows what was cut, whatever was pressed. */
  open?: boolean;
  children: ReactNode;
}

/** Stands for a stretch that was cut, in one line until somebody wants to see it. */
export function CutRunMarker({ segments, open = false, children }: CutRunMarkerProps) {
  const t = useTranslations("common.transcriptEdit.marker");
  const [isWanted, setWanted] = useState(false);
  const isOpen = open || isWanted;
  const [start, end] = [segments[0]?.t_start_ms ?? null, segments.at(-1)?.t_start_ms ?? null];
  const count = segments.length;
  return (
    <div
      className={`mx-3 my-[5px] ${isOpen ? "rounded-card border border-ink-300 border-dashed p-[3px] pb-1.5" : ""}`}
    >
      <div className="flex min-h-control-sm items-center gap-2 rounded-control bg-ink-100 py-1 pr-1 pl-3 text-ink-600 text-xs">
        <span className="num">
          {start === null || end === null
            ? t("labelNoTime", { count })
            : t("label", { count, start: formatRecordingTime(start), end: formatRecordingTime(end) })}
        </span>
        <Button
          type="button"
          variant="ghost"
          size="sm"
          aria-expanded={isOpen}
          className="ml-auto max-sm:min-h-touch"
          onClick={() => setWanted(!isOpen)}
        >
          {t(isOpen ? "hide" : "show")}
          <ChevronDownIcon size={14} className={isOpen ? "rotate-180" : ""} />
        </Button>
      </div>
      {isOpen && children}
    </div>
  );
}
