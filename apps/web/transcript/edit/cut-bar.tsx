import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { ScissorsIcon, UndoIcon } from "../../icons";
import { formatRecordingTime } from "../../lib/format-recording-time";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";

interface CutBarProps {
  picked: readonly TranscriptSegment[];
  busy: boolean;
  onApply: () => void;
  onRepick: () => void;
}

/** Says what is picked, and cuts it. */
export function CutBar({ picked, busy, onApply, onRepick }: CutBarProps) {
  const t = useTranslations("common.transcriptEdit");
  const isPhone = useIsPhone();
  const count = picked.length;
  const [start, end] = [picked[0]?.t_start_ms ?? null, picked.at(-1)?.t_start_ms ?? null];
  const status = () => {
    if (count === 0) return t(isPhone ? "phone.pickFirst" : "cutMode.pickFirst");
    if (count === 1) return t(isPhone ? "phone.pickLast" : "cutMode.pickLast");
    if (start === null || end === null) return t("cutMode.rangeNoTime", { count });
    return t("cutMode.range", { count, start: formatRecordingTime(start), end: formatRecordingTime(end) });
  };
  const isCut = picked.every(({ cut }) => cut);
  return (
    <fieldset
      aria-label={t("cutMode.title")}
      data-part="cut-bar"
      className="flex flex-none flex-wrap items-center gap-2 border-ink-200 border-t px-6 py-3 max-sm:px-4"
    >
      <p aria-live="polite" className="num phrase min-w-48 flex-1 font-medium max-sm:basis-full">
        {status()}
      </p>
      {count > 0 && (
        <>
          <Button type="button" size="lg" data-focus="repick" onClick={onRepick}>
            {t("cutMode.repick")}
          </Button>
          <Button
            type="button"
            variant="primary"
            size="lg"
            busy={busy}
            data-focus="cut-apply"
            className="max-sm:flex-1"
            onClick={onApply}
          >
            {isCut ? <UndoIcon /> : <ScissorsIcon />}
            {isCut ? t("uncut") : t("cutMode.apply", { count })}
          </Button>
        </>
      )}
    </fieldset>
  );
}
