import type { AskingClient } from "@rurove/api-client/create-client";
import { getRecordingState } from "@rurove/api-client/resources/recording";
import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { findLostRecording } from "../../kept-here/running-recording";
import { refusalOf } from "../../service/refusal";
import { withNews } from "./interrupted-recordings";

export const ROUND_MS = 5000;
const AT_A_TIME = 8;

/** Bots say nothing about themselves here, and whoever waits for their minutes waits for a member. */
const isGoingOn = ({ session_status, source, recording_state }: MeetingListRow): boolean =>
  session_status === "recording"
    ? source === "live" && recording_state !== "stopped"
    : session_status === "generating" || session_status === "transcribing";

const stateOf = ({ session_status, recording_state }: MeetingListRow): string =>
  session_status === "recording" ? `recording: ${recording_state}` : session_status;

/**
 * Asks for the meetings that go on, each by itself, since the whole list may be long. `onNews` hears that one of them is
 * no longer what the list says.
 */
export function followMeetings(client: AskingClient, onNews: () => void) {
  let rows: readonly MeetingListRow[] = [];
  /** In the order in which they are asked for: those that have waited longest come first. */
  let waiting: string[] = [];
  /** The states for which the list has been read again: where it still shows another, asking once more won't help. */
  const told = new Map<string, string>();
  let isAsking = false;

  async function hasNews(id: string): Promise<boolean> {
    const heard = await getRecordingState(client, id).catch((error: unknown) =>
      refusalOf(error).kind === "notFound" ? null : undefined,
    );
    const lost = await findLostRecording();
    const row = rows.find((other) => other.id === id);
    // No answer is no news.
    if (!row || heard === undefined) return false;
    const state = heard ? stateOf(withNews(row, heard, lost)) : "gone";
    if (state === stateOf(row)) told.delete(id);
    else if (state !== told.get(id)) {
      told.set(id, state);
      return true;
    }
    return false;
  }

  async function ask(): Promise<void> {
    if (isAsking || document.visibilityState === "hidden") return;
    isAsking = true;
    const round = waiting.splice(0, AT_A_TIME);
    waiting.push(...round);
    const answers = await Promise.all(round.map(hasNews));
    isAsking = false;
    if (answers.includes(true)) onNews();
  }

  let timer: ReturnType<typeof setInterval> | undefined;
  const stop = () => {
    clearInterval(timer);
    timer = undefined;
  };
  return {
    /** The meetings that the list shows now. */
    follow(shown: readonly MeetingListRow[]): void {
      rows = shown.filter(isGoingOn);
      const ids = new Set(rows.map(({ id }) => id));
      waiting = [...new Set([...waiting, ...ids])].filter((id) => ids.has(id));
      if (ids.size > 0) timer ??= setInterval(ask, ROUND_MS);
      else stop();
    },
    stop,
  };
}
