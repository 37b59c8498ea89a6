// @vitest-environment node
import type { ApiClient } from "@rurove/api-client/create-client";
import "fake-indexeddb/auto";
import { expect, test } from "vitest";
import { KEPT_FEEDBACK, KEPT_PICTURES } from "../feedback/kept-feedback";
import { keptFolderBackground } from "../folders/settings/kept-folder-background";
import { keptNewTerm, keptTerm, keptWaitingTerms } from "../glossary/kept-terms";
import { keptEntryField, keptEntryTick } from "../items/my-list/kept-entry-field";
import { createKeptEntry, type KeptRecord } from "../kept-here/create-kept-entry";
import { type KeptStore, keysOf, openKeptDatabase } from "../kept-here/kept-database";
import { createKeptDraft } from "../kept-here/kept-draft";
import type { KeptKind, KeptPlace } from "../kept-here/kept-place";
import { findUnreadTexts } from "../kept-here/kept-texts";
import { readRows } from "../kept-here/read-kept";
import { KEPT_RUNNING_RECORDING } from "../kept-here/running-recording";
import { keptWords } from "../kept-here/use-kept-text";
import { KEPT_CANCELLED_STARTS } from "../recording-engine/session/cancelled-starts";
import { KEPT_LEFT_STOPS } from "../recording-engine/session/left-stops";
import { keptMinutes } from "../review/editing/kept-minutes";
import { registerApiClient } from "../service/registry";
import { KEPT_SUGGESTION } from "../settings/assistant/kept-suggestion";
import { KEPT_TEMPLATE } from "../templates/workbench/kept-template";
import { keptCorrections } from "../transcript/edit/kept-corrections";
import { keptMarks } from "../transcript/marks/kept-marks";

/**
 * What lies on members' computers while a new version is installed, as the versions before it have written it. From the
 * first release on, rows are only added: who changes a record leaves them as they are, and they have to open.
 */

const OWNER = { userId: "misaki", orgId: "a" };
const MEETING = { ...OWNER, sessionId: "m1", keptAt: 1 };

interface KeptTexts {
  subject: string;
  sessionId?: string;
  drafts: readonly unknown[];
  open: (client: ApiClient) => Promise<unknown>;
}

const draftAt = (place: KeptPlace<unknown>) => (client: ApiClient) => createKeptDraft(client, place).read();
const entryAt = (place: KeptPlace<KeptRecord<unknown>>) => (client: ApiClient) =>
  createKeptEntry(client, place).find();

const item = {
  id: null,
  type: "task",
  title: "見積もりを送る",
  detail: "",
  owner_text: null,
  assignee_text: "佐藤",
  due_text: "金曜日",
  directed_to_text: null,
  evidence_segment_ids: ["s1"],
  evidence_quotes: { s1: "金曜日までに送ります。" },
  document_key: "k1",
  source_section: null,
  no_source: false,
  saved: true,
};
const minutes = {
  lines: [
    { key: 0, kind: "title", before: "# ", text: "定例会議", after: "" },
    { key: 1, kind: "bullet", before: "- ", text: "1*2", after: "", written: "1\\*2" },
  ],
  document: {
    title: "定例会議",
    metadata: [{ label: "日時", value: "1月5日" }],
    sections: [
      {
        key: "tasks",
        title: "タスク",
        blocks: [
          { kind: "text", content: "次回まで" },
          { kind: "group", key: "g", title: "営業", blocks: [{ kind: "item", document_key: "k1" }] },
          { kind: "table", columns: [{ label: "担当", field: "assignee_text" }], rows: ["k1"] },
        ],
      },
    ],
  },
  items: [item],
  removed: ["k2"],
  revises: 3,
};
const term = { term: "RUROVE", reading: "ルローヴ", translation: "", language: "vi", description: "製品" };
const template = { name: "週報", content: "## 進捗", writingGuidance: "短く", preset: "standard" };
const suggestion = { label: "要約", question: "三行でまとめて" };

