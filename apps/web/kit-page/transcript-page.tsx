import { getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { useCallback, useDeferredValue, useId, useMemo, useRef, useState } from "react";
import { PencilIcon } from "../icons";
import { useIsPhone } from "../lib/viewport";
import { useTranslations } from "../messages";
import { useAnswer } from "../service/use-answer";
import { TranscriptEditor } from "../transcript/edit/transcript-editor";
import { MarksPopup } from "../transcript/marks/marks-popup";
import { MarksSheet } from "../transcript/marks/marks-sheet";
import { MarksTrigger } from "../transcript/marks/marks-trigger";
import { useTranscriptMarks } from "../transcript/marks/use-transcript-marks";
import { useReadingSize } from "../transcript/reading-size";
import { formatSearchTime } from "../transcript/search/format-search-time";
import { toSearchSegments } from "../transcript/search/local-matches";
import { TranscriptSearchPanel } from "../transcript/search/search-panel";
import { TranscriptSearchPopover } from "../transcript/search/search-popover";
import { TranscriptSearchTrigger } from "../transcript/search/search-trigger";
import { useTranscriptSearch } from "../transcript/search/use-transcript-search";
import { Sentence } from "../transcript/sentence/sentence";
import { SpeakerNameChip } from "../transcript/speakers/speaker-button";
import { readTranscript } from "../transcript/speakers/transcript-view";
import { Button, TalkCard, TranscriptList } from "../ui";

/** Search, marks and editor on a meeting of the local service. */
export function TranscriptPage({ sessionId }: { sessionId: string }) {
  const { data, error } = useAnswer(getMinutesReview, sessionId);
  if (error) return <p className="p-6">{String(error)}</p>;
  return data && <OpenTranscript sessionId={sessionId} answer={data} />;
}

const markOf = ({ id, speaker_key, t_start_ms, t_end_ms, text_ja, text_translated }: TranscriptSegment) => ({
  id,
  seq: null,
  speakerKey: speaker_key,
  startMs: t_start_ms,
  endMs: t_end_ms,
  text: text_ja,
  translation: text_translated,
});

const keyOf = (card: readonly TranscriptSegment[]) => card[0]?.id ?? "";

function OpenTranscript({ sessionId, answer }: { sessionId: string; answer: MinutesReview }) {
  const [review, setReview] = useState(answer);
  const t = useTranslations("common.transcriptEdit");
  const isPhone = useIsPhone();
  const [size, setSize] = useReadingSize();
  const [isEditing, setEditing] = useState(false);
  const [areMarksOpen, setMarksOpen] = useState(false);
  const [target, setTarget] = useState<{ key: string; keepsFocus: true } | null>(null);
  const marksId = useId();
  const marksButton = useRef<HTMLButtonElement>(null);

  const { transcript, transcript_state } = review;
  const segments = useMemo(() => toSearchSegments(transcript), [transcript]);
  const search = useTranscriptSearch({
    scopeKey: sessionId,
    source: { kind: "local", segments, complete: true },
    listGroup: "review",
  });
  const marks = useTranscriptMarks(sessionId);
  const view = useMemo(
    () => readTranscript(transcript, transcript_state, true),
    [transcript, transcript_state],
  );
  const cards = useMemo(() => view.runs.flatMap((run) => run.cards), [view]);
  const lines = useMemo(() => transcript.map(({ id }) => id), [transcript]);
  const byId = useMemo(() => new Map(transcript.map((segment) => [segment.id, segment])), [transcript]);

  const show = ({ id }: { id: string | null }) => id && setTarget({ key: id, keepsFocus: true });
  const marksList = marks && {
    marks,
    speaker: ({ id }: { id: string | null }) => {
      const segment = byId.get(id ?? "");
      return segment && <SpeakerNameChip label={view.labelOf(segment)} />;
    },
    onJump: show,
    onUnmark: marks.unmark,
  };

  const { highlight } = search;
  const selectedId = useDeferredValue(search.selectedId);
  const isMarked = marks?.isMarked;
  const toggle = marks?.toggle;
  const renderCard = useCallback(
    (card: readonly TranscriptSegment[]) => (
      <div key={card[0]?.id} className="pb-2">
        <TalkCard
          speaker={card[0] && <SpeakerNameChip label={view.labelOf(card[0])} />}
          time={formatSearchTime(card[0]?.t_start_ms ?? null)}
        >
          {card.map((segment) => (
            <Sentence
              key={segment.id}
              lineKey={segment.id}
              text={segment.text_ja}
              query={highlight}
              isTarget={selectedId === segment.id}
              isMarked={isMarked?.({ id: segment.id, seq: null })}
              isCut={segment.cut}
              isEdited={segment.edited}
              onToggleMark={() => toggle?.(markOf(segment))}
            />
          ))}
        </TalkCard>
      </div>
    ),
    [view, highlight, selectedId, isMarked, toggle],
  );

  return (
    <main className="relative flex h-dvh flex-col px-6 max-sm:px-0">
      <header className="relative flex h-header items-center gap-1 max-sm:px-4">
        <h1 data-search-title="" className="mr-auto truncate font-semibold text-md">
          {review.session.title}
        </h1>
        <TranscriptSearchTrigger search={search} bar={isPhone ? undefined : "covers"} />
        {!isPhone && <TranscriptSearchPanel search={search} onSelect={show} placement="header" list="drop" />}
        <MarksTrigger
          open={areMarksOpen}
          onToggle={() => setMarksOpen(!areMarksOpen)}
          controls={marksId}
          buttonRef={marksButton}
          popup={isPhone}
        />
        <Button type="button" onClick={() => setEditing(true)}>
          <PencilIcon />
          {t("open")}
        </Button>
      </header>
      {isPhone && <TranscriptSearchPopover search={search} onSelect={show} className="top-header" />}
      <TranscriptList
        label="文字起こし"
        rows={cards}
        rowKey={keyOf}
        renderRow={renderCard}
        lines={lines}
        target={target}
        className="flex-1"
      />
      {marksList && !isPhone && (
        <MarksPopup
          {...marksList}
          id={marksId}
          how="pointer"
          open={areMarksOpen}
          onClose={() => setMarksOpen(false)}
          triggerRef={marksButton}
        />
      )}
      {marksList && isPhone && areMarksOpen && (
        <MarksSheet {...marksList} how="reviewTouch" onClose={() => setMarksOpen(false)} />
      )}
      {isEditing && (
        <TranscriptEditor
          sessionId={sessionId}
          transcript={transcript}
          state={transcript_state}
          naming={review.transcript_edit.naming}
          initialSelectedId={target?.key}
          readingSize={size}
          onReadingSize={setSize}
          onTranscriptChange={(content) =>
            setReview({
              ...review,
              transcript: content.transcript,
              transcript_state: content.state ?? transcript_state,
            })
          }
          onClose={() => setEditing(false)}
        />
      )}
    </main>
  );
}
