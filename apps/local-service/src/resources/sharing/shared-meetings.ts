import { SEARCH_MAX_LENGTH } from "@rurove/api-client/resources/search";
import type {
  getSharedContent,
  getSharedTranscript,
  getShareGate,
  SharedContent,
  searchSharedTranscript,
} from "@rurove/api-client/resources/shared-meetings";
import type { Context } from "hono";
import { z } from "zod";
import { withoutEvidence } from "../../drafting/plain-minutes";
import { timeZoneOf } from "../../rules/time-zone";
import { foundSegment, searchSegments } from "../../rules/transcript/found-segment";
import { createTranscriptChanges } from "../../rules/transcript/transcript-changes";
import { transcriptState } from "../../rules/transcript/transcript-view";
import { eventStream } from "../../server/event-stream";
import { readBody, readQuery } from "../../server/read-body";
import { forbidden, notFound } from "../../server/refusal";
import type { AnswerTo, Env, Resource, Service } from "../../service";
import { SECOND } from "../../store/clock";
import { createShareVisits, type Visit } from "./share-visits";
import { createSharedSound } from "./shared-sound";
import { canBeReadAloud, createSharedSpeech } from "./shared-speech";

const WATCH_MS = SECOND / 4;

/** What people see who open a share link in a browser. The link's token comes in a header. */
export function createSharedMeetings(service: Service): Resource {
  const { store, live } = service;
  const visits = createShareVisits(store);
  const sound = createSharedSound(service, visits);
  let changesSince = createTranscriptChanges();

  const visitTranscript = (c: Context<Env>): Visit => {
    const visit = visits.visit(c);
    if (!visit.share.settings.transcript) throw forbidden();
    return visit;
  };

  const speech = createSharedSpeech(visitTranscript);

  /** Nothing is quoted to those who may not read what was said. */
  const minutesFor = ({ share, minutes }: Visit): SharedContent["minutes"] => {
    if (!minutes) return null;
    const { id, version, body_markdown, structured_content, items } = minutes;
    const maySeeQuotes = share.settings.transcript;
    return {
      id,
      version,
      body_markdown: maySeeQuotes ? body_markdown : withoutEvidence(body_markdown),
      structured_content,
      items: items.map((item) => ({
        ...item,
        // Guests have no list of their own.
        saved: false,
        ...(!maySeeQuotes && { evidence_segment_ids: [], evidence_quotes: {} }),
      })),
    };
  };

  return {
    start() {
      visits.forget();
      sound.forget();
      speech.forget();
      changesSince = createTranscriptChanges();
    },

    routes(api) {
      const base = "/shared-meetings/:share";

      // Nothing of a meeting may stay in a browser that isn't its member's.
      api.use(`${base}/*`, async (c, next) => {
        await next();
        c.header("cache-control", "no-store");
        c.header("referrer-policy", "no-referrer");
      });

      api.get(`${base}/gate`, (c) => {
        const auth_required = visits.missing(c, visits.linked(c));
        if (auth_required) return c.json<AnswerTo<typeof getShareGate>>({ auth_required });
        const { share, grant } = visits.visit(c);
        const { approved_minute_id, transcript, audio: sharesAudio } = share.settings;
        return c.json<AnswerTo<typeof getShareGate>>({
          kind: share.kind,
          grant_version: grant,
          expires_at: share.expires_at,
          content: { minutes: approved_minute_id !== null, transcript, audio: sharesAudio },
          search_enabled: transcript,
          speech_enabled: canBeReadAloud(share),
        });
      });

      api.post(`${base}/guest-session`, async (c) => {
        const share = visits.linked(c);
        const { passcode } = await readBody(c, z.object({ passcode: z.string() }));
        visits.enter(c, share, passcode);
        return c.json({});
      });

      api.get(`${base}/content`, (c) => {
        const visit = visits.visit(c);
        const { share, meeting, minutes, transcript, grant } = visit;
        const { speakers, speaker_order, speaker_overrides } = transcriptState(transcript);
        return c.json<AnswerTo<typeof getSharedContent>>({
          title: minutes?.title ?? meeting.title,
          started_at: meeting.started_at,
          expires_at: share.expires_at,
          timezone: timeZoneOf(store, meeting),
          grant_version: grant,
          speakers,
          speaker_order,
          speaker_overrides,
          minutes: minutesFor(visit),
          audio: sound.describe(visit),
        });
      });

      api.get(`${base}/transcript`, (c) => {
        const { meeting, minutes, transcript, grant } = visitTranscript(c);
        const query = readQuery(
          c,
          z.object({
            cursor: z.string().optional(),
            limit: z.coerce.number().int().min(1).max(500).default(200),
          }),
        );
        const page = changesSince(minutes?.id ?? meeting.id, transcript.segments, query);
        return c.json<AnswerTo<typeof getSharedTranscript>>({
          ...page,
          snapshot_complete: !page.has_more,
          grant_version: grant,
        });
      });

      api.get(`${base}/transcript/search`, (c) => {
        const { transcript } = visitTranscript(c);
        const query = readQuery(
          c,
          z.object({
            q: z.string().min(1).max(SEARCH_MAX_LENGTH),
            cursor: z.string().regex(/^\d+$/).optional(),
            limit: z.coerce.number().int().min(1).max(200).default(30),
          }),
        );
        return c.json<AnswerTo<typeof searchSharedTranscript>>(searchSegments(transcript.segments, query));
      });

      sound.routes(api, base);
      speech.routes(api, base);

      api.get(`${base}/live-stream`, (c) => {
        const visit = visitTranscript(c);
        const { share, meeting } = visit;
        if (share.kind !== "live") throw notFound();
        return eventStream((stream) => {
          stream.send("ready", {});
          const endWhenClosed = (): boolean => {
            if (visits.stillMay(c, ({ grant }) => grant === visit.grant)) return false;
            stream.send("end", {});
            stream.end();
            return true;
          };
          const leave = live.listen(meeting.id, (event) => {
            if (endWhenClosed()) return;
            if ("draft" in event) {
              speech.remember(meeting.id, event.draft);
              stream.send("draft", event.draft);
            } else stream.send("segments", { segments: event.segments.map(foundSegment) });
          });
          // The link may be stopped, the meeting end or the listener lose his right while nobody speaks.
          const watch = setInterval(endWhenClosed, WATCH_MS);
          return () => {
            clearInterval(watch);
            leave();
          };
        });
      });
    },
  };
}
