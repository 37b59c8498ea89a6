import { listAudioRecordings } from "@rurove/api-client/resources/audio-recordings";
import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { type ReactNode, useEffect, useId, useMemo, useRef, useState } from "react";
import { LanguageGlobeIcon } from "../../icons";
import { fileStemOf, saveFile } from "../../lib/save-file";
import { useTranslations } from "../../messages";
import { useAnswer } from "../../service/use-answer";
import { IconButton, SpeakerChip } from "../../ui";
import { SessionAudioPlayer } from "../audio/session-audio-player";
import { MarksPopup } from "../marks/marks-popup";
import { MarksSheet } from "../marks/marks-sheet";
import { MarksTrigger } from "../marks/marks-trigger";
import { useTranscriptMarks } from "../marks/use-transcript-marks";
import { matchedTextSide, toSearchSegments } from "../search/local-matches";
import { TranscriptSearchPanel } from "../search/search-panel";
import { TranscriptSearchPopover } from "../search/search-popover";
import { TranscriptSearchTrigger } from "../search/search-trigger";
import { useTranscriptSearch } from "../search/use-transcript-search";
import { useSpeakerLabelText } from "../speakers/speaker-label-text";
import { readTranscript } from "../speakers/transcript-view";
import { TouchMark } from "../view/touch-mark";
import { type PaneAssistant, PaneHead } from "./pane-head";
import { ReviewTranscript } from "./review-transcript";
import { TranscriptDownload } from "./transcript-download";
import { transcriptText } from "./transcript-file";
import { createTranscriptRows } from "./transcript-rows";
import type { Evidence } from "./use-evidence";
import type { TranscriptPlace } from "./use-transcript-place";

const RING_MS = 1500;
const NO_EVIDENCE: Pick<Evidence, "ids" | "quotes"> = { ids: [], quotes: {} };
const goNowhere = () => {};

