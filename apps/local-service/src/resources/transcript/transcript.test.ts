import { beforeEach, describe, expect, test } from "vitest";
import { exampleId, exampleSegmentId } from "../../store/ids";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();
const REGULAR = exampleId("meeting", 1);
const MEMO = exampleId("meeting", 6);
const TRAINING = exampleId("meeting", 10);

let misaki: Call;
beforeEach(async () => {
  await service.control("reset");
  misaki = await service.signIn("misaki.sato");
});

const edit = async (meeting: string, change: object) =>
  (await misaki("POST", `sessions/${meeting}/transcript-edits`, change)).body;
const transcriptOf = async (meeting: string) => (await misaki("GET", `minutes/${meeting}/review`)).body;
const line = (seq: number) => exampleSegmentId(6, seq);

describe("search", () => {
  test("finds words literally, page by page, without cut sentences, and finds what has come since", async () => {
    const find = async (query: string) =>
      (await misaki("GET", `transcript/sessions/${REGULAR}/search?${query}`)).body;
    const first = await find("q=%E5%85%AC%E9%96%8B&limit=2");
    expect(first.matches.map(({ seq }: { seq: number }) => seq)).toEqual([2, 8]);
    const rest = await find(`q=%E5%85%AC%E9%96%8B&limit=9&cursor=${first.next_cursor}`);
    expect([rest.matches[0].seq, rest.next_cursor]).toEqual([9, null]);
    expect((await find("q=%E7%A9%BA%E8%AA%BF")).matches).toEqual([]);
    expect((await misaki("GET", `transcript/sessions/${REGULAR}/search?q=x&cursor=old`)).status).toBe(409);
  });
});

describe("marks", () => {
  const path = `transcript/sessions/${MEMO}/marks`;

  test("belong to one member, are set once and can be removed twice", async () => {
    const mark = (await misaki("POST", path, { seq: 2 })).body;
    expect((await misaki("POST", path, { segment_id: mark.id })).body).toEqual(mark);
    expect((await misaki("GET", path)).body.marks).toEqual([mark]);
    for (let time = 0; time < 2; time += 1)
      expect((await misaki("DELETE", `${path}/${mark.id}`)).status).toBe(200);
    expect((await misaki("GET", path)).body.marks).toEqual([]);
  });

  test("wait for sentences that are not stored yet", async () => {
    const refused = await misaki("POST", path, { seq: 99 });
    expect([refused.status, refused.body.error.details.message_key]).toEqual([
      409,
      "transcript_marks.segment_not_saved",
    ]);
  });
});

describe("edits", () => {
  const texts = async () =>
    (await transcriptOf(MEMO)).transcript.map((row: { text_ja: string }) => row.text_ja);

  test.each([
    [
      "one sentence",
      {
        kind: "edit",
        segment_id: line(1),
        expected_text: "今日の出荷は午後2時までです。",
        text: "出荷は3時までです。",
      },
      1,
    ],
    ["cutting", { kind: "cut", segment_ids: [line(1), line(2)] }, 2],
    [
      "replacing",
      {
        kind: "replace",
        query: " 昼礼 ",
        replacement: "朝礼 $&",
        targets: [{ segment_id: line(3), expected_text: "明日の昼礼は10分早く始めます。" }],
      },
      1,
    ],
    [
      "naming everything a speaker said",
      { kind: "speaker", from: "1", segment_ids: null, to: { name: "佐藤" } },
      3,
    ],
    ["naming some of it", { kind: "speaker", from: "1", segment_ids: [line(2)], to: { name: "鈴木" } }, 1],
  ])("%s answers what changed, and can be undone", async (_, change, count) => {
    const before = await transcriptOf(MEMO);
    const { segments, revision } = await edit(MEMO, change);
    expect(segments).toHaveLength(count);
    const after = await transcriptOf(MEMO);
    expect(after).not.toEqual(before);
    await misaki("POST", `sessions/${MEMO}/transcript-edits/undo`, { revision });
    const undone = await transcriptOf(MEMO);
    expect([undone.transcript, undone.transcript_state]).toEqual([
      before.transcript,
      before.transcript_state,
    ]);
  });

  test("undoing leaves alone what was changed again", async () => {
    const { revision } = await edit(MEMO, { kind: "cut", segment_ids: [line(1), line(2)] });
    await edit(MEMO, {
      kind: "edit",
      segment_id: line(1),
      expected_text: (await texts())[0],
      text: "新しい文",
    });
    const undone = (await misaki("POST", `sessions/${MEMO}/transcript-edits/undo`, { revision })).body;
    expect(undone.skipped).toEqual([line(1)]);
    expect((await texts())[0]).toBe("新しい文");
  });

  test("refuses outdated texts, blank ones, other members and approved meetings", async () => {
    const change = { kind: "edit", segment_id: line(1), expected_text: "?", text: "x" };
    expect((await edit(MEMO, change)).error.details.message_key).toBe("transcript_changed");
    const blank = await edit(MEMO, { ...change, expected_text: (await texts())[0], text: " " });
    expect(blank.error.details).toEqual([{ type: "blank" }]);
    expect((await edit(REGULAR, change)).error.details).toEqual({
      message_key: "transcript_edit_blocked",
      reason: "approved",
    });
    const kenta = await service.signIn("kenta.suzuki");
    expect((await kenta("POST", `sessions/${REGULAR}/transcript-edits`, change)).status).toBe(403);
    expect((await kenta("POST", `sessions/${MEMO}/transcript-edits`, change)).status).toBe(404);
  });

  test("labels of an imported file stay when one speaker is named, and come back with a reset", async () => {
    const names = ({ state }: { state: { speakers: { key: string; name: string; given: boolean }[] } }) =>
      state.speakers.map(({ name, given }) => [name, given]);
    const named = await edit(TRAINING, {
      kind: "speaker",
      from: "1",
      segment_ids: null,
      to: { name: "田中" },
    });
    expect(names(named)).toEqual([
      ["田中", true],
      ["受講者", false],
    ]);
    expect(names(await edit(TRAINING, { kind: "speaker_reset", key: "1" }))[0]).toEqual(["講師", false]);
  });

  test("merging two speakers into each other keeps both apart from a circle", async () => {
    await edit(TRAINING, { kind: "speaker", from: "1", segment_ids: null, to: { key: "2" } });
    const { state } = await edit(TRAINING, {
      kind: "speaker",
      from: "2",
      segment_ids: null,
      to: { key: "1" },
    });
    expect(state.speakers.map(({ merged_into }: { merged_into: string | null }) => merged_into)).toEqual([
      null,
      "1",
    ]);
  });
});

test("speaker names are offered from the colleagues, those asked for first", async () => {
  const lan = exampleId("user", 5);
  const options = async (query: string) =>
    (await misaki("GET", `sessions/${MEMO}/speaker-name-options?${query}`)).body;
  const first = await options(`limit=2&ids=${lan}`);
  expect([first.me.display_name, first.users[0].id, first.next_cursor]).toEqual(["佐藤 美咲", lan, "2"]);
  expect((await options("q=%E9%88%B4%E6%9C%A8%E5%81%A5")).users).toHaveLength(1);
});
