import {
  BOT_INVITATION_MAX_LENGTHS,
  type createMeetingBot,
  type getBotPolicy,
  type getMeetingBot,
  type retryMeetingBot,
  type stopMeetingBot,
  type updateBotLiveConfig,
} from "@rurove/api-client/resources/meeting-bots";
import { MEETING_CONTEXT_MAX_LENGTH } from "@rurove/api-client/resources/sessions";
import type { Context } from "hono";
import { z } from "zod";
import { isInMeeting } from "../../bots/bot-progress";
import { isBotLink } from "../../bots/is-bot-link";
import { newBot } from "../../bots/new-bot";
import { createBotRuns } from "../../bots/run-bots";
import { seedBots } from "../../example/bots";
import { LANGUAGES } from "../../rules/languages";
import { addMeeting } from "../../rules/meetings/add-meeting";
import { newMeeting } from "../../rules/meetings/new-meeting";
import { requireSeat } from "../../rules/people/allowance";
import { requireMinutes } from "../../rules/recording/transcription-time";
import { isRecorderOf, ownMeeting, visibleFolder, visibleMeeting } from "../../rules/rights";
import { eventStream } from "../../server/event-stream";
import { refuseWhilePaused } from "../../server/incidents";
import { readBody, readQuery } from "../../server/read-body";
import { conflict, forbidden, found, invalid } from "../../server/refusal";
import type { AnswerTo, Env, Resource, Service } from "../../service";
import { fromNow, MINUTE } from "../../store/clock";
import type { Bot } from "../../store/records/bots";
import type { Member } from "../../store/records/people";

/** A lever's grace time: short enough to watch it end. */
const GRACE_MS = MINUTE;

const language = z.enum(LANGUAGES);
const liveConfig = {
  language: language.nullable().default(null),
  translation: z
    .discriminatedUnion("type", [
      z.object({ type: z.literal("one_way"), target_language: language }),
      z.object({ type: z.literal("two_way"), language_a: language, language_b: language }),
    ])
    .nullable()
    .default(null),
};

const invitationSchema = z.object({
  request_id: z.string().min(1),
  meeting_url: z.string().max(BOT_INVITATION_MAX_LENGTHS.meeting_url),
  bot_name: z.string().trim().max(BOT_INVITATION_MAX_LENGTHS.bot_name).nullable().default(null),
  project_id: z.string(),
  title: z.string().trim().min(1).max(BOT_INVITATION_MAX_LENGTHS.title),
  context: z.string().max(MEETING_CONTEXT_MAX_LENGTH).nullable().default(null),
  linked_session_id: z.string().nullable().default(null),
  ...liveConfig,
});
type Invitation = z.infer<typeof invitationSchema>;

