import { DAY, fromNow, now } from "../../store/clock";
import { newId } from "../../store/ids";
import type { Meeting } from "../../store/records/meetings";
import { AUDIO_BYTES_PER_MS, type AudioRecording } from "../../store/records/recordings";
import type { Store } from "../../store/store";

/** The sound of a meeting that nobody really recorded: voices that murmur what its transcript says. */
export function addMadeUpRecording(
  store: Store,
  meeting: Meeting,
  durationMs: number,
  { start_ms = 0, ...recording }: Partial<AudioRecording> & { start_ms?: number } = {},
): AudioRecording {
  const id = recording.id ?? newId();
  return store.recordings.put({
    id,
    session_id: meeting.id,
    idempotency_key: id,
    state: "finalizing",
    parts: [{ sequence: 0, start_ms, epoch: 1, bytes: durationMs * AUDIO_BYTES_PER_MS, sha256: "" }],
    is_made_up: true,
    seen_at: now(),
    expires_at: fromNow(90 * DAY),
    ...recording,
  });
}
