import type { ApiClient } from "@rurove/api-client/create-client";
import type { LiveDraft } from "@rurove/api-client/resources/live-draft";
import type { LiveFinal, LiveRecordingOptions, RecordingHandlers } from "../live-recording";
import type { InterimDraft, TranslationDraft } from "../recognition/recognition-token";
import type { TranscriptSegments } from "../session/transcript-segments";
import { createLiveDraftPublisher } from "./create-live-draft-publisher";

/** What is said on the live connection, on its way to the page, the transcript and the listeners of a shared meeting. */
export function createLiveWords(
  client: ApiClient,
  { sessionId, recorderId }: Pick<LiveRecordingOptions, "sessionId" | "recorderId">,
  handlers: RecordingHandlers,
  segments: TranscriptSegments,
) {
  let interim: InterimDraft[] = [];
  let translation: TranslationDraft[] = [];

  const publisher = createLiveDraftPublisher(
    client,
    sessionId,
    recorderId,
    (): LiveDraft => ({
      tail: segments.tail.map((segment) => ({
        seq: segment.seq,
        speaker_key: segment.speaker_key,
        t_start_ms: segment.t_start_ms,
        t_end_ms: segment.t_end_ms,
        text_original: segment.text_ja,
        text_translation: segment.text_translated,
      })),
      interim: interim.filter(({ text }) => text.trim()),
      translation: translation.filter(({ source, translated }) => source.trim() || translated.trim()),
    }),
  );

  /** Shows a sentence and sees to it that the service gets it, under the same number. */
  function say(final: LiveFinal, draftId?: string): void {
    handlers.onFinal(final, draftId);
    segments.add(final);
  }

  return {
    say,
    onInterim: (text: string, speaker: string): void => handlers.onInterim(text, speaker),
    onInterimDrafts(drafts: InterimDraft[]): void {
      interim = drafts;
      publisher.notify();
      handlers.onInterimDrafts?.(drafts);
    },
    onTranslationDrafts(drafts: TranslationDraft[]): void {
      translation = drafts;
      publisher.notify();
      handlers.onTranslationDrafts?.(drafts);
    },
    onFinal(said: Omit<LiveFinal, "seq">, draftId?: string): void {
      interim = interim.filter((draft) => draft.speaker !== said.speaker);
      translation = translation.filter((draft) => draft.id !== draftId);
      say({ ...said, seq: segments.takeNumbers() }, draftId);
    },
    /** What was not certain yet will come anew, or never. */
    clearDrafts(): void {
      interim = [];
      translation = [];
      publisher.notify();
    },
    /** The service has more of them, or less. */
    segmentsChanged: publisher.notify,
    setSharing: publisher.setEnabled,
    stopSharing: publisher.stop,
  };
}
