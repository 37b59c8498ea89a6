import type { AskingClient } from "@rurove/api-client/create-client";
import {
  type AssistantBlock,
  type AssistantConversation,
  type AssistantQuestion,
  type AssistantRecord,
  type AssistantSurface,
  type AssistantTurn,
  askAssistant,
  deleteAssistantConversation,
  getAssistant,
  renameAssistantConversation,
} from "@rurove/api-client/resources/assistant";
import { listAssistantSuggestions } from "@rurove/api-client/resources/assistant-suggestions";
import { newRequestId } from "../lib/request-id";
import { createStore } from "../lib/store";
import { changeOf, deletionTexts } from "../saving/change-texts";
import type { Change } from "../saving/send-change";
import { changed } from "../service/changed";
import { ignoreGone, type Refusal, refusalOf } from "../service/refusal";
import { streamAssistantAnswer } from "../service/stream-assistant-answer";
import { createQuestionDraft } from "./create-question-draft";
import type { StarterQuestion } from "./starter-questions";
import { createWaitingQuestion } from "./waiting-question";

export type AssistantLock = "seat" | "credits";
export type FailureReason = "failed" | "paused" | "noTranscript" | "suggestionGone";

/** What is asked: one's own words, or a question that is offered. */
export type Asked = string | StarterQuestion;

interface SentQuestion {
  question: AssistantQuestion;
  /** The member reads another chat by now. */
  isElsewhere: boolean;
}

export interface PendingQuestion extends SentQuestion {
  /** Taken up again after the page was loaded anew */
  resumed: boolean;
  /** What has come of the answer */
  blocks: readonly AssistantBlock[];
}

export interface AssistantState {
  status: "off" | "loading" | "ready";
  /** Newest first */
  conversations: readonly AssistantConversation[];
  conversation: string | null;
  turns: readonly AssistantTurn[];
  pending: PendingQuestion | null;
  /** The id of a question whose answer came while nobody looked */
  answeredAway: string | null;
  failure: (SentQuestion & { reason: FailureReason }) | null;
  lock: AssistantLock | null;
  isHistoryOpen: boolean;
}

interface AssistantOptions {
  client: AskingClient;
  sessionId: string;
  userId: string;
  surface: AssistantSurface;
  /** The chat to open first; without it the newest */
  conversation: string | null;
}

const EMPTY_CHAT = { conversation: null, turns: [] };