const TEXTS: Readonly<Record<KeptKind, KeptTexts>> = {
  minutes: {
    subject: "minutes",
    sessionId: "m1",
    drafts: [{ text: minutes, from: { ...minutes, document: null }, unanswered: [minutes] }],
    open: draftAt(keptMinutes("m1")),
  },
  transcript: {
    subject: "transcript",
    sessionId: "m1",
    drafts: [
      {
        typed: { s1: { text: "はい。", from: "灰。", unanswered: ["はい"] } },
        unsaved: [{ id: "s2", text: "承知しました。" }],
      },
    ],
    open: draftAt(keptCorrections("m1")),
  },
  marks: {
    subject: "marks",
    sessionId: "m1",
    drafts: [
      [
        {
          mark: {
            id: null,
            seq: 7,
            speakerKey: "1",
            startMs: 1200,
            endMs: null,
            text: "金曜日までに送ります。",
            translation: null,
          },
          want: true,
        },
      ],
    ],
    open: draftAt(keptMarks("m1")),
  },
  background: {
    subject: "background",
    sessionId: "m1",
    drafts: ["新製品の価格を決める会議"],
    open: draftAt(keptWords("background", "m1")),
  },
  "folder background": {
    subject: "folder background f1",
    drafts: [{ text: "毎週の定例", from: "", unanswered: [] }],
    open: draftAt(keptFolderBackground("f1")),
  },
  "new folder": { subject: "new folder", drafts: ["営業"], open: draftAt(keptWords("new folder", null)) },
  feedback: {
    subject: "feedback",
    drafts: [{ body: "色を付けたい", category: "improvement" }],
    open: draftAt(KEPT_FEEDBACK),
  },
  "feedback pictures": {
    subject: "feedback pictures",
    drafts: [[new Blob(["picture"], { type: "image/png" })]],
    open: draftAt(KEPT_PICTURES),
  },
  "new term": { subject: "new term own", drafts: [term], open: draftAt(keptNewTerm(undefined)) },
  term: {
    subject: "term f1/t1",
    drafts: [{ id: "t1", row: "t1", draft: { text: term, from: { ...term, reading: "" }, unanswered: [] } }],
    open: entryAt(keptTerm("f1")),
  },
  "waiting terms": {
    subject: "waiting terms own",
    drafts: [
      [
        {
          key: "w1",
          term: {
            term: "納期",
            reading: "のうき",
            translation: "deadline",
            translation_language: "en",
            description: null,
          },
          refusedCode: "duplicate",
        },
      ],
    ],
    open: draftAt(keptWaitingTerms(undefined)),
  },
  template: {
    subject: "template/r1",
    drafts: [{ id: null, row: "r1", draft: { text: template, from: template, unanswered: [template] } }],
    open: entryAt(KEPT_TEMPLATE),
  },
  "assistant suggestion": {
    subject: "assistant suggestion/r1",
    drafts: [{ id: "a1", row: "r1", draft: { text: suggestion, from: suggestion, unanswered: [] } }],
    open: entryAt(KEPT_SUGGESTION),
  },
  memo: {
    subject: "memo i1",
    sessionId: "m1",
    drafts: [{ text: "電話する", from: "", unanswered: [] }],
    open: draftAt(keptEntryField("memo", { id: "i1", session_id: "m1" })),
  },
  due: {
    subject: "due i1",
    sessionId: "m1",
    drafts: [{ text: "2027-01-08", from: "", unanswered: [] }],
    open: draftAt(keptEntryField("due", { id: "i1", session_id: "m1" })),
  },
  done: {
    subject: "done i1",
    sessionId: "m1",
    drafts: [{ text: true, from: false, unanswered: [] }],
    open: draftAt(keptEntryTick("done", { id: "i1", session_id: "m1" })),
  },
  "running-recording": {
    subject: "running-recording",
    drafts: ["m1"],
    open: draftAt(KEPT_RUNNING_RECORDING),
  },
  "cancelled start": {
    subject: "cancelled start/m1",
    drafts: [{ sessionId: "m1", recorderId: "page" }],
    open: draftAt(KEPT_CANCELLED_STARTS),
  },
  "left stop": {
    subject: "left stop/m1",
    drafts: [{ sessionId: "m1", recorderId: "page" }],
    open: draftAt(KEPT_LEFT_STOPS),
  },
};

