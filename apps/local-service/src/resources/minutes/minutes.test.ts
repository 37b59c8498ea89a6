import { byItemField } from "@rurove/api-client/item-fields";
import { beforeEach, describe, expect, test } from "vitest";
import { FOLDERS } from "../../example/folders";
import { exampleId, exampleSegmentId } from "../../store/ids";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();
const REGULAR = exampleId("meeting", 1);
const DRAFTED = exampleId("meeting", 2);
const STRUCTURED = exampleId("meeting", 32);
/** Recorded and stopped, no minutes yet. */
const WAITING = exampleId("meeting", 6);

let misaki: Call;
beforeEach(async () => {
  await service.control("reset");
  misaki = await service.signIn("misaki.sato");
});

const review = async (id: string, call = misaki) => (await call("GET", `minutes/${id}/review`)).body;

/** Waits for the run that a request has started. */
const drafted = async (id: string) => {
  await expect.poll(async () => (await review(id)).generation.state).not.toBe("running");
  return review(id);
};
const settings = {
  preset: "standard",
  personal_template_id: null,
  minutes_language: "ja",
  detail: "standard",
};

const saveable = ({ minutes }: { minutes: Record<string, unknown> }) => {
  const { version, revision, body_markdown, structured_content, items } = minutes;
  return { version, revision, body_markdown, structured_content, items };
};

describe("drafting", () => {
  test("writes minutes from the transcript, and each run costs credits", async () => {
    const before = (await misaki("GET", "members/me/quota")).body.credits_left;
    await service.control("run", { id: WAITING, seconds: 3600 });
    const end = await misaki("POST", `sessions/${WAITING}/end`, { ...settings, context: "朝の連絡" });
    expect(end.body).toMatchObject({ status: "generating" });
    expect((await misaki("POST", `sessions/${WAITING}/end`, settings)).status).toBe(409);

    await service.control("run", { id: WAITING, seconds: 0 });
    const { session, minutes, transcript, generation } = await drafted(WAITING);
    expect(session).toMatchObject({ status: "ready", context: "朝の連絡" });
    expect(minutes).toMatchObject({ version: 1, status: "draft", source: "ai", stale_edits: 0 });
    const said = transcript.map((segment: { text_ja: string }) => segment.text_ja);
    for (const item of minutes.items) {
      expect(item.evidence_segment_ids.length).toBeGreaterThan(0);
      for (const quote of Object.values(item.evidence_quotes)) expect(said).toContain(quote);
    }
    expect(generation).toMatchObject({ remaining: 4, settings: { preset: "standard" } });
    expect((await misaki("GET", "members/me/quota")).body.credits_left).toBe(before - 6);
  });

  test("a failed run leaves the old draft, costs nothing and can be repeated", async () => {
    await service.control("run", {
      id: DRAFTED,
      end: "failed",
      reason: "minutes_service_unconfigured",
      seconds: 0,
    });
    await misaki("POST", `sessions/${DRAFTED}/end`, { ...settings, expected_version: 1 });
    expect(await drafted(DRAFTED)).toMatchObject({
      session: { status: "ready" },
      minutes: { version: 1 },
      generation: { state: "failed", failure_reason: "minutes_service_unconfigured", remaining: 4 },
    });
    await service.control("run", { id: DRAFTED, end: "fallback", seconds: 0 });
    await misaki("POST", `sessions/${DRAFTED}/end`, {});
    expect((await drafted(DRAFTED)).minutes).toMatchObject({ version: 2, fallback: true, items: [] });
  });

  test.each([
    ["another version on screen", DRAFTED, { ...settings, expected_version: 7 }, 409, "minutes_changed"],
    ["approved meanwhile", REGULAR, { ...settings, expected_version: 2 }, 409, "minutes_approved"],
    [
      "somebody else's template",
      WAITING,
      { ...settings, personal_template_id: exampleId("template", 99) },
      404,
      undefined,
    ],
    ["still being transcribed", exampleId("meeting", 7), settings, 409, undefined],
  ])("refuses: %s", async (_, id, body, status, message_key) => {
    const answer = await misaki("POST", `sessions/${id}/end`, body);
    expect(answer.status).toBe(status);
    expect(answer.body.error.details?.message_key).toBe(message_key);
  });

  test("a recording left open is ended even when no minutes can be had", async () => {
    const interrupted = exampleId("meeting", 4);
    await service.control("member", { email: "misaki.sato@komorebi.example", seat: false });
    expect((await misaki("POST", `sessions/${interrupted}/end`, {})).body).toMatchObject({
      status: "stopped",
    });
    const refused = await misaki("POST", `sessions/${interrupted}/end`, {});
    expect(refused.body.error.details.message_key).toBe("seat.required");
  });

  test("there are no minutes of silence", async () => {
    const wish = { recorder_id: "page", project_id: FOLDERS.private, title: "無言" };
    const { id } = (await misaki("POST", "sessions", wish)).body;
    const refused = await misaki("POST", `sessions/${id}/end`, settings);
    expect(refused).toMatchObject({ status: 422, body: { error: { code: "minutes.no_transcript" } } });
  });
});

