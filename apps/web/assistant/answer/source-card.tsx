import type { AssistantSource } from "@rurove/api-client/resources/assistant";
import { ArrowRightIcon, CloseIcon } from "../../icons";
import { formatRecordingTime } from "../../lib/format-recording-time";
import { useTranslations } from "../../messages";
import { Badge, IconButton, SpeakerChip } from "../../ui";

export type SpeakerOf = (source: AssistantSource) => { label: string; number: number | null };

interface SourceCardProps {
  source: AssistantSource;
  speaker: SpeakerOf;
  onOpen: () => void;
  onClose: () => void;
}

/** The statement behind a number. */
export function SourceCard({ source, speaker, onOpen, onClose }: SourceCardProps) {
  const t = useTranslations("common.assistant");
  const { label, number } = speaker(source);
  const { t_start_ms, line_start } = source;
  return (
    <div className="mt-2 mb-0.5 rounded-control border border-ink-200 py-[7px] pr-1.5 pb-2 pl-3">
      <div className="flex flex-wrap items-center gap-2">
        <SpeakerChip index={(number ?? 0) - 1} number={number} name={label} label={label} />
        {t_start_ms !== null ? (
          <time className="mono text-2xs text-ink-500">{formatRecordingTime(t_start_ms)}</time>
        ) : (
          line_start !== null && (
            <span className="num text-ink-500 text-xs">{t("lineNumber", { line: line_start })}</span>
          )
        )}
        {source.edited && <Badge>{t("sourceEdited")}</Badge>}
        {source.cut && <Badge>{t("sourceCut")}</Badge>}
        <IconButton
          label={t("sourceClose")}
          size="sm"
          className="ml-auto max-sm:-my-2 max-sm:size-touch"
          onClick={onClose}
        >
          <CloseIcon size={14} />
        </IconButton>
      </div>
      <p className="mt-0.5 mr-1.5 text-pretty leading-talk [word-break:auto-phrase]">
        {source.text_original}
      </p>
      <button
        type="button"
        className="mt-1 inline-flex items-center gap-1 text-brand-700 text-xs leading-6 hover:underline max-sm:min-h-touch max-sm:text-sm"
        onClick={onOpen}
      >
        {t("viewInTranscript")}
        <ArrowRightIcon size={14} />
      </button>
    </div>
  );
}
