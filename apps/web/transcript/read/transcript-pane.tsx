import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { type ReactNode, useEffect, useId, useMemo, useRef, useState } from "react";
import { LanguageGlobeIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { IconButton, SpeakerChip } from "../../ui";
import type { PlayerOfTranscript } from "../audio/audio-player";
import { createSoundFollower } from "../audio/follow-sound";
import { MarksPopup } from "../marks/marks-popup";
import { MarksSheet } from "../marks/marks-sheet";
import { MarksTrigger } from "../marks/marks-trigger";
import type { TranscriptMarksView } from "../marks/use-transcript-marks";
import { matchedTextSide, toSearchSegments } from "../search/local-matches";
import { TranscriptSearchPanel } from "../search/search-panel";
import { TranscriptSearchPopover } from "../search/search-popover";
import { TranscriptSearchTrigger } from "../search/search-trigger";
import { useTranscriptSearch } from "../search/use-transcript-search";
import type { SpeakerState } from "../speakers/resolve-speaker-labels";
import { useSpeakerLabelText } from "../speakers/speaker-label-text";
import { readTranscript } from "../speakers/transcript-view";
import { TouchMark } from "../view/touch-mark";
import { type PaneAssistant, PaneHead } from "./pane-head";
import { ShownEvidence } from "./shown-evidence";
import { createTranscriptRows } from "./transcript-rows";
import { TranscriptTurns } from "./transcript-turns";
import type { Evidence } from "./use-evidence";
import type { TranscriptPlace } from "./use-transcript-place";

const RING_MS = 1500;
const NO_EVIDENCE: Pick<Evidence, "ids" | "quotes"> = { ids: [], quotes: {} };

/** Where a transcript stands, and what its page puts around it */
export interface PaneSurroundings {
  /** What the minutes lead to, where there are any */
  evidence?: Pick<Evidence, "ids" | "quotes">;
  place: TranscriptPlace;
  /** A sentence was chosen here: pressed, found or marked. */
  onSelect: (id: string) => void;
  /** To the statement before or after */
  onNavigate?: (direction: 1 | -1) => void;
  fontSize: number;
  phone?: boolean;
  /** Stands above the sentences. */
  hint?: ReactNode;
  /** Before the tools that every transcript has */
  start?: ReactNode;
  tools?: ReactNode;
  /** Has a tab beside the transcript's; on phones the page has one for it. */
  assistant?: PaneAssistant;
}

interface TranscriptPaneProps extends PaneSurroundings {
  /** Names what is read: another meeting begins with an empty search. */
  scopeKey: string;
  transcript: readonly TranscriptSegment[];
  speakers: SpeakerState;
  /** Nothing of it is still on its way. */
  complete?: boolean;
  /** The reader's own marks; without them nothing can be marked. */
  marks?: TranscriptMarksView | null;
  /** Draws the sound, where there is some to hear. */
  player?: (player: PlayerOfTranscript) => ReactNode;
  /** After the tools, for readers who may keep what was said */
  download?: ReactNode;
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

/**
 * What was said, to read and search. It asks nobody for anything: whatever else can be done here is given to it, as
 * `SessionTranscript` does for the members of a meeting.
 */
export function TranscriptPane(props: TranscriptPaneProps) {
  const { scopeKey, transcript, speakers, complete = true, marks = null } = props;
  const { evidence = NO_EVIDENCE, place, onSelect, fontSize, phone = false, assistant } = props;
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
  const panel = useRef<HTMLDivElement>(null);
  const [sound] = useState(() => createSoundFollower({ list: () => panel.current, show: place.bring }));

  const view = useMemo(() => readTranscript(transcript, speakers, true), [transcript, speakers]);
  const lines = useMemo(() => transcript.map(({ id }) => id), [transcript]);
  const byId = useMemo(() => new Map(transcript.map((segment) => [segment.id, segment])), [transcript]);
  const translatable = useMemo(
    () => transcript.flatMap(({ id, text_translated }) => (text_translated ? id : [])),
    [transcript],
  );
  const searched = useMemo(() => toSearchSegments(transcript), [transcript]);
  const search = useTranscriptSearch({
    scopeKey,
    source: { kind: "local", segments: searched, complete },
    listGroup: "review",
  });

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
            {marks && (
              <MarksTrigger
                open={areMarksOpen}
                onToggle={() => setMarksOpen(!areMarksOpen)}
                controls={marksId}
                buttonRef={marksButton}
                popup={phone}
              />
            )}
            {translatable.length > 0 && (
              <IconButton
                label={t("showAllTranslations")}
                title={t(areAllTranslated ? "hideAllTranslations" : "showAllTranslations")}
                aria-pressed={areAllTranslated}
                className="max-sm:size-touch"
                onClick={() => setTranslated(new Set(areAllTranslated ? [] : translatable))}
              >
                <LanguageGlobeIcon size={18} />
              </IconButton>
            )}
            {props.download}
          </>
        }
      />
      <div
        id={panelId}
        ref={panel}
        {...(!phone &&
          assistant?.isOffered && {
            role: "tabpanel",
            "aria-label": assistant.isShown ? assistantText("name") : t("transcriptTitle"),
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
          {props.player?.({
            ref: place.player,
            segments: transcript,
            onStart: sound.begin,
            onPlaying(id) {
              setHeardId(id);
              sound.hear(id);
            },
          })}
          {assistant?.banner}
          {props.hint}
          <ShownEvidence segment={byId.get(ids.find((id) => id === selectedId) ?? "")} view={view} />
          <TranscriptTurns
            label={t("sentences")}
            rows={rows}
            lines={lines}
            target={place.target}
            fontSize={fontSize}
            onSelect={(id) => {
              setTappedId(id);
              onSelect(id);
            }}
            onNavigate={props.onNavigate}
            onToggleTranslation={toggleTranslations}
            // Where nothing can be pointed at, what is tapped has its mark beside it.
            onToggleMark={marks && !phone ? toggleMark : undefined}
          >
            {marks && phone && tappedId && !byId.get(tappedId)?.cut && (
              <TouchMark
                lineKey={tappedId}
                marked={marks.isMarked({ id: tappedId, seq: null })}
                onToggle={() => toggleMark(tappedId)}
                onLeave={() => setTappedId(null)}
              />
            )}
          </TranscriptTurns>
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
