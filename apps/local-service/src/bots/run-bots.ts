import type { LiveDraft } from "@rurove/api-client/resources/live-draft";
import type { BotTranslation } from "@rurove/api-client/resources/meeting-bots";
import { TRANSCRIPTION_SECONDS } from "../rules/minutes/review-record";
import { recorderOf } from "../rules/people/find-member";
import { addMadeUpRecording } from "../rules/recording/made-up-recording";
import { countMinutes } from "../rules/recording/transcription-time";
import { isRecorderOf, savesAudio } from "../rules/rights";
import { foundSegment } from "../rules/transcript/found-segment";
import { newSegment } from "../rules/transcript/new-segment";
import type { EventStream } from "../server/event-stream";
import { found } from "../server/refusal";
import type { Service } from "../service";
import { JAPANESE_SCRIPT } from "../speech/speech-script";
import { fromNow, HOUR, isPast, MINUTE, SECOND, since } from "../store/clock";
import type { Bot, BotState } from "../store/records/bots";
import type { Meeting } from "../store/records/meetings";
import type { Member } from "../store/records/people";
import { isInMeeting, NEXT_STATE, setBotState } from "./bot-progress";

const TICK_MS = SECOND;
/** Ticks from one sentence to the next; before it is final it grows with each of them. */
const SENTENCE_TICKS = 5;
/** An hour of talk; the meeting goes on in silence. */
const MOST_SENTENCES = 600;

export type FeedState = "ok" | "reconnecting" | "failed";

const targetOf = (translation: BotTranslation | null): string | null =>
  translation && (translation.type === "one_way" ? translation.target_language : translation.language_b);

