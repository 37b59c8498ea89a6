import {
  type ReactNode,
  useDeferredValue,
  useEffect,
  useId,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { createKeptDraft } from "../../kept-here/kept-draft";
import { type Store, useSelected } from "../../lib/store";
import { useIsHere } from "../../lib/use-is-here";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { askConsent } from "../../navigation/leaving/ask-consent";
import type { OnLeave } from "../../navigation/leaving/leave-guard";
import { useLeaveGuard } from "../../navigation/leaving/use-leave-guard";
import { getApiClient } from "../../service/registry";
import { BodyLayer } from "../../ui";
import { useModalSurface } from "../../ui/dialogs/use-modal-surface";
import { Veil } from "../../ui/dialogs/veil";
import { tabStops } from "../../ui/layers/tab-stops";
import type { AudioPlayerHandle, PlayerOfTranscript } from "../audio/audio-player";
import { createSoundFollower } from "../audio/follow-sound";
import type { TimeRange } from "../audio/media-time";
import type { ReadingSize } from "../reading-size";
import type { TranscriptEditLock } from "./classify-edit-error";
import { pickedSegments } from "./create-cutting";
import { createEditor, EditorContext, PICKER_ID } from "./create-editor";
import { findMatches } from "./create-replacing";
import { CutBar } from "./cut-bar";
import { EditSnackbar } from "./edit-snackbar";
import { EditorHead, EditorLead, EditorNotice } from "./editor-head";
import { type FocusTarget, isSaving } from "./editor-state";
import { EditorToolbar } from "./editor-toolbar";
import { EditorTranscript } from "./editor-transcript";
import type { TranscriptContent } from "./is-carried-out";
import { keptCorrections } from "./kept-corrections";
import { ApplyAllNotice } from "./naming/apply-all-notice";
import { SpeakerPicker } from "./naming/speaker-picker";
import { SpeakerReviewBar } from "./naming/speaker-review-bar";
import { walkPosition } from "./naming/walk-position";
import { SearchReplacePanel } from "./search-replace-panel";

/** What the editor asks of the recording's player. */
interface EditorPlayer extends PlayerOfTranscript {
  skipRanges: readonly TimeRange[];
}

interface TranscriptEditorProps extends TranscriptContent {
  sessionId: string;
  meetingTitle: string;
  /** Speakers can be named. */
  naming?: boolean;
  /** The sentence that was chosen in the page behind */
  initialSelectedId?: string | null;
  readingSize: ReadingSize;
  onReadingSize: (level: number) => void;
  /** There are minutes already, to be made anew. */
  regenerate?: boolean;
  /** Nothing can be changed any more; the editor stays open to read. */
  onBlocked?: (reason: TranscriptEditLock) => void;
  /** Takes the transcript as it is now: until then nobody behind the editor has to read a long meeting again. */
  onClose: (content: TranscriptContent) => void;
  returnFocus?: HTMLElement | null;
  player?: (player: EditorPlayer) => ReactNode;
}

/** Corrects what was recognised and who said it, while one listens. Every change is saved at once. */
export function TranscriptEditor(props: TranscriptEditorProps) {
  const { transcript, state: speakers, sessionId, meetingTitle, naming: hasNaming = false } = props;
  const t = useTranslations("common.transcriptEdit");
  const isPhone = useIsPhone();
  const titleId = useId();
  const searchId = useId();
  const newest = useRef(props);
  const player = useRef<AudioPlayerHandle>(null);
  /** Waits for its sound, unless another sentence is played first. */
  const firstHeard = useRef(props.initialSelectedId ?? null);
  const play = (ids: readonly string[]) => {
    firstHeard.current = null;
    player.current?.selectSources(ids);
  };

  const isHere = useIsHere();
  const [editor] = useState(() =>
    createEditor({
      client: getApiClient(),
      sessionId,
      meetingTitle,
      transcript,
      state: speakers,
      hasNaming,
      initialSelectedId: props.initialSelectedId ?? null,
      kept: createKeptDraft(getApiClient(), keptCorrections(sessionId)),
      onLock: (reason) => newest.current.onBlocked?.(reason),
      isWaitedFor: isHere,
      play,
      t,
    }),
  );
  const { editing, cutting, replacing, naming, view } = editor;
  const state = useSelected(editing.store, (now) => now);
  useLayoutEffect(() => {
    newest.current = props;
  });
  useLayoutEffect(() => editing.follow({ transcript, state: speakers }), [editing, transcript, speakers]);
  useEffect(() => void editing.resume(), [editing]);

  /** Saves what is typed. The member is asked only when that fails. */
  const finish = async (): Promise<boolean> => {
    await editing.settle();
    const { edited, corrections, unsaved } = editing.store.getState();
    // A page that has gone meanwhile has nothing to ask.
    if (edited || !box.current) return false;
    if (corrections.length + unsaved.length === 0) return true;
    const isGivenUp = await askConsent("unsaved");
    if (isGivenUp) editing.discard();
    return isGivenUp;
  };
  const close = async () => {
    if (await finish()) newest.current.onClose(editing.content());
  };
  const onLeave: OnLeave = async (proceed, cancel) => {
    if (!editing.leaveSentence()) editing.cancelSentence();
    if (await finish()) proceed();
    else cancel();
  };
  /** What floats above the dialog answers Escape for itself. */
  const closeInnermost = () => {
    const part = document.activeElement?.closest("[data-part]")?.getAttribute("data-part");
    if (state.walk) naming?.endWalk();
    else if (state.isCutting && state.pick && part === "cut-bar") cutting.repick();
    else if (state.isCutting && state.pick) cutting.unpick();
    else if (state.isCutting) cutting.leave();
    else if (part === "search") replacing.close();
    else if (part === "sentence") editing.cancelSentence();
    else void close();
  };
  const { surfaceProps } = useModalSurface({ onClose: closeInnermost, returnFocus: props.returnFocus });
  const box = surfaceProps.ref;
  const [sound] = useState(() => createSoundFollower({ list: () => box.current, show: editing.bring }));
  // After whatever closes at the same time has given the focus back.
  useEffect(() => focusFirst(box.current, state.focus), [box, state.focus]);

  // Marking a word in thousands of sentences takes longer than a key: the field doesn't wait for it.
  const search = useDeferredValue(state.search);
  const matches = useMemo(() => findMatches(state.segments, search), [state.segments, search]);
  const seen = view();
  const walk = useMemo(() => state.walk && walkPosition(state.walk, seen), [state.walk, seen]);
  const walked = walk?.cards[0]?.[0];
  const asked = state.picker && editing.find(state.picker.anchor);

  const lead = <EditorLead regenerate={props.regenerate ?? false} />;

  return (
    <EditorContext value={editor}>
      <TypedWordsGuard
        typing={editing.typing}
        hasUnsaved={state.corrections.length + state.unsaved.length > 0}
        onLeave={onLeave}
      />
      <BodyLayer level={40}>
        <Veil onPress={() => void close()} data-place="full">
          <div
            role="dialog"
            aria-labelledby={titleId}
            {...surfaceProps}
            aria-busy={isSaving(state)}
            className="relative flex h-full w-full max-w-[1120px] flex-col overflow-hidden bg-surface shadow-pop sm:rounded-float"
          >
            <EditorHead
              titleId={titleId}
              state={state}
              lead={!isPhone && lead}
              onClose={() => void close()}
            />
            <EditorToolbar
              state={state}
              searchId={searchId}
              readingSize={props.readingSize}
              onReadingSize={props.onReadingSize}
              player={props.player?.({
                segments: seen.heard,
                skipRanges: state.speakers?.cut_ranges_ms ?? [],
                ref: player,
                onStart: sound.begin,
                onPlaying(id) {
                  editing.setPlaying(id);
                  // The field that somebody types into stays where it is.
                  if (state.edited) sound.begin();
                  else sound.hear(id);
                },
                onPlayable: (ids) => {
                  const first = firstHeard.current;
                  if (first !== null && ids.includes(first)) play([first]);
                },
              })}
            />
            {state.search.open && !state.isCutting && (
              <SearchReplacePanel id={searchId} state={state} matches={matches} replacing={replacing} />
            )}
            <EditorNotice state={state} sessionId={sessionId} />
            <EditorTranscript
              state={state.search === search ? state : { ...state, search }}
              matches={matches}
              step={walk?.current?.[0]?.id ?? null}
              size={props.readingSize.transcript}
              // A small screen has room for it only until somebody reads on.
              head={isPhone && <div className="px-4 pt-3 pb-1">{lead}</div>}
            />
            {state.isCutting && (
              <CutBar
                picked={pickedSegments(state)}
                busy={state.isWorking}
                onApply={cutting.apply}
                onRepick={cutting.repick}
              />
            )}
            {naming && walk && (
              <SpeakerReviewBar
                position={walk}
                speaker={walked ? seen.labelOf(walked) : null}
                naming={naming}
              />
            )}
            {state.snack && !state.isCutting && (
              <EditSnackbar snack={state.snack} onUndo={editing.undoSnack} onEnd={editing.endSnack} />
            )}
          </div>
        </Veil>
        {naming && state.picker && asked && (
          <SpeakerPicker
            key={`${state.picker.anchor} ${state.picker.isSentence}`}
            id={PICKER_ID}
            sessionId={sessionId}
            picker={state.picker}
            naming={naming}
            label={seen.labelOf(asked)}
            text={asked.text_ja}
            findAnchor={(names) => names.map((name) => findPlace(box.current, name)).find(Boolean) ?? null}
          />
        )}
        {naming && state.reminder && <ApplyAllNotice title={state.reminder.title} naming={naming} />}
      </BodyLayer>
    </EditorContext>
  );
}

interface TypedWordsGuardProps {
  typing: Store<{ hasTyped: boolean }>;
  /** From sentences that were left before */
  hasUnsaved: boolean;
  onLeave: OnLeave;
}

/** By itself, so that the first key in a sentence draws nothing else. */
function TypedWordsGuard({ typing, hasUnsaved, onLeave }: TypedWordsGuardProps) {
  const hasTyped = useSelected(typing, (state) => state.hasTyped);
  useLeaveGuard(hasTyped || hasUnsaved ? "unsaved" : null, onLeave);
  return null;
}

const findPlace = (box: HTMLElement | null, name: FocusTarget): HTMLElement | null =>
  box?.querySelector<HTMLElement>(`[data-focus="${CSS.escape(name)}"]`) ?? null;

/** To the first of these places that is there; a place may also be what holds the control. */
function focusFirst(box: HTMLElement | null, names: readonly FocusTarget[]): void {
  for (const name of names) {
    const place = findPlace(box, name);
    const control = place?.matches("button, input, [tabindex]") ? place : place && tabStops(place)[0];
    if (!control || control.matches(":disabled")) continue;
    control.focus();
    return;
  }
}