describe("editing", () => {
  test("structured minutes keep the title that somebody gave them; until then they follow the meeting's", async () => {
    await misaki("PATCH", `sessions/${STRUCTURED}`, { title: "展示会 1日目" });
    const first = await review(STRUCTURED);
    const document = first.minutes.structured_content;
    expect(document.title).toBe("展示会 1日目");

    const edited = { ...saveable(first), structured_content: { ...document, title: "来場者の声" } };
    const second = (await misaki("POST", `minutes/${STRUCTURED}/draft`, edited)).body;
    expect(second.minutes.structured_content.title).toBe("来場者の声");
    await misaki("PATCH", `sessions/${STRUCTURED}`, { title: "展示会" });
    expect((await review(STRUCTURED)).minutes.structured_content.title).toBe("来場者の声");
  });

  test("keeps what the AI wrote, then saves over the person's draft; an older page is refused", async () => {
    const first = await review(DRAFTED);
    const [decision, task] = first.minutes.items;
    const added = { id: null, type: "risk", title: "当日の問い合わせが増える", detail: "" };
    const edited = {
      ...saveable(first),
      body_markdown: first.minutes.body_markdown.replace("## 討議内容", "## 討議内容\n- 手で足した一行"),
      items: [{ ...decision, title: "公開は朝9時" }, added],
    };
    const second = (await misaki("POST", `minutes/${DRAFTED}/draft`, edited)).body;
    expect(second.minutes).toMatchObject({ version: 2, source: "user", revision: 1 });
    const [kept, own] = second.minutes.items;
    expect(kept).toMatchObject({
      document_key: decision.document_key,
      evidence_segment_ids: decision.evidence_segment_ids,
    });
    expect(kept.id).not.toBe(decision.id);
    expect(own).toMatchObject({ no_source: false, evidence_segment_ids: [] });
    expect(second.minutes.body_markdown).toContain("手で足した一行");
    expect(second.minutes.body_markdown).toContain("No.1｜公開は朝9時");
    expect(second.minutes.body_markdown).not.toContain(task.title);

    const third = (await misaki("POST", `minutes/${DRAFTED}/draft`, saveable(second))).body;
    expect(third.minutes).toMatchObject({ version: 2, revision: 2 });
    expect(third.minutes.items[0].id).toBe(kept.id);
    expect((await misaki("POST", `minutes/${DRAFTED}/draft`, saveable(second))).status).toBe(409);

    const blank = { ...saveable(third), items: [{ ...kept, title: "  " }] };
    const refused = await misaki("POST", `minutes/${DRAFTED}/draft`, blank);
    expect(refused).toMatchObject({ status: 422, body: { error: { details: [{ type: "blank" }] } } });
  });

  test("what is typed into the fields of an item is kept, written below it and found", async () => {
    const first = await review(DRAFTED);
    const fields = byItemField((field) => `typed as ${field.replaceAll("_", " ")}`);
    const items = [{ ...first.minutes.items[0], ...fields }];
    await misaki("POST", `minutes/${DRAFTED}/draft`, { ...saveable(first), items });
    const { minutes } = await review(DRAFTED);
    expect(minutes.items).toMatchObject([fields]);
    await misaki("POST", `minutes/${DRAFTED}/approve`, { version: minutes.version });
    for (const text of Object.values(fields)) {
      expect(minutes.body_markdown).toContain(`：${text}\n`);
      const found = await misaki("GET", `items?q=${encodeURIComponent(text)}`);
      expect(found.body.items).toMatchObject([fields]);
    }
  });

  test("approved minutes stay what they are while a new draft stands above them", async () => {
    const approved = await review(REGULAR);
    await misaki("POST", `minutes/${REGULAR}/draft`, {
      ...saveable(approved),
      items: approved.minutes.items.slice(0, 1),
    });
    const record = await review(REGULAR);
    expect(record.minutes).toMatchObject({ version: 3, status: "draft" });
    expect(record.versions.map((entry: { version: number }) => entry.version)).toEqual([3, 2, 1]);
    expect((await misaki("GET", `minutes/${REGULAR}/review?version=2`)).body.minutes.items).toHaveLength(13);
    const { items } = (await misaki("GET", "items?limit=100")).body;
    const own = items.filter((item: { session_id: string }) => item.session_id === REGULAR);
    expect(own).toHaveLength(13);
  });

  test("only the recorder approves; from then on the transcript is locked and the rating is due", async () => {
    const kenta = await service.signIn("kenta.suzuki");
    expect((await kenta("POST", `minutes/${DRAFTED}/approve`, { version: 1 })).status).toBe(403);
    const draft = saveable(await review(DRAFTED));
    const { body } = await misaki("POST", `minutes/${DRAFTED}/approve`, { version: 1, revision: 1 });
    // Whoever still has the draft on the screen takes nothing back without knowing.
    expect((await kenta("POST", `minutes/${DRAFTED}/draft`, draft)).status).toBe(409);
    expect(body.minutes.status).toBe("approved");
    expect(body.transcript_edit.blocked).toBe("approved");
    expect((await misaki("POST", `minutes/${DRAFTED}/approve`, { version: 1 })).status).toBe(409);

    const rating = `minutes/${DRAFTED}/minutes-feedback?version=1`;
    expect((await misaki("GET", rating)).body.due).toBe(true);
    const scores = { transcript: 5, minutes: 3, ux: null };
    const refused = await misaki("POST", rating, { scores, comments: {}, other: "" });
    expect(refused.body.error.details).toEqual({
      message_key: "minutes_feedback.comment_required",
      fields: ["minutes"],
    });
    expect(
      (await misaki("POST", rating, { scores: { transcript: 5 }, comments: {}, other: "" })).body,
    ).toMatchObject({
      due: false,
      submitted: true,
    });
  });
});

