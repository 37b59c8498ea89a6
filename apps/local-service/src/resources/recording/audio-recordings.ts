import { createHash } from "node:crypto";
import {
  AUDIO_PART_MS,
  type createAudioRecording,
  type finalizeAudioRecording,
  type getAudioDownloadGrant,
  type getAudioPlaybackGrant,
  type getAudioRecordingCapability,
  type listAudioRecordings,
  type putAudioPart,
} from "@rurove/api-client/resources/audio-recordings";
import { z } from "zod";
import { encodeOgg } from "../../audio/ogg";
import { createPartFiles } from "../../audio/part-files";
import { SAMPLE_BYTES, SAMPLE_RATE, type Sound } from "../../audio/sound";
import { wavFile } from "../../audio/wav";
import { seedAudioRecordings } from "../../example/audio-recordings";
import { recordingView } from "../../rules/recording/audio-recording";
import { recordedSound } from "../../rules/recording/recorded-sound";
import { deliveredMeeting, recordedMeeting, savesAudio, visibleMeeting } from "../../rules/rights";
import { timeZoneOf } from "../../rules/time-zone";
import { readBody } from "../../server/read-body";
import { conflict, found, invalid, notFound, Refusal } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import { DAY, dayIn, fromNow, HOUR, MINUTE, now, SECOND, since } from "../../store/clock";
import { newId } from "../../store/ids";
import type { Member } from "../../store/records/people";
import type { AudioPart, AudioRecording } from "../../store/records/recordings";

const LARGEST_PART = (AUDIO_PART_MS / SECOND) * SAMPLE_RATE * SAMPLE_BYTES;
const FINALIZING_MS = 2 * SECOND;
const ABANDONED_MS = HOUR;
const SWEEP_MS = MINUTE;
const KEPT_MS = 90 * DAY;

