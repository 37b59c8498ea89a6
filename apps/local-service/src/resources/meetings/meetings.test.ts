import { beforeEach, describe, expect, test } from "vitest";
import { FOLDERS } from "../../example/folders";
import { holidaysBetween } from "../../rules/people/holidays";
import { exampleId } from "../../store/ids";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();
let misaki: Call;
beforeEach(async () => {
  await service.control("reset");
  misaki = await service.signIn("misaki.sato");
});

const meeting = (number: number) => exampleId("meeting", number);
interface Row {
  id: string;
  title: string;
  project_id: string;
  [key: string]: unknown;
}
const rows = async (call: Call): Promise<Row[]> => (await call("GET", "sessions")).body.sessions;
const row = async (number: number, call = misaki) =>
  (await rows(call)).find(({ id }) => id === meeting(number));

test.each([
  [1, { session_status: "ready", recording_state: "stopped", minutes_status: "approved", is_favorite: true }],
  [3, { session_status: "recording", recording_state: "recording", can_manage: false }],
  [4, { session_status: "recording", recording_state: "interrupted", can_manage: true, can_delete: false }],
  [6, { session_status: "recording", recording_state: "stopped", minutes_status: null, can_delete: true }],
  [7, { session_status: "transcribing", recording_state: null }],
  [8, { session_status: "generating", recording_state: "stopped" }],
  [11, { source: "meeting_bot", bot_live: true, ended_at: null }],
  [13, { created_by_name: "松本 恵", created_by_left: true }],
])("meeting %i reads as its state", async (number, expected) => {
  expect(await row(number)).toMatchObject(expected);
});

describe("who may do what", () => {
  test.each([
    ["rename", "PATCH", 1, "", { title: "新しい名前" }, 200],
    ["rename a colleague's", "PATCH", 12, "", { title: "x" }, 403],
    ["rename one that is being drafted", "PATCH", 8, "", { title: "x" }, 403],
    ["see one of a foreign folder", "GET", 41, "/recording", undefined, 404],
    ["move to a folder that is not visible", "POST", 1, "/move", { project_id: FOLDERS.board }, 404],
    ["move one that waits for its minutes", "POST", 6, "/move", { project_id: FOLDERS.sales }, 409],
    ["leave it where it is", "POST", 6, "/move", { project_id: FOLDERS.private }, 200],
    ["delete a running one", "DELETE", 4, "", undefined, 409],
    ["delete a colleague's", "DELETE", 12, "", undefined, 403],
    ["restore while its audio is going", "POST", 31, "/restore", {}, 409],
  ])("%s", async (_, method, number, path, body, status) => {
    expect((await misaki(method, `sessions/${meeting(number)}${path}`, body)).status).toBe(status);
  });
});

test("the next meeting begins in the language of the member's last one", async () => {
  const usual = async (call: Call) => (await call("GET", "sessions/new-context")).body.stt_language_default;
  expect(await usual(misaki)).toBe("ja");
  const wish = { recorder_id: "page", project_id: FOLDERS.sales, title: "Weekly", stt_language: "en" };
  await misaki("POST", "sessions", wish);
  expect(await usual(misaki)).toBe("en");
  expect(await usual(await service.signIn("kenta.suzuki"))).toBe("ja");
});

test("a deleted meeting is nowhere to be found until it is restored", async () => {
  const path = `sessions/${meeting(1)}`;
  const found = async () => [
    (await row(1)) !== undefined,
    (await misaki("GET", "search?kind=meeting&q=%E5%AE%9A%E4%BE%8B%E4%BC%9A")).body.total > 0,
    (await misaki("GET", `minutes/${meeting(1)}/review`)).status,
  ];
  expect(await found()).toEqual([true, true, 200]);
  await misaki("DELETE", path);
  expect(await found()).toEqual([false, false, 404]);
  const { sessions } = (await misaki("GET", "sessions/trash")).body;
  expect(sessions.map(({ id }: Row) => id)).toEqual([meeting(1), meeting(30), meeting(31)]);
  await misaki("POST", `${path}/restore`, {});
  expect(await found()).toEqual([true, true, 200]);
});

