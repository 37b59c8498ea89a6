import { setTimeout as sleep } from "node:timers/promises";
import {
  ASSISTANT_QUESTION_MAX_LENGTH,
  ASSISTANT_TITLE_MAX_LENGTH,
  type askAssistant,
  type getAssistant,
  type renameAssistantConversation,
} from "@rurove/api-client/resources/assistant";
import { LOCALES } from "@rurove/desktop-contract/paths";
import { z } from "zod";
import { type AssistantPreset, answerQuestion } from "../../drafting/answer-question";
import { vocabularyOf } from "../../drafting/vocabulary";
import { latestVersion } from "../../rules/minutes-versions";
import { payCredits, requireCredits, requireSeat } from "../../rules/people/allowance";
import { SUGGESTION_PRESETS } from "../../rules/people/suggestions";
import { visibleMeeting } from "../../rules/rights";
import { foundSegment } from "../../rules/transcript/found-segment";
import { spokenLines } from "../../rules/transcript/spoken-lines";
import { refuseWhilePaused } from "../../server/incidents";
import { readBody } from "../../server/read-body";
import { conflict, found, Refusal } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import { now, SECOND } from "../../store/clock";
import { newId } from "../../store/ids";
import type { AssistantTurn, Conversation } from "../../store/records/conversations";
import type { Meeting } from "../../store/records/meetings";
import type { Member } from "../../store/records/people";

const THINKING_MS = 2 * SECOND;
const CREDITS = 1;
/** Exchanges of the chat that a new question is read with. */
const REMEMBERED = 3;

const questionSchema = z
  .object({
    request_id: z.string().min(1),
    surface: z.enum(["live", "review"]),
    conversation_id: z.string().nullable().default(null),
    preset: z.enum([...SUGGESTION_PRESETS.live, ...SUGGESTION_PRESETS.review]).nullish(),
    custom_id: z.string().nullish(),
    text: z.string().trim().min(1).max(ASSISTANT_QUESTION_MAX_LENGTH).nullish(),
    language: z.enum(LOCALES),
  })
  .refine(({ preset, custom_id, text }) => [preset, custom_id, text].filter(Boolean).length === 1);
type AskedQuestion = z.infer<typeof questionSchema>;

const PRESET_TEXTS: Record<AssistantPreset, Record<AskedQuestion["language"], string>> = {
  so_far: { ja: "ここまでの要点は？", en: "What has been said so far?", vi: "Đến giờ đã nói những gì?" },
  last_10_minutes: {
    ja: "直近10分の内容は？",
    en: "What about the last 10 minutes?",
    vi: "10 phút vừa qua nói gì?",
  },
  closing_check: {
    ja: "終わる前に確認することは？",
    en: "What to check before we close?",
    vi: "Cần kiểm tra gì trước khi kết thúc?",
  },
  open_points: {
    ja: "まだ決まっていないことは？",
    en: "What is still open?",
    vi: "Còn điểm nào chưa quyết?",
  },
  three_lines: { ja: "3行でまとめてください", en: "Sum it up in three lines", vi: "Tóm tắt trong ba dòng" },
  follow_up_mail: {
    ja: "お礼とまとめのメールを書いてください",
    en: "Write a follow-up mail",
    vi: "Viết email sau cuộc họp",
  },
  todo_by_owner: { ja: "担当者ごとの宿題は？", en: "Who has to do what?", vi: "Ai phải làm gì?" },
  next_agenda: {
    ja: "次回の議題は？",
    en: "What goes on the next agenda?",
    vi: "Chương trình lần tới là gì?",
  },
};

