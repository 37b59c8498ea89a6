import type { ApiClient } from "@rurove/api-client/create-client";
import { listProjects, type ProjectSummary } from "@rurove/api-client/resources/projects";
import { listSessions, type MeetingList } from "@rurove/api-client/resources/sessions";
import { type MeetingChange, withMeetingChange } from "../../meeting-actions/meeting-change";
import { markInterrupted } from "./interrupted-recordings";
import { mergeAnswer } from "./merge-answer";

export const MEETING_LIST_POLL_MS = 5000;

export interface MeetingListState {
  /** Null until it has arrived */
  list: MeetingList | null;
  folders: readonly ProjectSummary[];
  /** The first request failed: there is nothing to show. */
  loadFailed: boolean;
  /** A later request failed: what is shown may have changed since, also by what the member has just saved. */
  refreshFailed: "unread" | "saved" | null;
}

const EMPTY: MeetingListState = { list: null, folders: [], loadFailed: false, refreshFailed: null };

const isGoingOn = ({ sessions }: MeetingList): boolean =>
  sessions.some(({ session_status }) => ["recording", "generating", "transcribing"].includes(session_status));

/**
 * The member's meetings, asked for again every few seconds while one of them is going on.
 *
 * Answers may overtake each other and the member's own changes. Requests are therefore numbered in the order in which
 * they are sent, and an answer counts only when it is newer than everything shown.
 */
export function createMeetingList(client: ApiClient) {
  let state = EMPTY;
  const subscribers = new Set<() => void>();
  let lastSent = 0;
  /** The newest request that what is shown already accounts for. */
  let lastShown = 0;
  let polling: ReturnType<typeof setInterval> | undefined;
  let isPollOpen = false;
  let isStarted = false;

  function update(part: Partial<MeetingListState>): void {
    const next = { ...state, ...part };
    const isNews = (Object.keys(part) as (keyof MeetingListState)[]).some((key) => next[key] !== state[key]);
    if (!isStarted || !isNews) return;
    state = next;
    followActivity();
    for (const notify of [...subscribers]) notify();
  }

  function followActivity(): void {
    const isActive = state.list !== null && isGoingOn(state.list);
    if (isActive) polling ??= setInterval(poll, MEETING_LIST_POLL_MS);
    else stopPolling();
  }

  function stopPolling(): void {
    clearInterval(polling);
    polling = undefined;
  }

  async function load(): Promise<void> {
    update({ loadFailed: false });
    const [list, folders] = await Promise.allSettled([listSessions(client), listProjects(client)]);
    if (list.status === "rejected") update({ loadFailed: true });
    else update({ list: list.value, folders: folders.status === "fulfilled" ? folders.value.projects : [] });
  }

  async function refetch({ isPoll = false, hasSaved = false } = {}): Promise<void> {
    lastSent += 1;
    const request = lastSent;
    try {
      const answer = await listSessions(client);
      if (request <= lastShown) return;
      lastShown = request;
      update({ list: mergeAnswer(state.list, answer), refreshFailed: null });
    } catch {
      if (!isPoll && request <= lastShown) return;
      update({ refreshFailed: hasSaved ? "saved" : (state.refreshFailed ?? "unread") });
    }
  }

  async function poll(): Promise<void> {
    if (state.list) update({ list: markInterrupted(state.list, Date.now()) });
    if (isPollOpen) return;
    isPollOpen = true;
    await refetch({ isPoll: true });
    isPollOpen = false;
  }

  return {
    getState: () => state,

    subscribe(notify: () => void): () => void {
      subscribers.add(notify);
      return () => {
        subscribers.delete(notify);
      };
    },

    /** Loads the list and keeps it fresh. Returns how to stop. */
    start(): () => void {
      isStarted = true;
      void load();
      return () => {
        isStarted = false;
        stopPolling();
      };
    },

    /** Once more, after the first request has failed. */
    load,

    /** Asks for news, as while a meeting is going on; where there is no list yet, for the list. */
    async check(): Promise<void> {
      if (state.list) await poll();
      else if (state.loadFailed) await load();
    },

    /** Shows at once what the member has changed and asks for the rest; without changes it only asks. */
    async refresh(...changes: MeetingChange[]): Promise<void> {
      lastShown = lastSent;
      update({ list: state.list && changes.reduce(withMeetingChange, state.list), refreshFailed: null });
      await refetch({ hasSaved: changes.length > 0 });
    },
  };
}