test("who leaves a folder loses its meetings at once, who joins sees the older ones", async () => {
  const folder = `projects/${FOLDERS.portal}`;
  const kenta = await service.signIn("kenta.suzuki");
  const seen = async () => (await row(1, kenta)) !== undefined;
  await misaki("DELETE", `${folder}/members/${exampleId("user", 4)}`);
  expect(await seen()).toBe(false);
  await misaki("POST", `${folder}/members`, { user_id: exampleId("user", 4) });
  expect(await seen()).toBe(true);
  expect((await kenta("PUT", `${folder}/color`, { color: "red" })).status).toBe(403);
  expect((await misaki("DELETE", `${folder}/members/${exampleId("user", 1)}`)).status).toBe(409);
  expect((await misaki("DELETE", folder)).status).toBe(409);
  expect((await misaki("DELETE", `projects/${FOLDERS.hiring}`)).status).toBe(200);
});

describe("the glossary of a meeting", () => {
  test("keeps the recorder's terms as they were, follows the folder's and leaves out overridden ones", async () => {
    const wish = { recorder_id: "page-1", project_id: FOLDERS.portal, title: "x" };
    const { id } = (await misaki("POST", "sessions", wish)).body;
    const [own] = (await misaki("GET", "glossary/me")).body.terms;
    await misaki("DELETE", `glossary/${own.id}`);
    await misaki("POST", `glossary/projects/${FOLDERS.portal}`, { term: "公開判定" });
    const { terms } = (await misaki("GET", `glossary/sessions/${id}`)).body;
    const words: string[] = terms.map(({ term }: { term: string }) => term);
    expect(words).toEqual(expect.arrayContaining([own.term, "公開判定", "KM-40"]));
    expect(words.filter((word) => word === "マイページ")).toHaveLength(1);
    expect((await misaki("POST", "glossary/me", { term: "昼礼" })).status).toBe(409);
  });
});

describe("search", () => {
  test("finds titles, items, minutes and speech, with the place of each match", async () => {
    const search = async (query: string, kind = "all") =>
      (await misaki("GET", `search?kind=${kind}&${new URLSearchParams({ q: query })}`)).body;
    const all = await search("公開日 来月１日");
    expect(new Set(all.items.map(({ source }: Row) => source))).toEqual(
      new Set(["item", "minutes", "transcript"]),
    );
    const [spoken] = all.items.filter(
      ({ source, session_id }: Row) => source === "transcript" && session_id === meeting(1),
    );
    expect(spoken).toMatchObject({ speaker_label: "高橋 直人", source_second: 58, minutes_version: null });
    for (const { excerpt } of all.items) {
      const marked = excerpt.marks.map(([from, to]: [number, number]) => excerpt.text.slice(from, to));
      expect(marked).toEqual(expect.arrayContaining(["公開日"]));
    }
    expect((await search("マイペジ", "meeting")).items[0].title).toContain("マイページ");
    expect((await search("空調")).total).toBe(0);
    expect((await search("役員会")).total).toBe(0);
    expect((await search("第8回", "meeting")).items[0].session_id).toBe(meeting(1));
  });
});

test("holidays move with the sun and the Sundays", () => {
  const days = (from: string, to: string) => holidaysBetween("Asia/Tokyo", from, to).map(({ day }) => day);
  expect(days("2026-05-01", "2026-05-31")).toEqual(["2026-05-03", "2026-05-04", "2026-05-05", "2026-05-06"]);
  expect(days("2027-03-01", "2027-03-31")).toEqual(["2027-03-21", "2027-03-22"]);
  expect(holidaysBetween("Europe/London", "2027-01-01", "2027-12-31")).toEqual([]);
  expect(days("0001-01-01", "9999-12-31")[0]).toBe("1980-01-01");
});
