import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import type {
  AssistantQuestion,
  AssistantRecord,
  AssistantTurn,
} from "@rurove/api-client/resources/assistant";
import { beforeEach, expect, test, vi } from "vitest";
import { sendChange } from "../saving/send-change";
import { registerApiClient } from "../service/registry";
import { createAssistant } from "./create-assistant";

const turnOf = ({ request_id, text = "", conversation_id }: AssistantQuestion): AssistantTurn => ({
  request_id,
  conversation_id: conversation_id ?? "new",
  asked_at: "2026-09-25T05:00:00Z",
  text,
  answer: { blocks: [], sources: [], not_found: true, as_of_ms: null },
});

/** A service with some chats, which answers when it is told to. */
let service: {
  chats: Record<string, AssistantTurn[]>;
  asked: AssistantQuestion[];
  answer: (outcome?: Error) => Promise<void>;
};
let client: ApiClient;

beforeEach(() => {
  sessionStorage.clear();
  const waiting: ((outcome?: Error) => void)[] = [];
  service = {
    chats: {},
    asked: [],
    async answer(outcome) {
      for (const settle of waiting.splice(0)) settle(outcome);
      await settled();
    },
  };
  client = {
    async get(path: string): Promise<AssistantRecord> {
      const id =
        new URLSearchParams(path.split("?")[1]).get("conversation_id") ?? Object.keys(service.chats)[0];
      const turns = service.chats[id ?? ""];
      if (id && !turns) throw new ApiClientError(404, "not_found", "");
      return { enabled: true, conversations: [], conversation: id && turns ? { id, turns } : null };
    },
    ask: (_path: string, question: AssistantQuestion) =>
      new Promise((resolve, reject) => {
        service.asked.push(question);
        waiting.push((error) => (error ? reject(error) : resolve(turnOf(question))));
      }),
    delete: async () => {},
  } as unknown as ApiClient;
  registerApiClient(client);
});

/** Requests of this service take no time. */
const settled = () => new Promise((resolve) => setTimeout(resolve));

async function open(userId = "misaki") {
  const assistant = createAssistant({
    client,
    userId,
    sessionId: "m",
    surface: "review",
    conversation: null,
  });
  const leave = assistant.open();
  await settled();
  return { ...assistant, now: assistant.state.getState, leave };
}

test("a chat goes on where it was, one question at a time", async () => {
  const { ask, now } = await open();
  ask("  いつですか ", "ja");
  ask("だれですか", "ja");
  expect(now().pending?.question.text).toBe("いつですか");
  await service.answer();
  ask("だれですか", "ja");
  await service.answer();
  expect(now().turns.map(({ text }) => text)).toEqual(["いつですか", "だれですか"]);
  expect(service.asked.map(({ conversation_id }) => conversation_id)).toEqual([null, "new"]);
  expect(now().conversations).toMatchObject([{ id: "new", count: 2, first_question: "いつですか" }]);
});

test("an answer on its way is waited for again after a reload, by its own member only", async () => {
  const before = await open();
  before.ask("いつですか", "ja");
  before.leave();

  expect((await open("kenta")).now().pending).toBeNull();
  const after = await open();
  expect(after.now().pending).toMatchObject({ resumed: true, question: service.asked[0] });
  expect(service.asked).toEqual([service.asked[0], service.asked[0]]);
  await service.answer();
  expect(after.now().turns).toHaveLength(1);
  expect((await open()).now().pending).toBeNull();
});

test("an answer that came while nobody looked isn't asked for again", async () => {
  service.chats.a = [];
  const before = await open();
  before.ask("いつですか", "ja");
  before.leave();
  service.chats.a = service.asked.map(turnOf);
  const after = await open();
  const [{ request_id }] = service.asked as [AssistantQuestion];
  expect(after.now()).toMatchObject({ pending: null, answeredAway: request_id, turns: service.chats.a });
  expect(service.asked).toHaveLength(1);
});

const refusal = (status: number, message_key: string) =>
  new ApiClientError(status, message_key, "", { message_key });

