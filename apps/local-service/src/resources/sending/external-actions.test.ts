import { beforeEach, expect, test } from "vitest";
import { exampleUserId } from "../../example/accounts";
import { exampleBindingId } from "../../example/connectors";
import { FOLDERS } from "../../example/folders";
import { exampleId } from "../../store/ids";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();
const REGULAR = exampleId("meeting", 1);
const BACKLOG = exampleBindingId("misaki.sato", "backlog");
const JIRA = exampleBindingId("misaki.sato", "jira");
const base = `minutes/${REGULAR}/external-actions`;

let misaki: Call;
beforeEach(async () => {
  await service.control("reset");
  misaki = await service.signIn("misaki.sato");
});

const view = async (binding = BACKLOG) =>
  (await misaki("GET", `${base}?version=2&binding_id=${binding}`)).body;
const itemCalled = async (title: string, binding = BACKLOG) =>
  (await view(binding)).items.find((item: { title: string }) => item.title === title);

const CONFIG = { project_id: "KMR", project_label: "マイページ刷新", issue_type_id: "11", priority_id: "3" };
const operation = (item_id: string, more: object = {}) => ({
  item_id,
  binding_id: BACKLOG,
  config: CONFIG,
  due_date: null,
  reconciliation: null,
  existing_outbox_id: null,
  ...more,
});

test("a checked request runs once, however often it is sent, and is followed to its issue", async () => {
  const { id } = await itemCalled("移行中はお知らせ画面を出す");
  const request = { version: 2, operations: [operation(id)] };
  const { fingerprint, blocked } = (await misaki("POST", `${base}/preview`, request)).body;
  expect(blocked).toEqual([]);
  expect(
    (await misaki("POST", `${base}/execute`, { ...request, fingerprint: "old", request_key: "a" })).status,
  ).toBe(409);

  const execute = { ...request, fingerprint, request_key: "b" };
  const first = await misaki("POST", `${base}/execute`, execute);
  expect(first.body.summary).toEqual({ created: 1, blocked: 0, skipped: 0 });
  const started = await view();
  expect(started.results[0]).toMatchObject({
    state: "pending",
    display: { title: "移行中はお知らせ画面を出す" },
  });
  expect((await misaki("POST", `${base}/execute`, execute)).body).toEqual(first.body);

  await expect.poll(async () => (await view()).results[0].state).toBe("sent");
  const { results, defaults } = await view();
  expect(results).toHaveLength(started.results.length);
  expect(results[0]).toMatchObject({
    state: "sent",
    external_id: "KMR-43",
    external_url: "https://komorebi.backlog.com/view/KMR-43",
  });
  expect(defaults.by_type.requirement).toEqual({ issue_type_id: "11", priority_id: "3" });
});

test("an item gets one issue in a project, whoever of two colleagues presses first", async () => {
  const KENTA = exampleBindingId("kenta.suzuki", "backlog");
  const kenta = await service.signIn("kenta.suzuki");
  const titles = ["移行中はお知らせ画面を出す", "請求書を何年分まで出すか"];
  const [both = "", other = ""] = await Promise.all(
    titles.map(async (title) => (await itemCalled(title)).id),
  );
  const mine = { version: 2, operations: [operation(both)] };
  const theirs = { version: 2, operations: [both, other].map((id) => operation(id, { binding_id: KENTA })) };
  const checked = async (member: Call, request: object) => {
    const { fingerprint } = (await member("POST", `${base}/preview`, request)).body;
    return { ...request, fingerprint, request_key: "a" };
  };
  const requests = [await checked(misaki, mine), await checked(kenta, theirs)] as const;
  await misaki("POST", `${base}/execute`, requests[0]);
  expect((await kenta("POST", `${base}/execute`, requests[1])).body.summary).toEqual({
    created: 1,
    blocked: 0,
    skipped: 1,
  });

  const seen = async () => {
    const { items } = (await kenta("GET", `${base}?version=2&binding_id=${KENTA}`)).body;
    return items.find(({ id }: { id: string }) => id === both);
  };
  const place = { provider: "backlog", account_address: "komorebi.backlog.com", project: "KMR" };
  const created_by = { display_name: "佐藤 美咲" };
  expect((await seen()).elsewhere).toMatchObject([{ ...place, created_by, state: "pending" }]);
  await expect.poll(async () => (await seen()).elsewhere[0].state).toBe("sent");
  expect((await seen()).elsewhere[0].external_url).toMatch(/\/view\/KMR-\d+$/);

  const elsewhere = operation(both, { binding_id: KENTA, config: { ...CONFIG, project_id: "KZN" } });
  const another = await kenta("POST", `${base}/preview`, { version: 2, operations: [elsewhere] });
  expect(another.body.operations).toHaveLength(1);
});

