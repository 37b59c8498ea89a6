import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import type { LiveDraft } from "@rurove/api-client/resources/live-draft";
import {
  getSharedContent,
  getSharedTranscript,
  getShareGate,
  type SharedContent,
  type ShareGate,
} from "@rurove/api-client/resources/shared-meetings";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { runAt } from "../../lib/run-at";
import { createStore } from "../../lib/store";
import { keepUnchanged } from "../../service/keep-unchanged";
import { followLiveStream } from "./follow-live-stream";
import { mergeSegments } from "./merge-segments";

const POLL_MS = 2000;
/** While the stream brings everything. */
const QUIET_POLL_MS = 60_000;
/** Recorded sound is made ready, and expires. */
const AUDIO_REFRESH_MS = 10_000;
const PAGE_SIZE = 200;
/** Of a long transcript the first part is shown while the rest comes. */
const PAGES_AT_ONCE = 5;

export type Grant = Exclude<ShareGate, { auth_required: unknown }>;

type Closed = "ended" | "stranger" | "unavailable";

export interface SharedMeeting {
  /** What the viewer may see, or what he has to do before */
  gate: ShareGate | null;
  content: SharedContent | null;
  segments: readonly TranscriptSearchMatch[];
  /** All that has been said so far is here. */
  isComplete: boolean;
  /** What is being said right now */
  draft: LiveDraft | null;
  /**
   * Only a meeting that was listened to while it ran has "ended"; other links end without a reason. To a "stranger" it
   * would open with another account.
   */
  status: "loading" | "ready" | Closed | "offline";
}

const NOTHING_READ = { content: null, segments: [], isComplete: false } satisfies Partial<SharedMeeting>;

/** What was read before, without what isn't shared any more */
const stillShared = (content: SharedContent, shares: Grant["content"]): SharedContent => ({
  ...content,
  minutes: shares.minutes ? content.minutes : null,
  audio: shares.audio ? content.audio : null,
});

const grantOf = (gate: ShareGate | null): Grant | null => (gate && !("auth_required" in gate) ? gate : null);

const isRefused = (error: unknown): boolean =>
  error instanceof ApiClientError && [401, 403, 404, 410].includes(error.status);

function closedBy(error: unknown): Closed {
  if (!(error instanceof ApiClientError)) return "unavailable";
  if (error.code === "share.ended") return "ended";
  return error.status === 403 ? "stranger" : "unavailable";
}