const RECORDINGS: Readonly<Record<Exclude<KeptStore, "texts">, readonly unknown[]>> = {
  sentences: [
    {
      ...MEETING,
      seq: 7,
      recorderId: "page",
      segment: {
        speaker_key: "r1_1",
        seq: 7,
        t_start_ms: 1200,
        t_end_ms: null,
        text_ja: "始めましょう。",
        text_translated: "Let's begin.",
        source_language_durations: { ja: 1800 },
      },
    },
  ],
  sound: [
    { ...MEETING, recordingId: "r0", idempotencyKey: "k0" },
    {
      ...MEETING,
      recordingId: "r1",
      idempotencyKey: "k1",
      waitingUntil: [60_000],
      clock: { readMs: 61_000, atMs: null },
      hasWords: true,
      isStopped: true,
      recognition: {
        sourceLanguage: "ja",
        translation: { mode: "one_way", sourceLanguage: null, targetLanguage: "en" },
        translationEnabled: true,
        context: "定例会議",
      },
      isOnlyForWords: true,
      isUndecided: false,
    },
  ],
  slices: [
    {
      sessionId: "m1",
      recordingId: "r1",
      sequence: 0,
      offset: 32,
      startMs: 500,
      epoch: 2,
      pcm: new Uint8Array([1, 2]),
    },
  ],
  recorders: [{ ...MEETING, recorderId: "page" }],
};

const client = {} as ApiClient;
registerApiClient(client, OWNER);

test.each(
  Object.entries(TEXTS).flatMap(([kind, texts]) => texts.drafts.map((draft) => ({ ...texts, kind, draft }))),
)("$kind comes back as it was typed", async ({ subject, sessionId = "", draft, open }) => {
  const database = await openKeptDatabase();
  await database.put("texts", { ...MEETING, sessionId, subject, draft });
  // This version may know more fields than the one that wrote it.
  expect({ draft: await open(client) }).toMatchObject({ draft });
});

test.each(Object.entries(RECORDINGS))("of the %s nothing is missing", async (name, rows) => {
  const store = name as KeptStore;
  const database = await openKeptDatabase();
  await database.clear(store);
  for (const row of rows) await database.put(store, row as never);
  expect(await readRows(store)).toEqual(rows);
});

const correction = { text: "はい。", from: "灰。", unanswered: [] };
const waiting = { key: "w1", term: { term: "納期", reading: null, translation: null } };
const picture = new Blob(["picture"], { type: "image/png" });

test.each<[KeptPlace<unknown>, draft: object, read: object, unread: string[]]>([
  [
    keptCorrections("m2"),
    { typed: { s1: correction, s2: { text: "承知しました。" } }, unsaved: [{ text: "では。" }] },
    { typed: { s1: correction }, unsaved: [] },
    ["承知しました。\nでは。"],
  ],
  [keptWaitingTerms("f2"), [{ key: "w0", term: { reading: "のうき" } }, waiting], [waiting], ["のうき"]],
  [KEPT_PICTURES, [picture, null], [picture], []],
])("what can't be read of $kind costs only itself", async (place, draft, read, unread) => {
  const database = await openKeptDatabase();
  const subject = place.of ? `${place.kind} ${place.of}` : place.kind;
  await database.put("texts", { ...MEETING, sessionId: place.sessionId ?? "", subject, draft });
  expect(await createKeptDraft(client, place).read()).toMatchObject(read);
  expect((await findUnreadTexts(client, place)).map(({ words }) => words)).toEqual(unread);
  expect(await createKeptDraft(client, place).read()).toMatchObject(read);
});

test("a meeting's sound is found with whatever another version says of it, and saved only if it may be", async () => {
  const database = await openKeptDatabase();
  const { keptAt: _, ...meeting } = { ...MEETING, sessionId: "m2" };
  const unknown = { hasWords: "partly", waitingUntil: "noon", isStopped: 1, isUndecided: "yes" };
  await database.put("sound", { ...meeting, recordingId: "r2", isOnlyForWords: "yes", ...unknown } as never);
  expect(await readRows("sound", keysOf("m2"))).toMatchObject([
    { recordingId: "r2", idempotencyKey: "r2", hasWords: undefined, isOnlyForWords: true, isUndecided: true },
  ]);
});

test("a term in a language that this version doesn't know can be saved", async () => {
  const database = await openKeptDatabase();
  await database.put("texts", {
    ...MEETING,
    sessionId: "",
    subject: "new term own",
    draft: { ...term, language: "xx" },
  });
  expect(await createKeptDraft(client, keptNewTerm(undefined)).read()).toEqual({ ...term, language: "en" });
});
