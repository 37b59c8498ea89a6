import type { SearchResultItem } from "@rurove/api-client/resources/search";
import { formatRecordingTime } from "../lib/format-recording-time";
import { useTranslations } from "../messages";
import { Badge } from "../ui";

interface FoundMarksProps {
  found: SearchResultItem;
  /** Under a heading that says it already */
  isKindKnown?: boolean;
}

/** What it is that was found, and when and by whom it was said. */
export function FoundMarks({ found, isKindKnown = false }: FoundMarksProps) {
  const t = useTranslations("settings.search");
  const { source, minutes_status, source_second, speaker_label } = found;
  const time = source_second === null ? null : formatRecordingTime(source_second * 1000);
  return (
    <>
      {source !== "transcript" && (!isKindKnown || source === "minutes") && (
        <Badge>{t(`source.${source}`)}</Badge>
      )}
      {source === "minutes" && minutes_status && (
        <Badge tone={minutes_status === "approved" ? "approved" : "draft"}>{t(minutes_status)}</Badge>
      )}
      {time && (
        <span className="mono">
          <span aria-hidden="true" title={t("at", { time })}>
            {time}
          </span>
          <span className="sr-only">{t("at", { time })}</span>
        </span>
      )}
      {speaker_label && <span>{t("speaker", { name: speaker_label })}</span>}
    </>
  );
}