/** The assistant that joins meetings elsewhere, and what it hears there as a stream of events. */
export function createMeetingBots(service: Service): Resource {
  const { store } = service;
  const runs = createBotRuns(service);

  const invite = (member: Member, wish: Invitation): Bot => {
    refuseWhilePaused(service, "meeting_bot");
    requireSeat(member);
    requireMinutes(member);
    if (member.usage.bot_used >= member.usage.bot_quota) throw forbidden("bot_minutes.exhausted");
    if (!isBotLink(wish.meeting_url)) throw invalid({ type: "link", loc: ["meeting_url"] });
    visibleFolder(store, member, wish.project_id);
    if (wish.linked_session_id) visibleMeeting(store, member, wish.linked_session_id);

    const { request_id, meeting_url, bot_name, translation, language: stt_language, ...meeting } = wish;
    const { id } = addMeeting(
      store,
      member,
      newMeeting({
        ...meeting,
        org_id: member.org_id,
        source: "meeting_bot",
        created_by: member.user_id,
        stt_language,
        started_at: null,
      }),
    );
    return store.bots.put(
      newBot({ id, request_id, meeting_url, bot_name, translation, language: stt_language }),
    );
  };

  const visibleBot = (c: Context<Env>): Bot =>
    found(store.bots.get(visibleMeeting(store, c.var.member, c.req.param("id") ?? "").id));
  const ownBot = (c: Context<Env>): Bot =>
    found(store.bots.get(ownMeeting(store, c.var.member, c.req.param("id") ?? "").id));

  return {
    seed: () => seedBots(service),
    start: runs.start,

    routes(api) {
      const base = "/sessions/bots";

      api.get(`${base}/policy`, (c) =>
        c.json<AnswerTo<typeof getBotPolicy>>({ enabled: true, live_enabled: true, runtime_available: true }),
      );

      api.post(base, async (c) => {
        const { member } = c.var;
        const wish = await readBody(c, invitationSchema);
        const known = store.bots.find(({ id, request_id }) => {
          const meeting = store.meetings.get(id);
          return (
            request_id === wish.request_id && meeting !== undefined && isRecorderOf(store, member, meeting)
          );
        });
        return c.json<AnswerTo<typeof createMeetingBot>>({ id: (known ?? invite(member, wish)).id });
      });

      api.get(`${base}/:id`, (c) =>
        c.json<AnswerTo<typeof getMeetingBot>>(runs.view(visibleBot(c), c.var.member)),
      );

      api.post(`${base}/:id/stop`, (c) => {
        const bot = ownBot(c);
        if (isInMeeting(bot)) bot.stop_requested = true;
        runs.leave(bot);
        return c.json<AnswerTo<typeof stopMeetingBot>>(runs.view(bot, c.var.member));
      });

      api.post(`${base}/:id/retry`, (c) => {
        const bot = ownBot(c);
        if (!bot.can_retry) throw conflict();
        Object.assign(bot, { can_retry: false, error_code: null });
        runs.move(bot, "processing");
        return c.json<AnswerTo<typeof retryMeetingBot>>(runs.view(bot, c.var.member));
      });

      api.patch(`${base}/:id/live-config`, async (c) => {
        const bot = ownBot(c);
        Object.assign(bot, await readBody(c, z.object(liveConfig)));
        runs.tellState(bot);
        return c.json<AnswerTo<typeof updateBotLiveConfig>>(runs.view(bot, c.var.member));
      });

      api.get(`${base}/:id/live`, (c) => {
        const { last_event_id } = readQuery(
          c,
          z.object({ last_event_id: z.coerce.number().int().min(0).max(2_147_483_647).default(-1) }),
        );
        const bot = ownBot(c);
        if (!bot.live) throw forbidden();
        return eventStream((stream) => runs.watch(bot, c.var.member, last_event_id, stream));
      });
    },

    levers(control) {
      control.post("/bot", async (c) => {
        const body = await readBody(
          c,
          z.object({
            id: z.string(),
            do: z.enum(["admit", "refuse", "say", "draft", "leave", "fail", "grace", "feed"]),
            text: z.string().default("では、次の議題に移ります。"),
            state: z.enum(["ok", "reconnecting", "failed"]).default("ok"),
          }),
        );
        const bot = found(store.bots.get(body.id));
        const fail = (error_code: string) => {
          bot.error_code = error_code;
          runs.move(bot, "failed");
        };
        const acts: Record<typeof body.do, () => void> = {
          admit: () => runs.move(bot, "recording"),
          refuse: () => fail("not_admitted"),
          say: () => runs.say(bot, body.text),
          draft: () => runs.draft(bot, body.text),
          leave: () => runs.leave(bot),
          fail: () => fail("bot_failed"),
          grace: () => {
            Object.assign(bot, { grace_ends_at: fromNow(GRACE_MS), grace_kind: "bot" });
            runs.tellState(bot);
          },
          feed: () => runs.setFeed(bot, body.state),
        };
        acts[body.do]();
        return c.json({});
      });

      control.post("/stream", async (c) => {
        const body = await readBody(
          c,
          z.object({
            id: z.string(),
            do: z.enum(["silence", "end", "flood", "event"]),
            event: z.string().default("state"),
            data: z.unknown().optional(),
          }),
        );
        for (const stream of runs.streamsOf(found(store.bots.get(body.id)))) {
          if (body.do === "silence") stream.silence();
          if (body.do === "end") stream.end();
          if (body.do === "event") stream.send(body.event, body.data ?? {});
          if (body.do === "flood") {
            // More than any reader keeps waiting, in events that are each small enough.
            const draft = { tail: [], interim: [], translation: [], padding: "x".repeat(400_000) };
            for (let n = 0; n < 8; n += 1) stream.send("draft", draft);
          }
        }
        return c.json({});
      });
    },
  };
}
