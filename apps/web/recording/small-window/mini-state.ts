import {
  type DesktopMiniContext,
  type DesktopMiniSnapshot,
  type DesktopMiniTranscript,
  type DesktopMiniWarning,
  isDesktopMiniSnapshot,
  MINI_MAX_DRAFTS,
  MINI_MAX_SPEAKERS,
  MINI_MAX_TEXT_LENGTH,
  MINI_MAX_TURNS,
} from "@rurove/desktop-contract/mini-window";
import type { RecorderState, StopReason } from "@rurove/desktop-contract/recording";
import type { DisplayPreferences } from "../../transcript/display";
import { isBlank } from "../../transcript/lines";
import type { LiveTranscript } from "../../transcript/live/create-live-transcript";
import { numberSpeakers } from "../../transcript/view/speaker-numbers";

/** What the live page knows, as the small window needs it. */
export interface MiniPageState
  extends Omit<LiveTranscript, "interim" | "interimDrafts" | "coming">,
    Pick<DisplayPreferences, "contentMode" | "cardMode" | "presentationEpoch"> {
  interim: LiveTranscript["interimDrafts"];
  translating: boolean;
  /** What the engine does, whatever was asked of it last */
  recorderState: RecorderState;
  /** The page has left its recording phase. */
  stopped: boolean;
  stopReason: StopReason | null;
  elapsedMs: number;
  /** While the warning before a stop for silence is due */
  silenceRemainingMinutes: number | null;
  /** The question whether the meeting goes on is open. */
  presence: boolean;
  /** While the warning before a stop for a long pause is due */
  pause: { pausedMinutes: number; remainingMinutes: number } | null;
  /** While the service can't be reached for long, in times of the day */
  outage: Omit<Extract<DesktopMiniWarning, { kind: "outage" }>, "kind"> | null;
  /** The month's minutes are used up; the time of the day at which the last ones end */
  extraTimeUntil: string | null;
  error: DesktopMiniSnapshot["error"];
}

function buildMiniTranscript(state: MiniPageState): DesktopMiniTranscript {
  const { finals, translating, contentMode, cardMode, presentationEpoch } = state;
  const interim = state.interim.filter(({ text }) => !isBlank(text));
  const drafts = state.translationDrafts.filter(
    ({ source, translated }) => !isBlank(source) || !isBlank(translated),
  );
  const speakersOf = (lines: readonly { speaker: string }[]) => lines.map(({ speaker }) => speaker);
  // Of the whole meeting: voices keep their numbers though the small window has only the last lines.
  const speakers = numberSpeakers(state.speakers, speakersOf(drafts), speakersOf(interim));
  return {
    speakers: [...speakers.keys()].slice(0, MINI_MAX_SPEAKERS),
    finals: finals.slice(-MINI_MAX_TURNS).map((line) => ({
      key: line.key,
      speaker: line.speaker,
      text: sanitizeMiniTranscriptText(line.text),
      translated: line.translated === null ? null : sanitizeMiniTranscriptText(line.translated),
      ...(line.seq !== undefined && { seq: line.seq }),
      ...(line.presentationMode && { presentationMode: line.presentationMode }),
      ...(line.presentationEpoch !== undefined && { presentationEpoch: line.presentationEpoch }),
      ...(line.epochBoundary !== undefined && { epochBoundary: line.epochBoundary }),
      ...(line.boundaryReason && { boundaryReason: line.boundaryReason }),
    })),
    interim: interim
      .slice(-MINI_MAX_DRAFTS)
      .map(({ text, speaker }) => ({ text: sanitizeMiniTranscriptText(text), speaker })),
    translationDrafts: drafts.slice(-MINI_MAX_DRAFTS).map(({ id, source, translated, speaker }) => ({
      id,
      source: sanitizeMiniTranscriptText(source),
      translated: sanitizeMiniTranscriptText(translated),
      speaker,
    })),
    translating,
    contentMode,
    cardMode,
    presentationEpoch,
  };
}

/** One line, and of a long one its newest words; never half a character. */
function sanitizeMiniTranscriptText(text: string): string {
  return text
    .replace(/[\s\p{Cc}]+/gu, " ")
    .trim()
    .slice(-MINI_MAX_TEXT_LENGTH)
    .replace(/^[\uDC00-\uDFFF]/, "");
}

/** Null when the contract with the shell has no room for the state. */
export function buildMiniState(
  { sessionId, generation }: DesktopMiniContext,
  revision: number,
  state: MiniPageState,
): DesktopMiniSnapshot | null {
  const isStopped = state.stopped || state.recorderState === "stopped";
  const snapshot = {
    sessionId,
    generation,
    revision,
    state: isStopped ? "stopped" : state.recorderState,
    elapsedSeconds: Math.max(0, Math.floor(state.elapsedMs / 1000)),
    transcript: buildMiniTranscript(state),
    stopReason: isStopped ? state.stopReason : null,
    serviceStopped: false,
    warning: isStopped ? null : warningOf(state),
    unheardSources: [],
    extraTimeUntil: isStopped ? null : state.extraTimeUntil,
    error: isStopped ? null : state.error,
  };
  return isDesktopMiniSnapshot(snapshot) ? snapshot : null;
}

function warningOf(state: MiniPageState): DesktopMiniWarning | null {
  const { recorderState, silenceRemainingMinutes, presence, pause, outage } = state;
  if (recorderState === "recording") {
    if (outage) return { kind: "outage", ...outage };
    if (silenceRemainingMinutes !== null)
      return { kind: "silence", remainingMinutes: wholeMinutes(silenceRemainingMinutes) };
    return presence ? { kind: "presence" } : null;
  }
  if (recorderState !== "paused" || !pause) return null;
  return {
    kind: "pause",
    pausedMinutes: wholeMinutes(pause.pausedMinutes),
    remainingMinutes: wholeMinutes(pause.remainingMinutes),
  };
}

const wholeMinutes = (minutes: number): number => Math.max(0, Math.floor(minutes));