describe("documents", () => {
  const ready = async (id: string, version: number) => {
    await service.control("document", { id, seconds: 0 });
    const base = `minutes/${id}/versions/${version}/document`;
    const prepared = (await misaki("POST", base, {})).body;
    expect((await misaki("POST", base, {})).body.id).toBe(prepared.id);
    await expect.poll(async () => (await misaki("GET", `${base}/${prepared.id}`)).body.status).toBe("ready");
    return `${base}/${prepared.id}/file?fmt=`;
  };

  test.each([
    ["docx", "application/vnd.openxmlformats-officedocument.wordprocessingml.document", "attachment", "docx"],
    ["md", "text/markdown; charset=utf-8", "attachment", "md"],
    ["preview", "application/pdf", "inline", "pdf"],
  ])(
    "%s carries exactly the headers that the application saves by",
    async (format, type, disposition, ending) => {
      const file = await misaki("GET", (await ready(REGULAR, 2)) + format);
      expect(file.status).toBe(200);
      expect(file.headers.get("content-type")).toBe(type);
      expect(file.headers.get("content-disposition")).toBe(`${disposition}; filename="minutes-v2.${ending}"`);
    },
  );

  test("a draft can be copied, without evidence and marks, but not saved as a file", async () => {
    const file = await ready(DRAFTED, 1);
    const copy = (await misaki("GET", `${file}copy`)).body;
    expect(copy).toContain("請求書の表示を5年分にする");
    expect(copy).not.toMatch(/根拠|<!--|No\.|\[00:/);
    expect((await misaki("GET", `${file}docx`)).status).toBe(403);
  });
});

test("a translation belongs to the member who asked and is made again only after a change", async () => {
  const base = `sessions/${REGULAR}/minutes-translations`;
  const left = async () => (await misaki("GET", "members/me/quota")).body.credits_left;
  const full = await left();
  const ask = () => misaki("POST", base, { language: "en", minutes_version: 2 });
  const [{ body: made }] = await Promise.all([ask(), ask()]);
  expect(await left()).toBe(full - 2);
  expect((await misaki("GET", `${base}?minutes_version=2`)).body.translations).toHaveLength(1);
  expect(made).toMatchObject({ language: "en", current: true });
  expect(made.items[0].evidence_segment_ids).toEqual([exampleSegmentId(1, 7)]);
  expect(made.body_markdown).toContain("## Decisions\n- No.1｜[en] 結合テストの完了条件");

  await ask();
  expect(await left()).toBe(full - 2);
  const kenta = await service.signIn("kenta.suzuki");
  expect((await kenta("GET", `${base}?minutes_version=2`)).body.translations).toEqual([]);
});

test("an approval changes no word, so a translation stays as good as it was", async () => {
  const path = `sessions/${DRAFTED}/minutes-translations`;
  await misaki("POST", path, { language: "en", minutes_version: 1 });
  await misaki("POST", `minutes/${DRAFTED}/approve`, { version: 1 });
  const { translations } = (await misaki("GET", `${path}?minutes_version=1`)).body;
  expect(translations).toMatchObject([{ language: "en", current: true }]);
});