test.each([
  [refusal(403, "seat.required"), { lock: "seat", failure: null }],
  [refusal(403, "llm_credits.exhausted"), { lock: "credits", failure: null }],
  [new ApiClientError(503, "incident.blocked", ""), { failure: { reason: "paused" } }],
  [refusal(409, "assistant.no_transcript"), { failure: { reason: "noTranscript" } }],
  [refusal(404, "assistant.suggestion_gone"), { failure: { reason: "suggestionGone" } }],
  [new TypeError("offline"), { failure: { reason: "failed" } }],
])("what was typed isn't lost when the answer is %s", async (error, outcome) => {
  const { ask, now, draft } = await open();
  ask("いつですか", "ja");
  expect(draft.getState().text).toBe("");
  await service.answer(error);
  expect(now()).toMatchObject({ pending: null, ...outcome });
  expect(draft.getState().text).toBe("いつですか");
});

test("a question that the lock turned away stays beside what is typed by now, and is asked again", async () => {
  const { ask, retry, now, draft } = await open();
  ask("いつですか", "ja");
  draft.set({ text: "だれで" });
  await service.answer(refusal(403, "llm_credits.exhausted"));
  expect(now()).toMatchObject({ lock: "credits", failure: { question: { text: "いつですか" } } });
  void retry();
  await service.answer();
  expect(now()).toMatchObject({ lock: null, failure: null, turns: [{ text: "いつですか" }] });
  expect(draft.getState().text).toBe("だれで");
});

test("what is half typed waits for its own member where the field goes away", async () => {
  const before = await open();
  before.draft.set({ text: "いつで" });
  before.leave();
  expect((await open("kenta")).draft.getState().text).toBe("");
  const after = await open();
  expect(after.draft.getState().text).toBe("いつで");
  after.ask("いつですか", "ja");
  expect((await open()).draft.getState().text).toBe("");
});

test.each([
  ["by its button", "いつですか", true],
  ["by hand", "いつですか", true],
  ["in other words", "何日ですか", false],
])("a failed question asked again %s is paid as one: %s, %s", async (way, text, isSame) => {
  const { ask, retry, now, draft } = await open();
  ask("いつですか", "ja");
  await service.answer(new TypeError("offline"));
  if (way === "by its button") void retry();
  else ask(text, "ja");
  await service.answer();
  expect(service.asked[1]?.request_id === service.asked[0]?.request_id).toBe(isSame);
  expect(now()).toMatchObject({ failure: null, turns: [{ text }] });
  expect(draft.getState().text).toBe("");
});

test("whoever reads another chat meanwhile stays there, and finds the answer in its own", async () => {
  service.chats = { a: [], b: [turnOf({ request_id: "old", text: "前の質問" } as AssistantQuestion)] };
  const { ask, openChat, retry, now } = await open();
  ask("いつですか", "ja");
  expect(await openChat("b")).toBe(true);
  await service.answer();
  expect(now()).toMatchObject({ conversation: "b", turns: [{ text: "前の質問" }] });
  expect(now().conversations[0]).toMatchObject({ id: "a", count: 1 });

  ask("だれですか", "ja");
  await openChat("a");
  await service.answer(new TypeError("offline"));
  void retry();
  await settled();
  await service.answer();
  expect(now()).toMatchObject({ conversation: "b", turns: [{ text: "前の質問" }, { text: "だれですか" }] });
});

test("a chat that is deleted while the history is read doesn't come back", async () => {
  const { ask, showHistory, deletion, now } = await open();
  ask("いつですか", "ja");
  await service.answer();
  const { conversations } = now();
  let answerLate = () => {};
  vi.spyOn(client, "get").mockImplementationOnce(
    () =>
      new Promise<never>((resolve) => {
        answerLate = () => resolve({ enabled: true, conversations, conversation: null } as never);
      }),
  );
  showHistory(true);
  await sendChange(deletion("new", "いつですか"), () => true);
  answerLate();
  await settled();
  expect(now().conversations).toEqual([]);
});

test("a chat that was deleted is left although no answer has said so", async () => {
  const { ask, deletion, now } = await open();
  ask("いつですか", "ja");
  await service.answer();
  vi.spyOn(client, "delete").mockRejectedValue(new TypeError("offline"));
  await expect(sendChange(deletion("new", "いつですか"), () => true)).rejects.toThrow();
  await settled();
  expect(now()).toMatchObject({ conversations: [], conversation: null, turns: [] });
});
