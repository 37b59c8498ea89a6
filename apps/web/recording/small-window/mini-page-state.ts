import { formatClockTime } from "../../lib/format";
import { interimOf, type LiveTranscript } from "../../transcript/live/create-live-transcript";
import type { LivePage } from "../live-page";
import {
  heldMinutes,
  holdMinutesLeft,
  type LiveLimits,
  showsPresenceQuestion,
  silenceMinutesLeft,
} from "../recorder/limits";
import { type LiveState, shownLifecycle } from "../recorder/live-state";
import { type LiveNotice, liveNotices } from "../running/live-notices";
import type { MiniPageState } from "./mini-state";

/** The recording as the small window tells it. */
export function miniPageState(
  state: LiveState,
  limits: LiveLimits,
  words: LiveTranscript,
  { languages, display }: Pick<LivePage, "languages" | "display">,
  { isSignedOut, zone }: { isSignedOut: boolean; zone: string },
): MiniPageState {
  const holdLeft = holdMinutesLeft(state, limits);
  const notices = liveNotices(state, limits, false, 0);
  return {
    finals: words.finals,
    speakers: words.speakers,
    interim: interimOf(words),
    translationDrafts: words.translationDrafts,
    translating: languages.translation.mode !== "off",
    contentMode: display.contentMode,
    cardMode: display.cardMode,
    presentationEpoch: display.presentationEpoch,
    recorderState: shownLifecycle(state),
    stopped: state.phase !== "recording",
    stopReason: state.stopReason,
    elapsedMs: state.elapsedMs,
    silenceRemainingMinutes: silenceMinutesLeft(state, limits),
    presence: showsPresenceQuestion(state, limits),
    pause: holdLeft === null ? null : { pausedMinutes: heldMinutes(state), remainingMinutes: holdLeft },
    outage: outageOf(notices, zone),
    extraTimeUntil: state.grace && formatClockTime(state.grace.endsAt, zone),
    error: isSignedOut ? "signed-out" : errorOf(notices),
  };
}

const CAPTURE_TROUBLES: readonly LiveNotice["kind"][] = ["error", "no-system-audio", "no-microphone", "full"];

function errorOf(notices: readonly LiveNotice[]): MiniPageState["error"] {
  const kinds = notices.map(({ kind }) => kind);
  if (kinds.includes("transcript")) return "transcript-save";
  if (kinds.includes("audio") || kinds.includes("sound-missing")) return "audio-save";
  return kinds.some((kind) => CAPTURE_TROUBLES.includes(kind)) ? "capture" : null;
}

function outageOf(notices: readonly LiveNotice[], zone: string): MiniPageState["outage"] {
  const outage = notices.find((notice) => notice.kind === "outage");
  if (!outage) return null;
  const { since, wordsEndAt, isTooLate } = outage;
  return {
    since: formatClockTime(since, zone),
    wordsEndAt: wordsEndAt && formatClockTime(wordsEndAt, zone),
    isTooLate,
  };
}