/** The sound of meetings: uploaded while they are recorded, played and downloaded afterwards. */
export function createAudioRecordings(service: Service): Resource {
  const { store } = service;
  const files = createPartFiles(service.filesFolder);
  /** A meeting of hours takes longer to encode than callers wait: the next request finds the work of the first. */
  const encoded = new Map<string, Promise<Buffer>>();

  const ownRecording = (member: Member, id: string): AudioRecording => {
    const recording = found(store.recordings.get(id));
    recordedMeeting(store, member, recording.session_id);
    return recording;
  };
  const readyRecording = (member: Member, id: string): AudioRecording => {
    const recording = found(store.recordings.get(id));
    visibleMeeting(store, member, recording.session_id);
    if (recording.state !== "ready") throw conflict();
    return recording;
  };

  const oggOf = (recording: AudioRecording): Promise<Buffer> => {
    const known = encoded.get(recording.id);
    if (known) return known;
    const encoding = encodeOgg(recordedSound(service, recording));
    encoded.set(recording.id, encoding);
    encoding.catch(() => encoded.delete(recording.id));
    return encoding;
  };

  const drop = async ({ id }: AudioRecording): Promise<void> => {
    store.recordings.remove(id);
    await files.remove(id);
  };

  const finishLater = (recording: AudioRecording): void =>
    service.later(FINALIZING_MS, () => {
      if (recording.state === "finalizing") recording.state = "ready";
    });

  return {
    seed: () => seedAudioRecordings(service),

    start() {
      encoded.clear();
      for (const recording of store.recordings.where(({ state }) => state === "finalizing"))
        finishLater(recording);
      service.every(SWEEP_MS, async () => {
        const left = store.recordings.where(
          ({ state, seen_at }) => state === "uploading" && since(seen_at) > ABANDONED_MS,
        );
        await Promise.all(left.map(drop));
      });
    },

    routes(api) {
      api.get("/sessions/:id/audio-recording-capability", (c) => {
        recordedMeeting(store, c.var.member, c.req.param("id"));
        const can_record = savesAudio(c.var.member);
        return c.json<AnswerTo<typeof getAudioRecordingCapability>>({
          can_record,
          reason: null,
          policy: { auto_save: can_record },
        });
      });

      api.get("/sessions/:id/audio-recordings", (c) => {
        const { id } = deliveredMeeting(store, c.var.member, c.req.param("id"));
        return c.json<AnswerTo<typeof listAudioRecordings>>(
          store.recordings.where(({ session_id }) => session_id === id).map(recordingView),
        );
      });

      api.post("/sessions/:id/audio-recordings", async (c) => {
        const { id } = recordedMeeting(store, c.var.member, c.req.param("id"));
        const { idempotency_key } = await readBody(c, z.object({ idempotency_key: z.string().min(1) }));
        const known = store.recordings.find(
          (recording) => recording.session_id === id && recording.idempotency_key === idempotency_key,
        );
        const recording: AudioRecording = known ?? {
          id: newId(),
          session_id: id,
          idempotency_key,
          state: "uploading",
          parts: [],
          is_made_up: false,
          seen_at: now(),
          expires_at: null,
        };
        store.recordings.put(recording);
        return c.json<AnswerTo<typeof createAudioRecording>>({
          ...recordingView(recording),
          parts: recording.parts.map(({ sequence, start_ms, bytes }) => ({
            sequence,
            start_ms,
            stored_bytes: bytes,
          })),
        });
      });

      api.put("/audio-recordings/:id/parts/:n", async (c) => {
        const recording = ownRecording(c.var.member, c.req.param("id"));
        const headers = z.object({
          sequence: z.coerce.number().int().nonnegative(),
          start_ms: z.coerce.number().nonnegative(),
          epoch: z.coerce.number().int(),
        });
        const read = headers.safeParse({
          sequence: c.req.param("n"),
          start_ms: c.req.header("x-audio-start-ms"),
          epoch: c.req.header("x-audio-epoch"),
        });
        if (!read.success) throw invalid({ type: "audio_headers" });
        const bytes = new Uint8Array(await c.req.arrayBuffer());
        if (bytes.length > LARGEST_PART) throw new Refusal(413, "too_large", "Part too large");
        // The caller compares the receipt with what it sent, and sends the part again unless they agree.
        const sha256 = createHash("sha256").update(bytes).digest("hex");
        const part: AudioPart = { ...read.data, bytes: bytes.length, sha256 };

        const known = recording.parts.find(({ sequence }) => sequence === part.sequence);
        if (known?.sha256 !== sha256) {
          if (recording.state !== "uploading") throw conflict();
          await files.write(recording.id, part.sequence, bytes);
          // In its place: all of them written anew for each would be gigabytes in a day.
          const { parts } = recording;
          const last = parts.findLastIndex(({ sequence }) => sequence <= part.sequence);
          // Looked for only now: a part whose answer was lost may come twice at the same time.
          const isThere = parts[last]?.sequence === part.sequence;
          parts.splice(isThere ? last : last + 1, isThere ? 1 : 0, part);
        }
        recording.seen_at = now();
        return c.json<AnswerTo<typeof putAudioPart>>({
          sequence: part.sequence,
          stored_bytes: part.bytes,
          sha256,
        });
      });

      api.post("/audio-recordings/:id/heartbeat", (c) => {
        ownRecording(c.var.member, c.req.param("id")).seen_at = now();
        return c.json({});
      });

      api.post("/audio-recordings/:id/abort", async (c) => {
        const recording = ownRecording(c.var.member, c.req.param("id"));
        if (recording.state === "uploading") await drop(recording);
        return c.json({});
      });

      api.post("/audio-recordings/:id/finalize", async (c) => {
        const recording = ownRecording(c.var.member, c.req.param("id"));
        const { part_count } = await readBody(
          c,
          z.object({
            part_count: z.number().int().nonnegative(),
            session_duration_ms: z.number().nonnegative(),
          }),
        );
        if (recording.state === "uploading") {
          const isWhole = recording.parts.every(({ sequence }, index) => sequence === index);
          if (!isWhole || recording.parts.length !== part_count) throw conflict();
          recording.state = "finalizing";
          recording.expires_at = fromNow(KEPT_MS);
          finishLater(recording);
        }
        return c.json<AnswerTo<typeof finalizeAudioRecording>>(recordingView(recording));
      });

      api.post("/audio-recordings/:id/playback-grant", (c) => {
        const recording = readyRecording(c.var.member, c.req.param("id"));
        return c.json<AnswerTo<typeof getAudioPlaybackGrant>>(
          service.audioStorage.grant({ type: "audio/wav", file: wavFile(recordedSound(service, recording)) }),
        );
      });

      api.post("/audio-recordings/:id/download-grant", async (c) => {
        const recording = readyRecording(c.var.member, c.req.param("id"));
        const meeting = found(store.meetings.get(recording.session_id));
        const filename = `recording-${dayIn(timeZoneOf(store, meeting), meeting.created_at)}.ogg`;
        const ogg = await oggOf(recording);
        const file: Sound = { length: ogg.length, read: async (from, to) => ogg.subarray(from, to) };
        return c.json<AnswerTo<typeof getAudioDownloadGrant>>({
          ...service.audioStorage.grant({ type: "audio/ogg", filename, file }),
          filename,
        });
      });
    },

    levers(control) {
      control.post("/audio", async (c) => {
        const states = z.enum(["uploading", "finalizing", "ready", "failed", "expired", "deleted"]);
        const { id, state } = await readBody(c, z.object({ id: z.string(), state: states }));
        const named = store.recordings.where(
          (recording) => recording.id === id || recording.session_id === id,
        );
        for (const recording of named) recording.state = state;
        if (named.length === 0) throw notFound();
        return c.json({});
      });
    },

    pages: service.audioStorage.serve,
  };
}
