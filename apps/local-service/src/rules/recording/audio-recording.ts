import { AUDIO_BYTES_PER_MS, type AudioRecording, partEndMs } from "../../store/records/recordings";

export interface AudioSpan {
  session_start_ms: number;
  session_end_ms: number;
  media_start_ms: number;
  media_end_ms: number;
}

/** Where each run of parts lies in the meeting and in the file, which holds the runs end to end. */
export function audioSpans({ parts }: AudioRecording): AudioSpan[] {
  const spans: AudioSpan[] = [];
  let media = 0;
  for (const part of parts) {
    const session_end_ms = partEndMs(part);
    const media_start_ms = media;
    media += session_end_ms - part.start_ms;
    const last = spans.at(-1);
    const continues = last && Math.abs(part.start_ms - last.session_end_ms) <= 1;
    if (continues) Object.assign(last, { session_end_ms, media_end_ms: media });
    else spans.push({ session_start_ms: part.start_ms, session_end_ms, media_start_ms, media_end_ms: media });
  }
  return spans;
}

export const storedBytes = ({ parts }: AudioRecording): number =>
  parts.reduce((sum, { bytes }) => sum + bytes, 0);

export const recordingView = (recording: AudioRecording) => ({
  id: recording.id,
  session_id: recording.session_id,
  state: recording.state,
  expires_at: recording.expires_at,
  duration_ms:
    recording.state === "uploading" ? null : Math.round(storedBytes(recording) / AUDIO_BYTES_PER_MS),
  stored_bytes: storedBytes(recording),
  download_allowed: true,
  spans: audioSpans(recording),
  gaps: [],
});
