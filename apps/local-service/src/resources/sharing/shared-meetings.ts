import { randomBytes } from "node:crypto";
import type {
  getSharedAudioPlayback,
  getSharedContent,
  getSharedTranscript,
  getShareGate,
  searchSharedTranscript,
} from "@rurove/api-client/resources/shared-meetings";
import type { Context } from "hono";
import { getCookie, setCookie } from "hono/cookie";
import { z } from "zod";
import { exampleVoices } from "../../audio/example-voices";
import { recordedSound } from "../../audio/recorded-sound";
import { wavFile } from "../../audio/wav";
import { shareStatus } from "../../rules/meetings/share-state";
import { isPassword } from "../../rules/people/passwords";
import { type AudioSpan, audioSpans, recordingView } from "../../rules/recording/audio-recording";
import { isInFolder } from "../../rules/rights";
import { timeZoneOf } from "../../rules/time-zone";
import { foundSegment, searchSegments } from "../../rules/transcript/found-segment";
import { newSegment } from "../../rules/transcript/new-segment";
import { transcriptState } from "../../rules/transcript/transcript-view";
import { eventStream } from "../../server/event-stream";
import { readBody, readQuery } from "../../server/read-body";
import { conflict, forbidden, found, notFound, Refusal } from "../../server/refusal";
import { findSession, memberOf } from "../../server/session";
import type { AnswerTo, Env, Resource, Service } from "../../service";
import { speakingTime } from "../../speech/speaking-time";
import { MINUTE, SECOND } from "../../store/clock";
import type { Meeting, TranscriptContent } from "../../store/records/meetings";
import type { Minutes } from "../../store/records/minutes";
import type { Share } from "../../store/records/shares";

const GUESSES = 5;
const LOCK_MS = MINUTE;
const WATCH_MS = SECOND;

interface Shared {
  share: Share;
  meeting: Meeting;
  minutes: Minutes | null;
  transcript: TranscriptContent;
}

/** A stretch of the meeting as it lies in the recording. */
const inMedia = (spans: AudioSpan[], [from, to]: [number, number]): [number, number][] =>
  spans.flatMap(({ session_start_ms, session_end_ms, media_start_ms }) => {
    const start = Math.max(from, session_start_ms);
    const end = Math.min(to, session_end_ms);
    const shift = media_start_ms - session_start_ms;
    return end > start ? [[start + shift, end + shift]] : [];
  });

