import { beforeEach, expect, test } from "vitest";
import { exampleId, exampleSegmentId } from "../../store/ids";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();
const base = `sessions/${exampleId("meeting", 1)}/assistant`;

let misaki: Call;
beforeEach(async () => {
  await service.control("reset");
  misaki = await service.signIn("misaki.sato");
  await service.control("answer", { seconds: 0 });
});

const question = { surface: "review", conversation_id: null, language: "ja" };

test("answers with its sources, once for each request, to this member alone", async () => {
  const asked = { ...question, request_id: "r1", text: "請求書はどうなりましたか？" };
  const [first, again] = await Promise.all([
    misaki("POST", `${base}/questions`, asked),
    misaki("POST", `${base}/questions`, asked),
  ]);
  expect(again.body).toEqual(first.body);
  const { answer, conversation_id } = first.body;
  expect(answer).toMatchObject({ not_found: false, as_of_ms: null });
  expect(answer.sources[0]).toMatchObject({ number: 1, id: exampleSegmentId(1, 15), seq: 15, cut: false });
  expect(answer.blocks[0].text).toContain("[1]");

  const { conversations, conversation } = (await misaki("GET", base)).body;
  expect(conversations).toMatchObject([{ id: conversation_id, count: 1, first_question: asked.text }]);
  expect(conversation.turns).toHaveLength(1);
  const kenta = await service.signIn("kenta.suzuki");
  expect((await kenta("GET", base)).body.conversations).toEqual([]);
  expect((await kenta("GET", `${base}?conversation_id=${conversation_id}`)).status).toBe(404);
});

test("says so when nothing was said about it, and writes mails without source numbers", async () => {
  const unknown = await misaki("POST", `${base}/questions`, {
    ...question,
    request_id: "r1",
    text: "社員旅行は？",
  });
  expect(unknown.body.answer).toMatchObject({ not_found: true, blocks: [], sources: [] });
  await service.control("answer", { seconds: 0 });
  const mail = await misaki("POST", `${base}/questions`, {
    ...question,
    request_id: "r2",
    preset: "follow_up_mail",
  });
  const [block] = mail.body.answer.blocks;
  expect(block.kind).toBe("draft");
  expect(block.text).toContain("公開日は来月1日で決定する");
  expect(block.text).not.toMatch(/\[\d/);
});

test.each([
  ["a saved question that is gone", { custom_id: exampleId("item", 9) }, 404, "assistant.suggestion_gone"],
  ["two questions at once", { text: "A", preset: "three_lines" }, 422, undefined],
])("refuses %s", async (_, asked, status, key) => {
  const { body, status: answered } = await misaki("POST", `${base}/questions`, {
    ...question,
    request_id: "r",
    ...asked,
  });
  expect([answered, body.error.details?.message_key]).toEqual([status, key]);
});