interface TranscriptPaneProps {
  review: Pick<MinutesReview, "session" | "transcript" | "transcript_state">;
  /** What the minutes lead to, where there are any */
  evidence?: Pick<Evidence, "ids" | "quotes">;
  place: TranscriptPlace;
  /** A sentence was chosen here: pressed, found or marked. */
  onSelect: (id: string) => void;
  /** To the statement before or after */
  onNavigate?: (direction: 1 | -1) => void;
  fontSize: number;
  phone?: boolean;
  /** The meeting is still being saved. */
  saving?: boolean;
  /** Stands above the sentences. */
  hint?: ReactNode;
  /** Before the tools that every transcript has */
  start?: ReactNode;
  tools?: ReactNode;
  /** Has a tab beside the transcript's; on phones the page has one for it. */
  assistant?: PaneAssistant;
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

/** What was said: to read, hear, search, mark and keep. */
export function TranscriptPane(props: TranscriptPaneProps) {
  const { review, evidence = NO_EVIDENCE, place, onSelect, fontSize, phone = false, assistant } = props;
  const { session, transcript, transcript_state } = review;
  const t = useTranslations("common.review");
  const assistantText = useTranslations("common.assistant");
  const marksId = useId();
  const panelId = useId();
  const marksButton = useRef<HTMLButtonElement>(null);
  const [areMarksOpen, setMarksOpen] = useState(false);
  const [ringedId, setRingedId] = useState<string | null>(null);
  const [heardId, setHeardId] = useState<string | null>(null);
  const [tappedId, setTappedId] = useState<string | null>(null);
  const [translated, setTranslated] = useState<ReadonlySet<string>>(() => new Set());
  const [rowsOf] = useState(createTranscriptRows);
  const recordings = useAnswer(listAudioRecordings, session.id).data ?? [];

  const view = useMemo(
    () => readTranscript(transcript, transcript_state, true),
    [transcript, transcript_state],
  );
  const lines = useMemo(() => transcript.map(({ id }) => id), [transcript]);
  const byId = useMemo(() => new Map(transcript.map((segment) => [segment.id, segment])), [transcript]);
  const translatable = useMemo(
    () => transcript.flatMap(({ id, text_translated }) => (text_translated ? id : [])),
    [transcript],
  );
  const searched = useMemo(() => toSearchSegments(transcript), [transcript]);
  const search = useTranscriptSearch({
    scopeKey: session.id,
    source: { kind: "local", segments: searched, complete: true },
    listGroup: "review",
  });
  const marks = useTranscriptMarks(session.id);

  useEffect(() => {
    if (!ringedId) return;
    const timer = setTimeout(() => setRingedId(null), RING_MS);
    return () => clearTimeout(timer);
  }, [ringedId]);

  const query = search.open ? search.query : "";
  const found = search.matches.find(({ id }) => id === search.selectedId);
  // What was found in a translation has to be seen there.
  const foundTranslation = found && matchedTextSide(found, query) === "translation" ? found.id : null;
  const shownTranslations = useMemo(
    () => (foundTranslation ? new Set([...translated, foundTranslation]) : translated),
    [translated, foundTranslation],
  );
  const isMarked = marks?.isMarked;
  const foundId = search.open ? search.selectedId : null;
  const { ids, quotes } = evidence;
  const { selectedId } = place;
  // Whoever types beside a long transcript doesn't wait for it.
  const rows = useMemo(
    () =>
      rowsOf(view, {
        evidence: ids,
        quotes,
        selectedId,
        heardId,
        ringedId,
        isMarked: (id) => isMarked?.({ id, seq: null }) ?? false,
        query,
        foundId,
        translated: shownTranslations,
      }),
    [rowsOf, view, ids, quotes, selectedId, heardId, ringedId, isMarked, query, foundId, shownTranslations],
  );

  const toggleMark = (id: string) => {
    const segment = byId.get(id);
    if (segment) marks?.toggle(markOf(segment));
  };
  const toggleTranslations = (ids: readonly string[]) =>
    setTranslated((now) => {
      const own = new Set(ids);
      return ids.every((id) => now.has(id))
        ? new Set([...now].filter((id) => !own.has(id)))
        : new Set([...now, ...ids]);
    });
  const labelText = useSpeakerLabelText();
  const saveTranscript = () => {
    const text = transcriptText(view, (segment) => {
      const label = view.labelOf(segment);
      return label.name ?? labelText(label);
    });
    const name = `${t("transcriptTitle")}_${fileStemOf(session.title)}.txt`;
    saveFile(name, new Blob([text], { type: "text/plain;charset=utf-8" }));
  };
  const marksList = marks && {
    marks,
    speaker: ({ id }: { id: string | null }) => {
      const segment = byId.get(id ?? "");
      if (!segment) return null;
      const label = view.labelOf(segment);
      const { name, number } = label;
      return (
        <SpeakerChip
          index={(number ?? 0) - 1}
          number={number}
          name={name ?? undefined}
          label={labelText(label)}
        />
      );
    },
    onJump: ({ id }: { id: string | null }) => {
      if (!id || !byId.has(id)) return;
      onSelect(id);
      setRingedId(id);
    },
    onUnmark: marks.unmark,
  };
  const areAllTranslated = translatable.every((id) => translated.has(id));

  return (
    <>
      <PaneHead
        phone={phone}
        panelId={panelId}
        assistant={assistant}
        start={props.start}
        tools={
          <>
            {props.tools}
            <TranscriptSearchTrigger search={search} />
            <MarksTrigger
              open={areMarksOpen}
              onToggle={() => setMarksOpen(!areMarksOpen)}
              controls={marksId}
              buttonRef={marksButton}
              popup={phone}
            />
            {translatable.length > 0 && (
              <IconButton
                label={t(areAllTranslated ? "hideAllTranslations" : "showAllTranslations")}
                aria-pressed={areAllTranslated}
                className="max-sm:size-touch"
                onClick={() => setTranslated(new Set(areAllTranslated ? [] : translatable))}
              >
                <LanguageGlobeIcon size={18} />
              </IconButton>
            )}
            <TranscriptDownload
              recordings={recordings}
              hasCuts={transcript.some(({ cut }) => cut)}
              onTranscript={saveTranscript}
            />
          </>
        }
      />
      <div
        id={panelId}
        {...(!phone && {
          role: "tabpanel",
          "aria-label": assistant?.isShown ? assistantText("name") : t("transcriptTitle"),
        })}
        className="relative flex min-h-0 flex-1 flex-col"
      >
        {!phone && assistant?.isOffered && assistant.panel}
        <div className={!phone && assistant?.isShown ? "hidden" : "contents"}>
          {phone ? (
            <TranscriptSearchPopover search={search} onSelect={({ id }) => onSelect(id)} className="top-0" />
          ) : (
            <TranscriptSearchPanel
              search={search}
              onSelect={({ id }) => onSelect(id)}
              placement="row"
              list="below"
            />
          )}
          <SessionAudioPlayer
            ref={place.player}
            sessionId={session.id}
            segments={transcript}
            skipRanges={transcript_state.cut_ranges_ms}
            saving={props.saving}
            onPlaying={setHeardId}
          />
          {assistant?.banner}
          {props.hint}
          <ReviewTranscript
            label={t("transcriptTitle")}
            rows={rows}
            lines={lines}
            target={place.target}
            fontSize={fontSize}
            touch={phone}
            onSelect={(id) => {
              setTappedId(id);
              onSelect(id);
            }}
            onNavigate={props.onNavigate ?? goNowhere}
            onToggleTranslation={toggleTranslations}
            onToggleMark={toggleMark}
          >
            {phone && tappedId && !byId.get(tappedId)?.cut && (
              <TouchMark
                lineKey={tappedId}
                marked={marks?.isMarked({ id: tappedId, seq: null }) ?? false}
                onToggle={() => toggleMark(tappedId)}
                onLeave={() => setTappedId(null)}
              />
            )}
          </ReviewTranscript>
        </div>
      </div>
      {marksList && !phone && (
        <MarksPopup
          {...marksList}
          id={marksId}
          how="pointer"
          open={areMarksOpen}
          onClose={() => setMarksOpen(false)}
          triggerRef={marksButton}
        />
      )}
      {marksList && phone && areMarksOpen && (
        <MarksSheet {...marksList} how="reviewTouch" onClose={() => setMarksOpen(false)} />
      )}
    </>
  );
}