/** Moves the bots through their meetings, lets the others there talk, and tells whoever looks on. */
export function createBotRuns({ store, every, live }: Service) {
  const viewers = new Map<string, Set<EventStream>>();
  const feeds = new Map<string, FeedState>();
  const ticks = new Map<string, number>();

  const meetingOf = ({ id }: Bot): Meeting => found(store.meetings.get(id));
  const streamsOf = ({ id }: Bot): EventStream[] => [...(viewers.get(id) ?? [])];
  const tell = (bot: Bot, event: string, data: unknown, id?: number): void => {
    for (const stream of streamsOf(bot)) stream.send(event, data, id);
  };

  /** To the inviter, and to guests of the shared session. */
  const tellDraft = (bot: Bot, interim: LiveDraft["interim"]): void => {
    // While it is translated a sentence is shown with what there is of its translation: here only at its end.
    const translation = bot.translation
      ? interim.map(({ text, speaker }) => ({ id: speaker, source: text, translated: "", speaker }))
      : [];
    const draft: LiveDraft = { tail: [], interim, translation };
    tell(bot, "draft", draft);
    live.tell(bot.id, { draft });
  };

  const view = (bot: Bot, member: Member) => {
    const meeting = meetingOf(bot);
    const { request_id, meeting_url, state_at, ...record } = bot;
    return {
      ...record,
      title: meeting.title,
      live: bot.live && isRecorderOf(store, member, meeting),
      estimate_seconds: bot.state === "processing" ? TRANSCRIPTION_SECONDS : null,
    };
  };
  const tellState = (bot: Bot): void => tell(bot, "state", view(bot, recorderOf(store, meetingOf(bot))));

  const move = (bot: Bot, state: BotState): void => {
    const meeting = meetingOf(bot);
    if (bot.state === "recording" && bot.started_at) {
      const inviter = recorderOf(store, meeting);
      countMinutes(inviter, since(bot.started_at));
      inviter.usage.bot_used += since(bot.started_at) / MINUTE;
    }
    if (state === "finalizing" && savesAudio(recorderOf(store, meeting)))
      addMadeUpRecording(store, meeting, since(bot.started_at ?? bot.state_at));
    setBotState(bot, meeting, state);
    if (bot.state !== "finalizing" && bot.state !== "processing") {
      for (const recording of store.recordings.where(({ session_id }) => session_id === bot.id))
        recording.state = "ready";
    }
    tellState(bot);
    if (!isInMeeting(bot)) for (const stream of streamsOf(bot)) stream.end();
  };

  /** Out of the meeting, with whatever was heard there. */
  const leave = (bot: Bot, stop_reason: string | null = null): void => {
    if (!isInMeeting(bot)) return;
    bot.stop_reason = stop_reason;
    move(bot, bot.state === "recording" ? "finalizing" : "cancelled");
  };

  /** Once the month's minutes are used up, the bot may stay for a last while. */
  const watchMinutes = (bot: Bot): void => {
    const { usage, grace_ends_at } = recorderOf(store, meetingOf(bot));
    const isOut = { stt: usage.stt_used >= usage.stt_quota, bot: usage.bot_used >= usage.bot_quota };
    if (bot.grace_ends_at || !(isOut.stt || isOut.bot)) return;
    bot.grace_kind = isOut.stt ? "stt" : "bot";
    bot.grace_ends_at = (isOut.stt && grace_ends_at) || fromNow(HOUR);
    tellState(bot);
  };

  const say = (bot: Bot, text: string, translation: string | null = null, speaker_key = "1"): void => {
    const { segments } = meetingOf(bot).transcript;
    const t_end_ms = bot.started_at ? since(bot.started_at) : 0;
    const segment = newSegment({
      seq: (segments.at(-1)?.seq ?? 0) + 1,
      speaker_key,
      t_start_ms: Math.max(segments.at(-1)?.t_end_ms ?? 0, t_end_ms - SENTENCE_TICKS * TICK_MS),
      t_end_ms,
      text_ja: text,
      text_translated: translation,
    });
    segments.push(segment);
    tellDraft(bot, []);
    live.tell(bot.id, { segments: [segment] });
    tell(bot, "final", foundSegment(segment), segment.seq);
  };

  const draft = (bot: Bot, text: string, speaker = "1"): void => tellDraft(bot, [{ text, speaker }]);

  const listen = (bot: Bot): void => {
    const { segments } = meetingOf(bot).transcript;
    const line = JAPANESE_SCRIPT[segments.length % JAPANESE_SCRIPT.length];
    if (!line || segments.length >= MOST_SENTENCES) return;
    const { text, speaker, translations } = line;
    const tick = ((ticks.get(bot.id) ?? 0) + 1) % SENTENCE_TICKS;
    ticks.set(bot.id, tick);
    if (tick > 0) {
      draft(bot, text.slice(0, Math.ceil((text.length * tick) / SENTENCE_TICKS)), speaker);
      return;
    }
    const target = targetOf(bot.translation);
    const isForeign = target !== null && target !== "ja";
    const translated = (target && translations[target]) ?? translations.en ?? null;
    say(bot, text, isForeign ? translated : null, speaker);
  };

  const goOn = (): void => {
    for (const bot of store.bots.all()) {
      if (bot.state === "recording") {
        watchMinutes(bot);
        if (bot.grace_ends_at && isPast(bot.grace_ends_at)) leave(bot, `${bot.grace_kind}_quota_grace_ended`);
        else listen(bot);
        continue;
      }
      const next = NEXT_STATE[bot.state];
      if (!next || since(bot.state_at) < next.seconds * SECOND) continue;
      const hasHeard = meetingOf(bot).transcript.segments.length > 0;
      move(bot, next.state === "ready" && !hasHeard ? "failed" : next.state);
    }
  };

  return {
    view,
    move,
    leave,
    say,
    draft,
    tellState,
    streamsOf,

    start(): void {
      for (const streams of viewers.values()) for (const stream of streams) stream.end();
      feeds.clear();
      every(TICK_MS, goOn);
    },

    setFeed(bot: Bot, state: FeedState): void {
      feeds.set(bot.id, state);
      tell(bot, "feed", { state });
    },

    /** Brings a viewer up to date from the last sentence seen on; returns how to stop looking. */
    watch(bot: Bot, member: Member, lastSeen: number, stream: EventStream): () => void {
      const others = viewers.get(bot.id) ?? new Set();
      viewers.set(bot.id, others.add(stream));
      stream.send("state", view(bot, member));
      stream.send("feed", { state: feeds.get(bot.id) ?? "ok" });
      for (const segment of meetingOf(bot).transcript.segments) {
        if (segment.seq > lastSeen) stream.send("final", foundSegment(segment), segment.seq);
      }
      if (!isInMeeting(bot)) queueMicrotask(() => stream.end());
      return () => others.delete(stream);
    },
  };
}
