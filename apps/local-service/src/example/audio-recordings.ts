import type { Service } from "../service";
import { DAY, fromNow, MINUTE } from "../store/clock";
import { exampleId } from "../store/ids";
import { AUDIO_BYTES_PER_MS } from "../store/records/recordings";

/** The regular meeting was recorded twice, because somebody stopped too early. */
export function seedAudioRecordings({ store }: Service): void {
  const add = (number: number, fromMinute: number, toMinute: number) => {
    const id = exampleId("recording", number);
    const bytes = (toMinute - fromMinute) * MINUTE * AUDIO_BYTES_PER_MS;
    store.recordings.put({
      id,
      session_id: exampleId("meeting", 1),
      idempotency_key: id,
      state: "ready",
      parts: [{ sequence: 0, start_ms: fromMinute * MINUTE, epoch: number, bytes, sha256: "" }],
      is_example: true,
      seen_at: fromNow(-DAY),
      expires_at: fromNow(89 * DAY),
    });
  };
  add(1, 0, 42);
  add(2, 42, 52);
}