/** What a share link opens, as it is at present: it may grow, be taken back or shared with others at any moment. */
export function createSharedMeeting(client: ApiClient, shareId: string) {
  const state = createStore<SharedMeeting>({
    gate: null,
    ...NOTHING_READ,
    draft: null,
    status: "loading",
  });
  let isOpen = false;
  /** Counts what makes a look worthless that is under way: its answers may be of something that has been taken away. */
  let epoch = 0;
  let passing: Promise<void> | null = null;
  let isPassWanted = false;
  /** How far the present grant has been read */
  let read: { at: number; cursor?: string; isWhole?: boolean } | null = null;
  /** Sentences that were read under an earlier grant, and may have been cut since */
  let outdated = new Set<string>();
  /** Something behind the gate was refused, and the gate is asked again. */
  let isDoubted = false;
  let lastPassAt = 0;
  let stream: { grant: string; isUp: boolean; stop: () => void } | null = null;
  let stopExpiry = () => {};

  /** Most looks bring nothing new, and then nothing is drawn anew. */
  const show = (change: Partial<SharedMeeting>) => {
    const now = state.getState();
    const names = Object.keys(change) as (keyof SharedMeeting)[];
    if (names.some((name) => change[name] !== now[name])) state.set(change);
  };
  const add = (segments: readonly TranscriptSearchMatch[]) => {
    for (const { id } of segments) outdated.delete(id);
    show({ segments: mergeSegments(state.getState().segments, segments) });
  };
  /** Whoever reads stays in his place: sentences go one by one, when those around them have come again without them. */
  const dropOutdated = (upTo: number) => {
    const isCut = ({ id, seq }: TranscriptSearchMatch) => seq <= upTo && outdated.has(id);
    const { segments } = state.getState();
    if (segments.some(isCut)) show({ segments: segments.filter((segment) => !isCut(segment)) });
  };
  const readAnew = () => {
    read = null;
    outdated = new Set(state.getState().segments.map(({ id }) => id));
  };
  const forget = (change: Partial<SharedMeeting>) => {
    read = null;
    show({ ...NOTHING_READ, ...change });
  };
  const close = (status: Closed = "unavailable") => {
    epoch += 1;
    followGrant(null);
    forget({ gate: null, status });
  };

  /** What isn't shared any more goes before anything else is asked for. */
  const takeGate = (arriving: ShareGate) => {
    const { gate: before, content } = state.getState();
    const gate = keepUnchanged(before, arriving) as ShareGate;
    const grant = grantOf(gate);
    if (!grant) return forget({ gate, status: "ready" });
    if (grant.grant_version === grantOf(before)?.grant_version) return show({ gate });
    readAnew();
    show({
      gate,
      content: content && stillShared(content, grant.content),
      ...(!grant.content.transcript && { segments: [], isComplete: false }),
    });
  };

  /** One look at everything that may have changed. It ends early when the share changes under it. */
  const pass = async (isWorthless: () => boolean): Promise<void> => {
    const gate = await getShareGate(client, shareId);
    if (isWorthless()) return;
    const grant = grantOf(gate);
    takeGate(gate);
    followGrant(grant);
    if (!grant) return;
    try {
      await readShared(grant, isWorthless);
    } catch (error) {
      // It may have been taken out of the share a moment ago, and the rest is there: the gate knows.
      if (!isRefused(error) || isDoubted) throw error;
      isDoubted = true;
      isPassWanted = true;
    }
  };

  const readShared = async (
    { grant_version, content: shares }: Grant,
    isWorthless: () => boolean,
  ): Promise<void> => {
    if (!read || (shares.audio && Date.now() - read.at >= AUDIO_REFRESH_MS)) {
      const content = await getSharedContent(client, shareId);
      if (isWorthless()) return;
      if (content.grant_version !== grant_version) return readAnew();
      read = { ...read, at: Date.now() };
      const shown = stillShared(content, shares);
      show({ content: keepUnchanged(state.getState().content, shown) as SharedContent });
    }

    for (let count = 0; shares.transcript && count < PAGES_AT_ONCE; count += 1) {
      const page = await getSharedTranscript(client, shareId, { cursor: read.cursor, limit: PAGE_SIZE });
      if (isWorthless()) return;
      if (page.grant_version !== grant_version) return readAnew();
      // Without a new one the next pass goes on from the last.
      read.cursor = page.next_cursor ?? read.cursor;
      read.isWhole = page.snapshot_complete && !page.has_more;
      add(page.segments);
      dropOutdated(page.has_more ? Math.max(...page.segments.map(({ seq }) => seq)) : Infinity);
      if (page.snapshot_complete) show({ isComplete: true });
      if (!page.has_more) break;
    }
    lastPassAt = Date.now();
    show({ status: "ready" });
  };

  const fail = (error: unknown) => {
    if (error instanceof ApiClientError && error.code === "share.cursor_invalid") readAnew();
    else if (isRefused(error)) close(closedBy(error));
    // What was shown may still be read.
    else show({ status: "offline" });
  };

  const passWhileWanted = async () => {
    isDoubted = false;
    do {
      isPassWanted = false;
      const own = epoch;
      const isWorthless = () => epoch !== own;
      await pass(isWorthless).catch((error) => isWorthless() || fail(error));
    } while (isPassWanted && isOpen);
    passing = null;
  };
  /** Looks now, or right after the look that is under way: something has happened that this one may have missed. */
  const refresh = (): Promise<void> => {
    isPassWanted = true;
    passing ??= passWhileWanted();
    return passing;
  };
  const lookAgain = () => {
    // Nothing comes after the end of a meeting.
    if (!passing && state.getState().status !== "ended") void refresh();
  };
  const poll = () => {
    const isFollowed = stream?.isUp && read?.isWhole;
    if (!isFollowed || Date.now() - lastPassAt >= QUIET_POLL_MS) lookAgain();
  };

  function followGrant(grant: Grant | null): void {
    stopExpiry();
    const end = Date.parse(grant?.expires_at ?? "");
    // The service has just opened the gate: a clock by which the link is over already is wrong.
    if (end > Date.now()) stopExpiry = runAt(end, () => close());
    const isLive = grant?.kind === "live" && grant.content.transcript && client.stream;
    const wanted = isLive ? grant.grant_version : null;
    if ((stream?.grant ?? null) === wanted) return;
    stream?.stop();
    stream = null;
    if (wanted === null) return;
    const own = { grant: wanted, isUp: false, stop: () => {} };
    stream = own;
    own.stop = followLiveStream(client, shareId, {
      onReady() {
        own.isUp = true;
        // What was stored before the stream began comes neither with it nor with the look that is under way.
        void refresh();
      },
      onSegments(segments) {
        // The last words of a stream that has been given up may belong to what was taken away.
        if (stream === own) add(segments);
      },
      // It comes several times a second, mostly with a few more letters: the thousands of sentences before them stay.
      onDraft: (draft) => show({ draft: keepUnchanged(state.getState().draft, draft) as LiveDraft | null }),
      onBreak() {
        own.isUp = false;
        lookAgain();
      },
    });
  }

  return {
    state,
    refresh,
    /** Brings a sentence into the transcript that was found but hasn't been read yet. */
    reveal: (match: TranscriptSearchMatch) => add([match]),
    /** Begins to follow the share; gives the way to end it. */
    open(): () => void {
      isOpen = true;
      void refresh();
      const timer = setInterval(poll, POLL_MS);
      window.addEventListener("focus", lookAgain);
      return () => {
        isOpen = false;
        epoch += 1;
        clearInterval(timer);
        window.removeEventListener("focus", lookAgain);
        followGrant(null);
      };
    },
  };
}
