import type { ApiClient } from "@rurove/api-client/create-client";
import type { LiveDraft } from "@rurove/api-client/resources/live-draft";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { readSharedLiveStream } from "./read-shared-live-stream";

const RETRY_DELAYS_MS = [1000, 2000, 5000, 15_000];
/** Nobody says when a speaker has given up in the middle of a sentence. */
const DRAFT_HIDE_MS = 6000;

interface Handlers {
  onReady: () => void;
  onSegments: (segments: TranscriptSearchMatch[]) => void;
  /** What is being said; null once that is over */
  onDraft: (draft: LiveDraft | null) => void;
  onBreak: () => void;
}

const hasWords = ({ tail, interim, translation }: LiveDraft): boolean =>
  tail.length + interim.length + translation.length > 0;

/** Listens to a shared meeting that goes on, and begins again whenever that breaks off. Gives the way to stop. */
export function followLiveStream(
  client: ApiClient,
  shareId: string,
  { onReady, onSegments, onDraft, onBreak }: Handlers,
): () => void {
  const stop = new AbortController();
  let failures = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const showDraft = (draft: LiveDraft | null) => {
    clearTimeout(timer);
    onDraft(draft);
    if (draft) timer = setTimeout(() => onDraft(null), DRAFT_HIDE_MS);
  };

  const listen = async () => {
    const handlers = {
      onReady() {
        failures = 0;
        onReady();
      },
      onSegments,
      onDraft: (draft: LiveDraft) => showDraft(hasWords(draft) ? draft : null),
    };
    // Whatever ended it: what has become of the share is asked for in the ordinary way.
    await readSharedLiveStream(client, shareId, handlers, stop.signal).catch(() => {});
    if (stop.signal.aborted) return;
    showDraft(null);
    onBreak();
    timer = setTimeout(listen, RETRY_DELAYS_MS[Math.min(failures, RETRY_DELAYS_MS.length - 1)]);
    failures += 1;
  };
  void listen();

  return () => {
    stop.abort();
    clearTimeout(timer);
    onDraft(null);
  };
}
