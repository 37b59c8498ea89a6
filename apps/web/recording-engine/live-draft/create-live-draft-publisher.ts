import type { ApiClient } from "@rurove/api-client/create-client";
import {
  getLiveDraftTicket,
  LIVE_DRAFT_LIMITS,
  type LiveDraft,
  putLiveDraft,
} from "@rurove/api-client/resources/live-draft";

const IDLE_MS = 3000;
const CHANGED_MS = 200;
const UNCHANGED_MS = 2000;
const TICKET_MARGIN_MS = 5000;

const MAX_TEXT = 4000;

/** Shows listeners of a shared meeting what isn't saved yet. Nobody waits for it: a failure is tried again later. */
export function createLiveDraftPublisher(
  client: ApiClient,
  sessionId: string,
  recorderId: string | undefined,
  payload: () => LiveDraft,
) {
  let isEnabled = false;
  let isStopped = false;
  let isPublishing = false;
  let hasChanged = false;
  let hadContent = false;
  let listeners = 0;
  let publishedAt = Number.NEGATIVE_INFINITY;
  let ticket: { value: string; expiresAt: number } | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function schedule(): void {
    clearTimeout(timer);
    if (!isEnabled || isStopped || isPublishing) return;
    timer = setTimeout(publish, Math.max(0, publishedAt + pause() - performance.now()));
  }

  function pause(): number {
    if (listeners === 0) return IDLE_MS;
    if (hasChanged) return CHANGED_MS;
    return hadContent ? UNCHANGED_MS : IDLE_MS;
  }

  async function publish(): Promise<void> {
    isPublishing = true;
    hasChanged = false;
    try {
      const value = await validTicket();
      const draft = trimLiveDraft(payload());
      ({ listeners } = await putLiveDraft(client, sessionId, value, draft));
      hadContent = draft.tail.length + draft.interim.length + draft.translation.length > 0;
    } catch {
      ticket = null;
      listeners = 0;
    }
    publishedAt = performance.now();
    isPublishing = false;
    schedule();
  }

  async function validTicket(): Promise<string> {
    if (ticket && ticket.expiresAt - performance.now() > TICKET_MARGIN_MS) return ticket.value;
    const answer = await getLiveDraftTicket(client, sessionId, recorderId);
    ticket = { value: answer.ticket, expiresAt: performance.now() + answer.expires_in * 1000 };
    return ticket.value;
  }

  return {
    setEnabled(on: boolean): void {
      if (on === isEnabled) return;
      isEnabled = on;
      if (on) hasChanged = true;
      schedule();
    },
    /** What would be published has changed. */
    notify(): void {
      hasChanged = true;
      schedule();
    },
    stop(): void {
      isStopped = true;
      clearTimeout(timer);
    },
  };
}

/** The newest of everything, within the service's limits. A saved sentence must be whole, a draft may lose its start. */
export function trimLiveDraft({ tail, interim, translation }: LiveDraft): LiveDraft {
  const fits = (text: string | null) => (text ?? "").length <= MAX_TEXT;
  const end = (text: string) => text.slice(-MAX_TEXT);
  return {
    tail: tail
      .filter((final) => fits(final.text_original) && fits(final.text_translation))
      .slice(-LIVE_DRAFT_LIMITS.tail),
    interim: interim.slice(-LIVE_DRAFT_LIMITS.drafts).map((draft) => ({ ...draft, text: end(draft.text) })),
    translation: translation
      .slice(-LIVE_DRAFT_LIMITS.drafts)
      .map((draft) => ({ ...draft, source: end(draft.source), translated: end(draft.translated) })),
  };
}
