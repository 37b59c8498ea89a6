import { exampleVoices } from "../../audio/example-voices";
import { createPartFiles } from "../../audio/part-files";
import type { Sound } from "../../audio/sound";
import { found } from "../../server/refusal";
import type { Service } from "../../service";
import type { AudioRecording } from "../../store/records/recordings";
import { storedBytes } from "./audio-recording";

/** What a recording sounds like from its first part to its last. */
export function recordedSound({ store, filesFolder }: Service, recording: AudioRecording): Sound {
  if (!recording.is_made_up) return createPartFiles(filesFolder).sound(recording);
  const meeting = found(store.meetings.get(recording.session_id));
  return exampleVoices(meeting.transcript.segments, storedBytes(recording));
}
