import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { formatRecordingTime } from "../lib/format-recording-time";
import { useTranslations } from "../messages";
import type { SpeakerLabel } from "../transcript/speakers/resolve-speaker-labels";
import { useSpeakerLabelText } from "../transcript/speakers/speaker-label-text";
import { BottomSheet, Button, SpeakerChip } from "../ui";

interface EvidenceSheetProps {
  segments: readonly TranscriptSegment[];
  labelOf: (segment: TranscriptSegment) => SpeakerLabel;
  quotes: Readonly<Record<string, string>>;
  fontSize: number;
  onRead: () => void;
  onClose: () => void;
}

/** The statements behind an item, without leaving the minutes. */
export function EvidenceSheet({ segments, labelOf, quotes, fontSize, onRead, onClose }: EvidenceSheetProps) {
  const t = useTranslations("common.review");
  const text = useSpeakerLabelText();
  return (
    <BottomSheet
      title={t("phone.evidenceTitle", { count: segments.length })}
      subtitle={t("phone.evidenceSubtitle")}
      closeLabel={t("document.close")}
      onClose={onClose}
      footer={
        <Button type="button" size="lg" className="w-full" data-autofocus onClick={onRead}>
          {t("phone.readInTranscript")}
        </Button>
      }
    >
      <div className="divide-y divide-ink-200" style={{ fontSize }}>
        {segments.map((segment) => {
          const label = labelOf(segment);
          const quote = quotes[segment.id];
          return (
            <article key={segment.id} className="py-3 first:pt-0">
              <header className="flex items-center gap-2">
                <SpeakerChip
                  index={(label.number ?? 0) - 1}
                  number={label.number}
                  name={label.name ?? undefined}
                  label={text(label)}
                />
                {segment.t_start_ms !== null && (
                  <time className="mono text-2xs text-ink-500">
                    {formatRecordingTime(segment.t_start_ms)}
                  </time>
                )}
              </header>
              <p
                className={segment.cut ? "mt-1 text-ink-500 leading-talk line-through" : "mt-1 leading-talk"}
              >
                {segment.text_ja}
              </p>
              {quote && quote !== segment.text_ja && (
                <p className="mt-1 border-ink-200 border-l-2 pl-2.5 text-ink-600 text-xs leading-5">
                  {t("evidenceAtGeneration", { quote })}
                </p>
              )}
            </article>
          );
        })}
      </div>
    </BottomSheet>
  );
}
