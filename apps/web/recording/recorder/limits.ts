import type { StopReason } from "@rurove/desktop-contract/recording";
import type { LiveState } from "./live-state";
import { isHeld } from "./live-state";

const MINUTE_MS = 60_000;
/** A step that comes late, after a sleep for instance, says nothing about whether somebody spoke meanwhile. */
const MAX_SILENT_STEP_MS = 5000;

interface Limit {
  warnMs: number;
  stopMs: number;
}

/** When a recording ends by itself. */
export interface LiveLimits {
  silence: Limit;
  hold: Limit;
  presence: { blockMs: number; threshold: number };
}

export const LIVE_LIMITS: LiveLimits = {
  silence: { warnMs: 13 * MINUTE_MS, stopMs: 15 * MINUTE_MS },
  hold: { warnMs: 45 * MINUTE_MS, stopMs: 60 * MINUTE_MS },
  presence: { blockMs: 10 * MINUTE_MS, threshold: 0.3 },
};

type Waits = Pick<LiveState, "silentMs" | "heldMs" | "outageMs">;

/** Who goes on without a connection records for a moment before the next one is looked for. */
const MOMENT_MS = 100;

/** How long what ends a recording has lasted, after `ms` more. Silence doesn't grow while nobody listens. */
export function lengthenWaits(state: LiveState, ms: number, wasHeard: boolean): Waits {
  const { silentMs, heldMs, heldAudio, outageMs, lifecycle, connectionStatus } = state;
  if (isHeld(state)) {
    const isReconnecting = lifecycle === "reconnecting";
    const isResuming = lifecycle === "connecting" && (connectionStatus.mic || connectionStatus.display);
    const isListening = isResuming || (isReconnecting && heldAudio === "holding");
    return {
      silentMs,
      heldMs: isListening ? 0 : heldMs + ms,
      outageMs: isReconnecting ? outageMs + ms : outageMs,
    };
  }
  return {
    silentMs: wasHeard ? 0 : silentMs + Math.min(ms, MAX_SILENT_STEP_MS),
    heldMs: 0,
    outageMs: ms < MOMENT_MS ? outageMs : 0,
  };
}

export function dueStop(state: LiveState, limits: LiveLimits, now: number): StopReason | null {
  if (state.grace && now >= state.grace.stopAt) return "quota_grace";
  if (isHeld(state)) return state.heldMs >= limits.hold.stopMs ? "pause_timeout" : null;
  return state.silentMs >= limits.silence.stopMs ? "silence" : null;
}

/** The service ends a meeting that it hasn't heard of for an hour, and then gives its sound no words. */
const OUTAGE: Limit = { warnMs: 45 * MINUTE_MS, stopMs: 60 * MINUTE_MS };

/** When what is said without a connection will be too late for words; null while that is far off. */
export const wordsEndAt = ({ outageSince, outageMs }: LiveState): string | null =>
  outageSince === null || outageMs < OUTAGE.warnMs
    ? null
    : new Date(Date.parse(outageSince) + OUTAGE.stopMs).toISOString();

export const isTooLateForWords = ({ outageMs }: LiveState): boolean => outageMs >= OUTAGE.stopMs;

const minutesLeft = (usedMs: number, { stopMs }: Limit) =>
  Math.max(0, Math.ceil((stopMs - usedMs) / MINUTE_MS));

/** In how many minutes silence will end the recording; null while that is far off, or doesn't count. */
export const silenceMinutesLeft = (state: LiveState, { silence }: LiveLimits): number | null =>
  isHeld(state) || state.silentMs < silence.warnMs ? null : minutesLeft(state.silentMs, silence);

/** The same for a pause or an interruption. */
export const holdMinutesLeft = (state: LiveState, { hold }: LiveLimits): number | null =>
  isHeld(state) && state.heldMs >= hold.warnMs ? minutesLeft(state.heldMs, hold) : null;

export const heldMinutes = ({ heldMs }: LiveState): number => Math.floor(heldMs / MINUTE_MS);

/** Whether it is asked if the meeting still goes on. One question at a time: silence has its own. */
export const showsPresenceQuestion = (state: LiveState, limits: LiveLimits): boolean =>
  state.isAskingPresence && state.lifecycle === "recording" && silenceMinutesLeft(state, limits) === null;
