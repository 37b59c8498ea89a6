import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { clsx } from "clsx";
import { memo } from "react";
import { formatRecordingTime } from "../../lib/format-recording-time";
import { useTranslations } from "../../messages";
import { Badge, SpeakerChip } from "../../ui";
import { PICKER_ID, useEditor } from "./create-editor";
import { EditableSentenceRow } from "./editable-sentence-row";
import type { CardRow } from "./editor-rows";
import { SpeakerButton, SpeakerNameChip } from "./naming/speaker-button";

/** A paragraph: time and speaker in the margin, a sentence a row. */
export const EditCard = memo(function EditCard({ card }: { card: CardRow }) {
  const t = useTranslations("common.transcriptEdit");
  const { segments, framed } = card;
  const start = segments[0]?.t_start_ms ?? null;
  return (
    <article
      aria-current={card.isStep ? "step" : undefined}
      aria-busy={card.isHeld}
      className={clsx(
        "grid grid-cols-[3.5rem_minmax(0,1fr)_auto] items-start rounded-card px-3 py-[5px] min-[960px]:grid-cols-[3.5rem_200px_minmax(0,1fr)_minmax(76px,max-content)]",
        framed && "ring-1 ring-brand-200 ring-inset",
        framed === "tinted" && "bg-brand-soft",
        card.isStep && "bg-brand-soft ring-[1.5px] ring-brand-600 ring-inset",
        // Only what takes longer than a moment is seen to work.
        card.isHeld && "opacity-50 transition-opacity delay-300 duration-0",
      )}
    >
      <time className="mono pt-2 text-2xs text-ink-500 max-sm:pt-3.5">
        {start === null ? "" : formatRecordingTime(start)}
      </time>
      <div className="flex min-w-0 pt-[5px] pr-2">
        <CardSpeaker card={card} />
      </div>
      <div className="col-span-full ml-5 min-[960px]:order-none min-[960px]:col-span-1 min-[960px]:ml-0 max-[959.98px]:order-last">
        {segments.map((segment, index) => (
          <EditableSentenceRow
            key={segment.id}
            segment={segment}
            label={card.label}
            cutRun={card.cutRun}
            query={hasHit(segment, card.query) ? card.query : ""}
            isEdited={card.editedId === segment.id}
            isEmptied={card.editedId === segment.id && card.isEmptied}
            isSelected={card.selectedId === segment.id}
            isSaved={card.savedId === segment.id}
            isUnsaved={card.unsavedIds.includes(segment.id)}
            isPlaying={card.playingId === segment.id}
            isPicked={index >= card.pickedFrom && index < card.pickedTo}
            isCutting={card.isCutting}
            isLocked={card.isLocked}
            isTabStop={card.isTabStop}
            asksForSpeaker={card.asksFor === "sentence"}
          />
        ))}
      </div>
      <div className="flex justify-end gap-1 pt-[5px]">
        {segments.some(({ edited }) => edited) && <Badge tone="brand">{t("tagEdited")}</Badge>}
        {card.cutRun && <Badge>{t("tagCut")}</Badge>}
      </div>
    </article>
  );
});

const hasHit = ({ text_ja, cut }: TranscriptSegment, query: string): boolean =>
  query !== "" && !cut && text_ja.toLowerCase().includes(query.trim().toLowerCase());

function CardSpeaker({ card }: { card: CardRow }) {
  const { naming } = useEditor();
  const { key, label, segments } = card;
  if (naming && !card.cutRun && !card.isCutting && !card.isLocked)
    return (
      <SpeakerButton
        label={label}
        pickerId={card.asksFor === "card" ? PICKER_ID : null}
        isTabStop={card.isTabStop}
        focusName={`speaker:${key}`}
        onOpen={() => naming.openForCard(segments.map(({ id }) => id))}
      />
    );
  const imported = segments[0]?.source?.speaker_label;
  if (!naming && imported)
    return (
      <SpeakerChip index={(label.number ?? 0) - 1} number={label.number} name={imported} label={imported} />
    );
  return <SpeakerNameChip label={label} />;
}