/** Answers questions about one meeting; each member has chats of their own. */
export function createAssistant(service: Service): Resource {
  const { store } = service;
  /** Set by a lever. */
  let next: { seconds?: number; not_found?: boolean; blocks?: AssistantTurn["answer"]["blocks"] } = {};
  let stopThinking = () => {};

  const chatsOf = (member: Member, meeting: Meeting): Conversation[] =>
    store.conversations
      .where(({ member_id, session_id }) => member_id === member.id && session_id === meeting.id)
      .sort((a, b) => (b.turns.at(-1)?.asked_at ?? "").localeCompare(a.turns.at(-1)?.asked_at ?? ""));

  const chatOf = (member: Member, meeting: Meeting, id: string): Conversation =>
    found(chatsOf(member, meeting).find((chat) => chat.id === id));

  const chatView = ({ id, title, turns }: Conversation) => ({
    id,
    title,
    first_preset: turns[0]?.preset ?? null,
    first_question: turns[0]?.text ?? null,
    last_at: turns.at(-1)?.asked_at ?? "",
    count: turns.length,
  });

  /** Old answers keep their sources, which tell whether they were changed or cut since. */
  const turnView = (
    conversation_id: string,
    { answer, ...turn }: AssistantTurn,
    { transcript }: Meeting,
  ) => ({
    ...turn,
    conversation_id,
    answer: {
      ...answer,
      sources: answer.sources.map((source) => {
        const segment = transcript.segments.find(({ id }) => id === source.id);
        return { ...source, edited: segment?.original != null, cut: segment?.cut ?? false };
      }),
    },
  });

  const readQuestion = (member: Member, { preset, custom_id, text, language }: AskedQuestion): string => {
    if (preset) return PRESET_TEXTS[preset][language];
    if (text) return text;
    const own = member.suggestions.custom.find(({ id }) => id === custom_id);
    const key = "assistant.suggestion_gone";
    if (!own) throw new Refusal(404, key, "The saved question is gone", { message_key: key });
    return own.question;
  };

  const ask = async (member: Member, meeting: Meeting, asked: AskedQuestion) => {
    requireSeat(member);
    requireCredits(member);
    const text = readQuestion(member, asked);
    const chat = asked.conversation_id ? chatOf(member, meeting, asked.conversation_id) : null;
    const lines = spokenLines(meeting.transcript, vocabularyOf(asked.language));
    if (lines.length === 0) throw conflict("assistant.no_transcript");
    if (asked.surface === "review" && !latestVersion(store, meeting.id)) throw conflict();

    const lever = next;
    next = {};
    await Promise.race([
      sleep(lever.seconds === undefined ? THINKING_MS : lever.seconds * SECOND, null, { ref: false }),
      new Promise<void>((resolve) => {
        stopThinking = resolve;
      }),
    ]);
    const answer = answerQuestion(
      {
        preset: asked.preset ?? null,
        text,
        earlier: chat?.turns.slice(-REMEMBERED).map((turn) => turn.text) ?? [],
        language: asked.language,
      },
      lever.not_found ? [] : lines,
    );
    const { segments } = meeting.transcript;
    const turn: AssistantTurn = {
      request_id: asked.request_id,
      preset: asked.preset ?? null,
      custom_id: asked.custom_id ?? null,
      text,
      asked_at: now(),
      answer: {
        blocks: lever.blocks ?? answer.blocks,
        not_found: answer.not_found,
        as_of_ms: asked.surface === "live" ? (segments.at(-1)?.t_end_ms ?? 0) : null,
        sources: answer.sources.flatMap(({ id }, index) => {
          const segment = segments.find((candidate) => candidate.id === id);
          if (!segment) return [];
          const { text_translation, source, ...said } = foundSegment(segment);
          return [{ number: index + 1, ...said, line_start: source?.line_start ?? null }];
        }),
      },
    };
    payCredits(member, CREDITS);
    const saved =
      chat ??
      store.conversations.put({
        id: newId(),
        member_id: member.id,
        session_id: meeting.id,
        title: null,
        turns: [],
      });
    saved.turns.push(turn);
    const { preset, custom_id, ...rest } = turnView(saved.id, turn, meeting);
    return rest;
  };

  return {
    start() {
      next = {};
    },

    routes(api) {
      const base = "/sessions/:id/assistant";

      api.get(base, (c) => {
        const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
        const chats = chatsOf(c.var.member, meeting);
        const wanted = c.req.query("conversation_id");
        const open = wanted ? chatOf(c.var.member, meeting, wanted) : chats[0];
        return c.json<AnswerTo<typeof getAssistant>>({
          enabled: true,
          conversations: chats.map(chatView),
          conversation: open
            ? { id: open.id, turns: open.turns.map((turn) => turnView(open.id, turn, meeting)) }
            : null,
        });
      });

      api.post(`${base}/questions`, async (c) => {
        const { member } = c.var;
        const meeting = visibleMeeting(store, member, c.req.param("id"));
        refuseWhilePaused(service, "assistant");
        const asked = await readBody(c, questionSchema);
        const once = { scope: `assistant.${member.id}.${meeting.id}`, key: asked.request_id, body: asked };
        return c.json<AnswerTo<typeof askAssistant>>(
          await service.answerOnce(once, () => ask(member, meeting, asked)),
        );
      });

      api.patch(`${base}/conversations/:chat`, async (c) => {
        const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
        const chat = chatOf(c.var.member, meeting, c.req.param("chat"));
        chat.title = (
          await readBody(c, z.object({ title: z.string().trim().min(1).max(ASSISTANT_TITLE_MAX_LENGTH) }))
        ).title;
        return c.json<AnswerTo<typeof renameAssistantConversation>>(chatView(chat));
      });

      api.delete(`${base}/conversations/:chat`, (c) => {
        const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
        store.conversations.remove(chatOf(c.var.member, meeting, c.req.param("chat")).id);
        return c.json({});
      });
    },

    levers(control) {
      control.post("/answer", async (c) => {
        next = await readBody(
          c,
          z.object({
            seconds: z.number().nonnegative().optional(),
            not_found: z.boolean().optional(),
            blocks: z
              .array(z.object({ kind: z.enum(["text", "draft", "general"]), text: z.string() }))
              .optional(),
          }),
        );
        stopThinking();
        return c.json({});
      });
    },
  };
}
