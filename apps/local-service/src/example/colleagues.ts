import { newSegment } from "../rules/transcript/new-segment";
import type { Service } from "../service";
import { JAPANESE_SCRIPT } from "../speech/speech-script";
import { now, SECOND, since } from "../store/clock";

/** Holds the lease of recordings that the service itself keeps alive. */
export const EXAMPLE_RECORDER = "example-recorder";

const HEARTBEAT_MS = 5 * SECOND;
const SENTENCE_MS = 6 * SECOND;
/** An hour of talk; the recording goes on in silence. */
const MOST_SENTENCES = 600;

/** Colleagues who are recording at the moment stay in contact and go on talking. */
export function keepColleaguesRecording({ store, every, live }: Service): void {
  const running = () =>
    store.meetings.where(
      ({ status, recorder }) => status === "recording" && recorder.holder === EXAMPLE_RECORDER,
    );

  const stayInContact = () => {
    for (const { recorder } of running()) recorder.seen_at = now();
  };
  const talk = () => {
    for (const { id, recorder, transcript, created_at } of running()) {
      const { segments } = transcript;
      const said = JAPANESE_SCRIPT[segments.length % JAPANESE_SCRIPT.length];
      if (recorder.state !== "recording" || segments.length >= MOST_SENTENCES || !said) continue;
      const t_end_ms = since(created_at);
      const segment = newSegment({
        seq: (segments.at(-1)?.seq ?? 0) + 1,
        speaker_key: said.speaker,
        t_start_ms: t_end_ms - SENTENCE_MS + SECOND,
        t_end_ms,
        text_ja: said.text,
      });
      segments.push(segment);
      live.tell(id, { segments: [segment] });
    }
  };

  stayInContact();
  every(HEARTBEAT_MS, stayInContact);
  every(SENTENCE_MS, talk);
}