test("an issue that failed can't be retried once a colleague has made it", async () => {
  const kenta = await service.signIn("kenta.suzuki");
  const title = "データ移行のリハーサルをする";
  const { id, result } = await itemCalled(title);
  const history = `projects/${FOLDERS.portal}/connector-history`;
  const canRetry = async () =>
    (await misaki("GET", history)).body.entries.find(
      ({ outbox_id }: { outbox_id: string }) => outbox_id === result.id,
    ).can_retry;
  expect(await canRetry()).toBe(true);

  const binding_id = exampleBindingId("kenta.suzuki", "backlog");
  const request = { version: 2, operations: [operation(id, { binding_id })] };
  const { fingerprint } = (await kenta("POST", `${base}/preview`, request)).body;
  await kenta("POST", `${base}/execute`, { ...request, fingerprint, request_key: "a" });
  expect(await canRetry()).toBe(false);
  expect((await misaki("POST", `${history}/${result.id}/retry`, {})).status).toBe(409);
});

test("an item that failed is tried again as the same entry, so that it can't become two issues", async () => {
  const failed = await itemCalled("データ移行のリハーサルをする");
  const request = { version: 2, operations: [operation(failed.id)] };
  const { fingerprint } = (await misaki("POST", `${base}/preview`, request)).body;
  await misaki("POST", `${base}/execute`, { ...request, fingerprint, request_key: "again" });
  const { result } = await itemCalled("データ移行のリハーサルをする");
  expect(result).toMatchObject({ id: failed.result.id, state: "pending" });
});

test("tells for each item why it can't go out", async () => {
  const operations = [
    operation((await itemCalled("操作説明の動画を用意する")).id),
    operation((await itemCalled("移行中はお知らせ画面を出す")).id, { config: { project_id: "KMR" } }),
    operation((await itemCalled("請求書を何年分まで出すか", JIRA)).id, { binding_id: JIRA }),
    operation((await itemCalled("説明文の案を作る")).id),
  ];
  const { body } = await misaki("POST", `${base}/preview`, { version: 2, operations });
  expect(body.blocked).toMatchObject([
    { error: { kind: "invalid_data", code: "no_source" }, missing_fields: [] },
    {
      error: { kind: "invalid_data", code: "missing_fields" },
      missing_fields: ["issue_type_id", "priority_id"],
    },
    { error: { kind: "reconnect_required", code: "reconnect_required" }, missing_fields: [] },
  ]);
  expect(body.operations).toEqual([]);

  await service.control("delivery", { provider: "backlog", block: "uncertain" });
  const request = {
    version: 2,
    operations: [operation((await itemCalled("移行中はお知らせ画面を出す")).id)],
  };
  const { blocked } = (await misaki("POST", `${base}/preview`, request)).body;
  expect(blocked[0].error.kind).toBe("uncertain");
});

test("a tracker takes no value that it doesn't know, and no parent from another project", async () => {
  const { id } = await itemCalled("移行中はお知らせ画面を出す");
  const refused = async (config: object) => {
    const operations = [operation(id, { config: { ...CONFIG, ...config } })];
    const { blocked } = (await misaki("POST", `${base}/preview`, { version: 2, operations })).body;
    return blocked[0]?.missing_fields;
  };
  expect(await refused({ project_id: "NOPE" })).toEqual(["project_id"]);
  expect(await refused({ issue_type_id: "タスク" })).toEqual(["issue_type_id"]);
  expect(await refused({ category_id: ["31", "99"] })).toEqual(["category_id"]);
  expect(await refused({ assignee_id: exampleUserId("emma.clarke") })).toEqual(["assignee_id"]);
  expect(await refused({ parent_issue_key: "KMR-999" })).toEqual(["parent_issue_key"]);
  expect(await refused({ parent_issue_key: "KZN-1" })).toEqual(["parent_issue_key"]);
  const all = { category_id: ["31"], assignee_id: exampleUserId("kenta.suzuki"), parent_issue_key: "KMR-41" };
  expect(await refused(all)).toBeUndefined();
});

test("an issue that may exist is there once, and the records say why nobody knows", async () => {
  await service.control("delivery", { provider: "backlog", end: "unknown" });
  const { id } = await itemCalled("移行中はお知らせ画面を出す");
  const request = { version: 2, operations: [operation(id)] };
  const send = async (request_key: string) => {
    const { fingerprint } = (await misaki("POST", `${base}/preview`, request)).body;
    await misaki("POST", `${base}/execute`, { ...request, fingerprint, request_key });
  };
  await send("a");
  await expect.poll(async () => (await view()).results[0].state).toBe("unknown");
  await send("b");
  expect((await view()).results[0].error).toMatch(/did not answer/);
  const outside = (await service.anonymous("GET", "/_control/outside")).body;
  expect(
    outside.filter(({ title }: { title: string }) => title === "移行中はお知らせ画面を出す"),
  ).toMatchObject([{ provider: "backlog", config: CONFIG }]);
});