/** What people see who open a share link in a browser. The link's token comes in a header. */
export function createSharedMeetings(service: Service): Resource {
  const { store, live } = service;
  /** Guests who know the passcode, by their cookie. */
  const guests = new Map<string, string>();
  const guesses = new Map<string, { wrong: number; until: number }>();

  const cookieOf = ({ id }: Share) => `share_${id}`;

  const shareOfLink = (c: Context<Env>): Share => {
    const share = found(store.shares.get(c.req.param("share") ?? ""));
    const isOpen = shareStatus(store, share) === "active" && c.req.header("x-meeting-share") === share.token;
    if (!isOpen) throw notFound();
    return share;
  };

  /** What is still missing before the caller may look. */
  const requiredOf = (c: Context<Env>, share: Share): "login" | "passcode" | null => {
    const { audience, recipient_user_ids } = share.settings;
    if (audience === "public") return null;
    if (audience === "guest")
      return guests.get(getCookie(c, cookieOf(share)) ?? "") === share.id ? null : "passcode";

    const signIn = findSession(c, store);
    const member = signIn && memberOf(store, signIn);
    if (!member) return "login";
    const meeting = found(store.meetings.get(share.session_id));
    const isMeant =
      member.state === "active" &&
      member.org_id === meeting.org_id &&
      (audience !== "folder" || isInFolder(found(store.folders.get(meeting.project_id)), member)) &&
      (audience !== "named" || recipient_user_ids.includes(member.user_id));
    if (!isMeant) throw forbidden();
    return null;
  };

  const shared = (c: Context<Env>): Shared => {
    const share = shareOfLink(c);
    if (requiredOf(c, share)) throw forbidden();
    const meeting = found(store.meetings.get(share.session_id));
    const minutes = store.minutes.get(share.settings.approved_minute_id ?? "") ?? null;
    return { share, meeting, minutes, transcript: minutes?.transcript ?? meeting.transcript };
  };
  const sharedTranscript = (c: Context<Env>): Shared => {
    const view = shared(c);
    if (!view.share.settings.transcript) throw forbidden();
    return view;
  };

  const grantVersion = ({ version }: Share): string => String(version);

  const recordingOf = ({ share, meeting }: Shared) =>
    share.settings.audio ? store.recordings.find(({ session_id }) => session_id === meeting.id) : undefined;

  const audio = (view: Shared) => {
    const recording = recordingOf(view);
    if (!recording) return null;
    const { id, state, expires_at, duration_ms, gaps, spans } = recordingView(recording);
    return {
      recording_id: id,
      state,
      unavailable_reason: state === "ready" ? null : state,
      expires_at,
      duration_ms,
      skip_ranges_ms: transcriptState(view.transcript).cut_ranges_ms.flatMap((range) =>
        inMedia(audioSpans(recording), range),
      ),
      gaps,
      spans,
    };
  };

  return {
    start() {
      guests.clear();
      guesses.clear();
    },

    routes(api) {
      const base = "/shared-meetings/:share";

      api.get(`${base}/gate`, (c) => {
        const share = shareOfLink(c);
        const auth_required = requiredOf(c, share);
        if (auth_required) return c.json<AnswerTo<typeof getShareGate>>({ auth_required });
        const { approved_minute_id, transcript, audio: sharesAudio } = share.settings;
        return c.json<AnswerTo<typeof getShareGate>>({
          kind: share.kind,
          grant_version: grantVersion(share),
          expires_at: share.expires_at,
          content: { minutes: approved_minute_id !== null, transcript, audio: sharesAudio },
          search_enabled: transcript,
          speech_enabled: share.kind === "live",
        });
      });

      api.post(`${base}/guest-session`, async (c) => {
        const share = shareOfLink(c);
        const { passcode } = await readBody(c, z.object({ passcode: z.string() }));
        const tried = guesses.get(share.id) ?? { wrong: 0, until: 0 };
        guesses.set(share.id, tried);
        if (tried.until > Date.now()) {
          const retry_after = Math.ceil((tried.until - Date.now()) / SECOND);
          throw new Refusal(429, "share.rate_limited", "Too many wrong passcodes", { retry_after });
        }
        if (!share.passcode || !isPassword(passcode, share.passcode)) {
          tried.wrong += 1;
          if (tried.wrong % GUESSES === 0) tried.until = Date.now() + LOCK_MS;
          throw forbidden();
        }
        const ticket = randomBytes(24).toString("base64url");
        guests.set(ticket, share.id);
        setCookie(c, cookieOf(share), ticket, {
          path: "/api/v1/shared-meetings",
          httpOnly: true,
          sameSite: "Lax",
        });
        return c.json({});
      });

      api.get(`${base}/content`, (c) => {
        const view = shared(c);
        const { share, meeting, minutes } = view;
        const { speakers, speaker_order, speaker_overrides } = transcriptState(view.transcript);
        return c.json<AnswerTo<typeof getSharedContent>>({
          title: minutes?.title ?? meeting.title,
          started_at: meeting.started_at,
          expires_at: share.expires_at,
          timezone: timeZoneOf(store, meeting),
          grant_version: grantVersion(share),
          speakers,
          speaker_order,
          speaker_overrides,
          minutes: minutes && {
            id: minutes.id,
            version: minutes.version,
            body_markdown: minutes.body_markdown,
            structured_content: minutes.structured_content,
            // Guests have no list of their own.
            items: minutes.items.map((item) => ({ ...item, saved: false })),
          },
          audio: audio(view),
        });
      });

      api.get(`${base}/transcript`, (c) => {
        const { share, meeting, transcript } = sharedTranscript(c);
        const { cursor, limit } = readQuery(
          c,
          z.object({
            cursor: z.string().default("-1"),
            limit: z.coerce.number().int().min(1).max(500).default(200),
          }),
        );
        if (!/^-?\d+$/.test(cursor)) throw conflict("share.cursor_invalid");
        const rest = transcript.segments.filter(({ seq, cut }) => seq > Number(cursor) && !cut);
        const segments = rest.slice(0, limit);
        const has_more = rest.length > segments.length;
        return c.json<AnswerTo<typeof getSharedTranscript>>({
          segments: segments.map(foundSegment),
          next_cursor: String(segments.at(-1)?.seq ?? cursor),
          has_more,
          snapshot_complete: !has_more && meeting.status !== "recording",
          grant_version: grantVersion(share),
        });
      });

      api.get(`${base}/transcript/search`, (c) => {
        const { transcript } = sharedTranscript(c);
        const query = readQuery(
          c,
          z.object({
            q: z.string().min(1).max(200),
            cursor: z.string().regex(/^\d+$/).optional(),
            limit: z.coerce.number().int().min(1).max(200).default(30),
          }),
        );
        return c.json<AnswerTo<typeof searchSharedTranscript>>(searchSegments(transcript.segments, query));
      });

      api.post(`${base}/audio/:recording/playback`, (c) => {
        const recording = found(recordingOf(shared(c)));
        if (recording.id !== c.req.param("recording") || recording.state !== "ready") throw notFound();
        const file = wavFile(recordedSound(service, recording));
        return c.json<AnswerTo<typeof getSharedAudioPlayback>>(
          service.audioStorage.grant({ type: "audio/wav", file }),
        );
      });

      /** Reads a sentence aloud, in the voice that the example recordings have. */
      api.post(`${base}/speech`, async (c) => {
        const { transcript } = sharedTranscript(c);
        const { text, seq } = await readBody(
          c,
          z.object({ text: z.string().max(2000).optional(), seq: z.number().int().optional() }),
        );
        const said = text ?? found(transcript.segments.find((segment) => segment.seq === seq)).text_ja;
        const t_end_ms = speakingTime(said);
        const segment = newSegment({ seq: 0, speaker_key: "1", text_ja: said, t_start_ms: 0, t_end_ms });
        const file = wavFile(exampleVoices([segment], t_end_ms * 32));
        return c.body(new Uint8Array(await file.read(0, file.length)), 200, { "content-type": "audio/wav" });
      });

      api.get(`${base}/live-stream`, (c) => {
        const { share, meeting } = sharedTranscript(c);
        if (share.kind !== "live") throw notFound();
        return eventStream((stream) => {
          stream.send("ready", {});
          const leave = live.listen(meeting.id, (event) => {
            if ("draft" in event) stream.send("draft", event.draft);
            else stream.send("segments", { segments: event.segments.map(foundSegment) });
          });
          // The link may be stopped or the meeting end at any moment.
          const watch = setInterval(() => {
            if (shareStatus(store, share) === "active") return;
            stream.send("end", {});
            stream.end();
          }, WATCH_MS);
          return () => {
            clearInterval(watch);
            leave();
          };
        });
      });
    },
  };
}
