import { beforeEach, expect, test } from "vitest";
import { FOLDERS } from "../../example/folders";
import { PRESET_OUTLINES } from "../../rules/templates/preset-outlines";
import { exampleId } from "../../store/ids";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();
const base = "templates/minutes";
let misaki: Call;
beforeEach(async () => {
  await service.control("reset");
  misaki = await service.signIn("misaki.sato");
});

const layout = (sections: unknown) =>
  `<!-- meeting-template:flexible-v2 -->\n${JSON.stringify({ version: 2, title: "x", metadata: [], sections })}`;
const bullets = { kind: "bullets" };

test.each([
  ["a whole preset", PRESET_OUTLINES.standard, 200],
  ["a preset without its tasks", PRESET_OUTLINES.standard.replace("## タスク", "## 宿題"), 422],
  ["a free outline", "<!-- meeting-template:flexible-v1 -->\n## メモ\n- 〈要点〉", 200],
  ["a layout", layout([{ title: "a", blocks: [bullets, { kind: "table", columns: ["b"] }] }]), 200],
  ["two lists in a row", layout([{ title: "a", blocks: [bullets, bullets] }]), 422],
  ["a table without columns", layout([{ title: "a", blocks: [{ kind: "table", columns: [] }] }]), 422],
  ["no sections", layout([]), 422],
])("%s is accepted or refused: %#", async (_, content, status) => {
  const body = { name: "x", preset: "standard", content };
  expect((await misaki("POST", `${base}/me`, body)).status).toBe(status);
});

test("a request that arrives twice makes one template, and never replaces its words", async () => {
  const body = { name: "x", preset: "standard", content: PRESET_OUTLINES.standard, request_id: "r1" };
  const { id } = (await misaki("POST", `${base}/me`, body)).body;
  expect((await misaki("POST", `${base}/me`, body)).body.id).toBe(id);
  expect((await misaki("POST", `${base}/me`, { ...body, name: "y" })).status).toBe(409);
});

test("the member's choice comes before the folder's, and that before the organisation's", async () => {
  const effective = async () => {
    const { defaults } = (await misaki("GET", `${base}?project_id=${FOLDERS.portal}`)).body;
    return [defaults.effective_source, defaults.effective];
  };
  const [template] = (await misaki("GET", `${base}/me`)).body;
  await misaki("PATCH", `${base}/me/default`, { personal_template_id: template.id });
  expect(await effective()).toEqual(["user", template.preset]);
  await misaki("DELETE", `${base}/me/${template.id}`);
  expect(await effective()).toEqual(["folder", "recurring_progress"]);
  await misaki("PATCH", `${base}/folders/${FOLDERS.portal}/default`, { preset: null });
  expect(await effective()).toEqual(["org", "standard"]);
  expect((await misaki("GET", base)).body.favorites).toEqual([{ preset: "recurring_progress" }]);
});

test("a folder's new template comes before what was used there until then", async () => {
  const waiting = exampleId("meeting", 6);
  const folder = FOLDERS.private;
  const lastUsed = async () => (await misaki("GET", `${base}?project_id=${folder}`)).body.last_used;
  await misaki("POST", `sessions/${waiting}/end`, { preset: "standard" });
  expect(await lastUsed()).toEqual({ preset: "standard" });
  await misaki("PATCH", `${base}/folders/${folder}/default`, { preset: "sales_meeting" });
  expect(await lastUsed()).toBeNull();
});

test("somebody's own minutes become a template that can be saved", async () => {
  const [standard] = (await misaki("GET", base)).body.presets;
  const send = (name: string, text: string, revision = standard.revision) => {
    const form = new FormData();
    form.append("file", new File([text], name));
    form.append("expected_revision", revision);
    form.append("request_id", "r1");
    return misaki("POST", `${base}/me/standard/draft-from-notes`, form);
  };
  const creditsLeft = async () => (await misaki("GET", "members/me/quota")).body.credits_left;
  const before = await creditsLeft();
  const notes =
    "# 週次会議\n日時：9月1日\n場所：第3会議室\n\n■ 売上\n- 先週より増えた\n\n■ 課題\n内容\t担当\n価格表\t森\n";
  const { content } = (await send("notes.md", notes)).body;
  expect(await creditsLeft()).toBe(before - 3);
  const { metadata, sections } = JSON.parse(content.split("\n")[1]);
  expect(metadata).toEqual([
    { label: "日時", kind: "date_time" },
    { label: "場所", kind: "custom" },
  ]);
  expect(sections).toEqual([
    { title: "売上", blocks: [{ kind: "bullets" }] },
    { title: "課題", blocks: [{ kind: "table", columns: ["内容", "担当"] }] },
  ]);
  expect((await misaki("POST", `${base}/me`, { name: "x", preset: "standard", content })).status).toBe(200);

  const refused = [send("notes.md", notes, "old"), send("notes.exe", notes), send("notes.pdf", notes)];
  expect((await Promise.all(refused)).map(({ status }) => status)).toEqual([409, 415, 422]);
});