test("levers add a second account and an issue of an earlier drafting", async () => {
  const { body: added } = await service.control("account", {
    email: "misaki.sato@komorebi.example",
    provider: "backlog",
    address: "komorebi-lab.backlog.com",
  });
  const { accounts } = (await misaki("GET", `${base}?version=2`)).body;
  const spaces = accounts.filter(({ provider }: { provider: string }) => provider === "backlog");
  expect(spaces).toHaveLength(2);

  const { binding_id } = added;
  await service.control("earlier-issue", { id: REGULAR, binding_id, title: "以前の課題" });
  const { items, previous_results } = await view(binding_id);
  expect(items[0]).toMatchObject({ needs_reconciliation: true });
  expect(previous_results).toMatchObject([
    {
      state: "sent",
      external_url: expect.stringMatching(/^https:\/\/komorebi-lab\.backlog\.com\/view\/KMR-\d+$/),
    },
  ]);
});

test("an English organisation finds its own trackers in English", async () => {
  const emma = await service.signIn("emma.clarke");
  const trackers = `projects/${FOLDERS.relaunch}/connectors/backlog`;
  const { projects, issue_types } = (await emma("GET", `${trackers}/options?project=WEB`)).body;
  expect([projects[0].label, issue_types[0].label]).toEqual(["Website relaunch", "Task"]);
  const { issues } = (await emma("GET", `${trackers}/issues?q=`)).body;
  expect(issues.map(({ value }: { value: string }) => value)).toEqual(["WEB-1", "WEB-8", "WEB-14", "OPS-1"]);
});

test("items drafted anew can be linked to the issues of their forerunners", async () => {
  const approved = (await misaki("GET", `minutes/${REGULAR}/review`)).body.minutes;
  const { version, revision, body_markdown, items } = approved;
  await misaki("POST", `minutes/${REGULAR}/draft`, { version, revision, body_markdown, items });
  await service.control("run", { id: REGULAR, seconds: 0 });
  await misaki("POST", `sessions/${REGULAR}/end`, { preset: "standard", expected_version: 3 });
  await expect
    .poll(async () => (await misaki("POST", `minutes/${REGULAR}/approve`, { version: 4 })).status)
    .toBe(200);

  const bound = async () => (await misaki("GET", `${base}?version=4&binding_id=${BACKLOG}`)).body;
  const { items: drafted, previous_results } = await bound();
  expect(previous_results.map((result: { external_id: string }) => result.external_id)).toEqual([
    "KMR-41",
    "KMR-42",
  ]);
  const [item] = drafted;
  expect(item).toMatchObject({ needs_reconciliation: true });
  expect(item.result).toBeUndefined();

  const undecided = { version: 4, operations: [operation(item.id)] };
  expect((await misaki("POST", `${base}/preview`, undecided)).body.blocked[0].missing_fields).toEqual([
    "reconciliation",
  ]);
  const linked = operation(item.id, {
    reconciliation: "existing",
    existing_outbox_id: previous_results[0].id,
  });
  const request = { version: 4, operations: [linked] };
  const { fingerprint, link_count } = (await misaki("POST", `${base}/preview`, request)).body;
  expect(link_count).toBe(1);
  await misaki("POST", `${base}/execute`, { ...request, fingerprint, request_key: "link" });
  expect((await bound()).items[0].result).toMatchObject({ state: "sent", external_id: "KMR-41" });
});

test("the CSV file has the columns of the tracker's import", async () => {
  const { id } = await itemCalled("説明文の案を作る");
  const fields = {
    work_type: "タスク",
    priority: "中",
    categories: ["画面", "文言"],
    due_date: "2026-09-18",
  };
  const csv = await misaki("POST", `${base}/csv`, {
    version: 2,
    provider: "backlog",
    rows: [{ item_id: id, fields }],
  });
  expect(csv.headers.get("content-type")).toBe("text/csv; charset=utf-8");
  expect(csv.headers.get("content-disposition")).toBe('attachment; filename="backlog-v2.csv"');
  expect(csv.body).toBe(
    "Subject,Description,Issue Type,Assignee,Start Date,Due Date,Estimated Hours,Actual Hours,Categories,Version,Milestones,Priority,Parent issue\r\n" +
      '説明文の案を作る,"議事録の記載\n担当者: 話者 4\n期限: 金曜まで",タスク,,,2026-09-18,,,"画面, 文言",,,中,\r\n',
  );
  const exported = async () => (await itemCalled("説明文の案を作る")).csv_exported;
  // Whether the file was saved only its member's computer knows.
  expect(await exported()).toEqual([]);
  await misaki("PUT", `${base}/csv`, { version: 2, provider: "backlog", item_ids: [id] });
  expect(await exported()).toEqual(["backlog"]);
  const rows = [{ item_id: (await itemCalled("操作説明の動画を用意する")).id }];
  expect((await misaki("POST", `${base}/csv`, { version: 2, provider: "jira", rows })).status).toBe(422);
});
