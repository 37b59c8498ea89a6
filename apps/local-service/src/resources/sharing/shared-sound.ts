import type { getSharedAudioPlayback, SharedContent } from "@rurove/api-client/resources/shared-meetings";
import type { Hono } from "hono";
import { endToEnd } from "../../audio/end-to-end";
import { soundAnswer } from "../../audio/sound-answer";
import { wavFile } from "../../audio/wav";
import { type AudioSpan, audioSpans, recordingView } from "../../rules/recording/audio-recording";
import { recordedSound } from "../../rules/recording/recorded-sound";
import { transcriptState } from "../../rules/transcript/transcript-view";
import { createTickets } from "../../server/create-tickets";
import { found, notFound } from "../../server/refusal";
import type { AnswerTo, Env, Service } from "../../service";
import { MINUTE } from "../../store/clock";
import type { AudioRecording } from "../../store/records/recordings";
import type { ShareVisits, Visit } from "./share-visits";

const LIFETIME_MS = 10 * MINUTE;

/** A stretch of the meeting as it lies in the recording. */
const inMedia = (spans: AudioSpan[], [from, to]: [number, number]): [number, number][] =>
  spans.flatMap(({ session_start_ms, session_end_ms, media_start_ms }) => {
    const start = Math.max(from, session_start_ms);
    const end = Math.min(to, session_end_ms);
    const shift = media_start_ms - session_start_ms;
    return end > start ? [[start + shift, end + shift]] : [];
  });

/**
 * What guests hear of a meeting. They have one player, so its recordings reach them as one. Players can't send the
 * link's token along: they get an address with a key, behind which the share is looked at with every request.
 */
export function createSharedSound(service: Service, visits: ShareVisits) {
  /** The token of the link that each key was given for */
  const keys = createTickets<string>(LIFETIME_MS);

  const recordingsOf = ({ share, meeting }: Visit): AudioRecording[] => {
    if (!share.settings.audio) return [];
    const all = service.store.recordings.where(({ session_id }) => session_id === meeting.id);
    const ready = all.filter(({ state }) => state === "ready");
    return ready.length > 0 ? ready : all.slice(0, 1);
  };
  const joined = ([first, ...others]: AudioRecording[]): AudioRecording | null =>
    first ? { ...first, parts: [first, ...others].flatMap(({ parts }) => parts) } : null;

  return {
    describe(visit: Visit): SharedContent["audio"] {
      const recording = joined(recordingsOf(visit));
      if (!recording) return null;
      const { id, state, expires_at, duration_ms, gaps, spans } = recordingView(recording);
      return {
        recording_id: id,
        state,
        unavailable_reason: state === "ready" ? null : state,
        expires_at,
        duration_ms,
        skip_ranges_ms: transcriptState(visit.transcript).cut_ranges_ms.flatMap((range) =>
          inMedia(audioSpans(recording), range),
        ),
        gaps,
        spans,
      };
    },

    routes(api: Hono<Env>, base: string): void {
      api.post(`${base}/audio/:recording/playback`, (c) => {
        const visit = visits.visit(c);
        const [first] = recordingsOf(visit);
        if (first?.id !== c.req.param("recording") || first.state !== "ready") throw notFound();
        const { ticket, expires_at } = keys.give(found(visit.share.token));
        const url = new URL(c.req.url.replace(/playback$/, "sound"));
        url.searchParams.set("key", ticket);
        return c.json<AnswerTo<typeof getSharedAudioPlayback>>({ url: url.href, expires_at });
      });

      api.get(`${base}/audio/:recording/sound`, (c) => {
        const token = found(keys.find(c.req.query("key") ?? ""));
        const visit = visits.visit(c, token);
        const recordings = recordingsOf(visit);
        if (recordings[0]?.id !== c.req.param("recording") || recordings[0].state !== "ready")
          throw notFound();
        return soundAnswer(c, {
          file: wavFile(endToEnd(recordings.map((recording) => recordedSound(service, recording)))),
          type: "audio/wav",
          etag: `"${recordings.map(({ id }) => id).join()}"`,
          mayGoOn: () => visits.stillMay(c, ({ share }) => share.settings.audio, token),
        });
      });
    },

    forget: keys.forget,
  };
}