/** One member's chats about one meeting. */
export function createAssistant({ client, sessionId, userId, surface, conversation }: AssistantOptions) {
  const state = createStore<AssistantState>({
    status: sessionId && userId ? "loading" : "off",
    conversations: [],
    ...EMPTY_CHAT,
    pending: null,
    answeredAway: null,
    failure: null,
    lock: null,
    isHistoryOpen: false,
  });
  const draft = createQuestionDraft(userId, sessionId);
  const waiting = createWaitingQuestion(userId, sessionId);
  let isOpen = false;
  let isRefused = false;
  let chatReads = 0;

  async function load(): Promise<void> {
    const asked = waiting.read();
    const wanted = asked?.conversation_id ?? conversation ?? undefined;
    let record: AssistantRecord;
    try {
      record = await getAssistant(client, sessionId, wanted).catch((error) => {
        // The chat is gone, which says nothing about the others.
        if (wanted && isGone(error)) return getAssistant(client, sessionId);
        throw error;
      });
    } catch (error) {
      isRefused = isGone(error);
      state.set({ status: "off" });
      return;
    }
    isRefused = !record.enabled;
    if (isRefused) return state.set({ status: "off" });

    const { conversations, conversation: chat } = record;
    const isAnswered = chat?.turns.some(({ request_id }) => request_id === asked?.request_id);
    const isNewChat = asked && !isAnswered && asked.conversation_id === null;
    state.set({ status: "ready", conversations, ...(isNewChat ? EMPTY_CHAT : opened(chat)) });
    if (asked && isAnswered) {
      waiting.forget(asked);
      state.set({ answeredAway: asked.request_id });
    } else if (asked && isOpen) void send(asked, true);
  }

  async function send(question: AssistantQuestion, resumed = false): Promise<void> {
    waiting.keep(question);
    const isElsewhere = question.conversation_id !== state.getState().conversation;
    state.set({ pending: { question, resumed, isElsewhere, blocks: [] }, failure: null });
    try {
      const turn = await answerTo(question);
      waiting.forget(question);
      answered(question, turn);
    } catch (error) {
      // Whoever has left the page finds the question still waiting, and then learns what was the matter.
      if (!isOpen) return;
      waiting.forget(question);
      failed(question, error);
    }
  }

  function answerTo(question: AssistantQuestion): Promise<AssistantTurn> {
    if (!client.stream) return askAssistant(client, sessionId, question);
    const onBlock = (index: number, block: AssistantBlock) => {
      const { pending } = state.getState();
      if (pending) state.set({ pending: { ...pending, blocks: pending.blocks.toSpliced(index, 1, block) } });
    };
    return streamAssistantAnswer(client, sessionId, question, { onBlock }, new AbortController().signal);
  }

  function answered({ preset, custom_id }: AssistantQuestion, answer: AssistantTurn): void {
    const turn = { preset, custom_id, ...answer };
    const { pending, turns, conversations } = state.getState();
    const id = turn.conversation_id;
    const known = conversations.find((chat) => chat.id === id) ?? {
      id,
      title: null,
      first_preset: preset ?? null,
      first_question: turn.text,
      count: 0,
    };
    state.set({
      pending: null,
      lock: null,
      conversations: [
        { ...known, last_at: turn.asked_at, count: known.count + 1 },
        ...conversations.filter((chat) => chat.id !== id),
      ],
      ...(!pending?.isElsewhere && { conversation: id, turns: [...turns, turn] }),
    });
  }

  function failed(question: AssistantQuestion, error: unknown): void {
    const isElsewhere = state.getState().pending?.isElsewhere ?? false;
    const refusal = refusalOf(error);
    const lock =
      refusal.kind === "seatRequired" ? "seat" : refusal.kind === "creditsUsedUp" ? "credits" : null;
    const reason = reasonOf(refusal);
    const isFieldTaken = draft.getState().text !== "";
    if (question.text && !isFieldTaken) draft.set({ text: question.text });
    // The lock says what is the matter; the question stays visible only where it can't go back into the field.
    const isShown = !lock || (question.text && isFieldTaken);
    state.set({ pending: null, lock, failure: isShown ? { question, isElsewhere, reason } : null });
    if (reason === "suggestionGone") changed(listAssistantSuggestions);
  }

  /** Shows another chat; what is asked at the moment goes on in its own. */
  function show(chat: AssistantRecord["conversation"]): void {
    chatReads += 1;
    const { pending } = state.getState();
    const isElsewhere = pending?.question.conversation_id !== (chat?.id ?? null);
    state.set({ ...opened(chat), failure: null, pending: pending && { ...pending, isElsewhere } });
  }

  const newChat = () => {
    show(null);
    state.set({ isHistoryOpen: false });
  };

  async function openChat(id: string): Promise<boolean> {
    const read = ++chatReads;
    try {
      const { conversation: chat } = await getAssistant(client, sessionId, id);
      if (read === chatReads) {
        show(chat);
        state.set({ isHistoryOpen: false });
      }
      return true;
    } catch {
      return read !== chatReads;
    }
  }

  async function refreshHistory(): Promise<void> {
    const { conversations } = state.getState();
    const record = await getAssistant(client, sessionId).catch(() => null);
    if (!record) return;
    // What was changed here meanwhile may be missing in the answer: a deleted chat would come back.
    if (state.getState().conversations !== conversations) return refreshHistory();
    state.set({ conversations: record.conversations });
  }

  function forgetChat(id: string): void {
    const { conversations, conversation: now } = state.getState();
    state.set({ conversations: conversations.filter((chat) => chat.id !== id) });
    if (now === id) show(null);
  }

  return {
    state,
    draft,

    /** Follows the meeting until the function is called that it returns. */
    open(): () => void {
      isOpen = true;
      state.set({ status: "loading" });
      void load();
      return () => {
        isOpen = false;
      };
    },
    /** The member is back: what was missing or refused may have come. */
    comeBack(): void {
      const { status } = state.getState();
      state.set({ lock: null });
      if (status === "off" && !isRefused) void load();
    },

    ask(asked: Asked, language: string): void {
      const { pending, failure, conversation: conversation_id } = state.getState();
      const text = typeof asked === "string" ? asked.trim() : null;
      if (pending || text === "") return;
      if (text) draft.set({ text: "" });
      const what =
        typeof asked === "string"
          ? { text: asked.trim() }
          : asked.kind === "preset"
            ? { preset: asked.id }
            : { custom_id: asked.id };
      const question = (request_id: string) => ({ request_id, surface, conversation_id, ...what, language });
      // Its answer may have got lost on the way back: whoever sends it again by hand doesn't pay again either.
      const failed = failure && question(failure.question.request_id);
      const isRepeated = failed && JSON.stringify(failed) === JSON.stringify(failure.question);
      void send(isRepeated ? failed : question(newRequestId()));
    },
    /** The same question under the same id: if it was answered after all, it costs nothing. */
    async retry(): Promise<void> {
      const { failure, pending } = state.getState();
      if (!failure || pending) return;
      const { question, isElsewhere } = failure;
      if (question.text === draft.getState().text) draft.set({ text: "" });
      if (isElsewhere && question.conversation_id) await openChat(question.conversation_id);
      else if (isElsewhere) newChat();
      await send(question);
    },

    newChat,
    openChat,
    showHistory(isHistoryOpen: boolean): void {
      state.set({ isHistoryOpen });
      if (isHistoryOpen) void refreshHistory();
    },
    /** For whoever waits for it */
    renaming: (id: string, name: string, title: string): Change<AssistantConversation> => ({
      of: `chat ${id}`,
      texts: changeOf(name),
      send: (whole) => renameAssistantConversation(whole, sessionId, id, title.trim()),
      ifLost: "again",
      onFailed: () => void refreshHistory(),
      onDone(renamed) {
        const { conversations } = state.getState();
        state.set({
          conversations: conversations.map((chat) =>
            chat.id === id ? { ...chat, title: renamed.title } : chat,
          ),
        });
      },
    }),
    deletion: (id: string, name: string): Change<void> => ({
      of: `chat ${id}`,
      texts: deletionTexts(name),
      send: (whole) => deleteAssistantConversation(whole, sessionId, id).catch(ignoreGone),
      ifLost: "again",
      async onFailed() {
        await refreshHistory();
        // Only its answers were lost: nothing more can be asked there.
        if (!state.getState().conversations.some((chat) => chat.id === id)) forgetChat(id);
      },
      onDone: () => forgetChat(id),
    }),
  };
}

export type Assistant = ReturnType<typeof createAssistant>;

const opened = (chat: AssistantRecord["conversation"]) =>
  chat ? { conversation: chat.id, turns: chat.turns } : EMPTY_CHAT;

const isGone = (error: unknown): boolean => refusalOf(error).kind === "notFound";

function reasonOf({ kind, key, code }: Refusal): FailureReason {
  if (kind === "incident") return "paused";
  const what = key ?? code;
  if (what === "assistant.no_transcript") return "noTranscript";
  return what === "assistant.suggestion_gone" ? "suggestionGone" : "failed";
}
