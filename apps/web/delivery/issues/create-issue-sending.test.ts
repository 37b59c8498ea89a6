import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import type {
  BlockedOperation,
  BoundExternalActionsView,
  ExternalActionItem,
  executeExternalActions,
  TrackerOperation,
} from "@rurove/api-client/resources/external-actions";
import { beforeEach, expect, test } from "vitest";
import { registerApiClient } from "../../service/registry";
import { stillMissing } from "./model/missing-marks";
import { openIssueSending } from "./open-issue-sending";

type Request = Parameters<typeof executeExternalActions>[2];

/** The service and the tracker behind it: a key is carried out once. */
let service: {
  issues: TrackerOperation[];
  keys: Set<string>;
  blocked: BlockedOperation[];
  /** What happens to the next requests for issues */
  faults: ("lostBefore" | "lostAfter" | 409 | 503)[];
};
let client: ApiClient;

const execute = ({ operations, request_key }: Request) => {
  const fault = service.faults.shift();
  if (fault === "lostBefore") throw new TypeError("offline");
  if (typeof fault === "number") throw new ApiClientError(fault, "refused", "");
  if (!service.keys.has(request_key)) service.issues.push(...operations);
  service.keys.add(request_key);
  if (fault === "lostAfter") throw new TypeError("offline");
  return { summary: { created: operations.length, blocked: 0, skipped: 0 } };
};

beforeEach(() => {
  service = { issues: [], keys: new Set(), blocked: [], faults: [] };
  client = {
    post: async (_path: string, request: Request) => execute(request),
    async ask(_path: string, request: Request) {
      const isFree = ({ item_id }: TrackerOperation) =>
        service.blocked.every((blocked) => blocked.item_id !== item_id);
      const operations = request.operations.filter(isFree);
      return { blocked: service.blocked, operations, fingerprint: "f", link_count: 0 };
    },
  } as unknown as ApiClient;
  registerApiClient(client);
});

const item = (id: string, rest: Partial<ExternalActionItem> = {}) =>
  ({ id, type: "task", title: id, no_source: false, ...rest }) as ExternalActionItem;

const viewOf = (...items: ExternalActionItem[]) =>
  ({
    items,
    account: { binding_id: "b", provider: "backlog", connection: "connected" },
    can_execute: true,
    connectors_enabled: true,
    defaults: {
      project: { project_id: "WEB", project_label: "Web" },
      by_type: { task: { issue_type_id: "bug", priority_id: "high" } },
    },
    results: [],
    previous_results: [],
  }) as unknown as BoundExternalActionsView;

const OPTIONS = {
  issue_types: [{ value: "task", label: "Task" }],
  priorities: [{ value: "normal", label: "Normal" }],
};

const open = () =>
  openIssueSending({ client, sessionId: "m", version: 1, bindingId: "b", isFirstPicked: () => true });
const openWith = (...items: ExternalActionItem[]) => {
  const sending = open();
  sending.follow(viewOf(...items));
  return sending;
};
const sent = () => service.issues.map(({ item_id }) => item_id);

test.each(["lostBefore", "lostAfter", 503] as const)(
  "a request that stays without an answer (%s) is asked about again, also after the dialog was closed",
  async (fault) => {
    service.faults = [fault, fault];
    await openWith(item("a")).send();
    if (fault === 503) await open().send();
    expect(open().getState().unconfirmed).not.toBeNull();

    const again = open();
    await again.send();
    expect(sent()).toEqual(["a"]);
    expect(again.getState()).toMatchObject({ unconfirmed: null, accepted: { summary: { created: 1 } } });
    // Nobody can send it once more while the service is asked how it stands.
    expect(again.pending()).toEqual([]);
  },
);

test("what the service shows as accepted is no longer asked about", async () => {
  service.faults = ["lostAfter", "lostAfter"];
  await openWith(item("a"), item("b")).send();
  const reopened = open();
  reopened.follow(viewOf(item("a", { result: { id: "1", state: "pending" } }), item("b")));
  expect(reopened.getState().unconfirmed).toBeNull();
  expect(reopened.pending().map((operation) => operation.item.id)).toEqual(["b"]);
});

test("a refused request is given up, and the reason stays until something is done about it", async () => {
  const sending = openWith(item("a"));
  service.faults = [409];
  await sending.send();
  sending.follow(viewOf(item("a")));
  expect(sending.getState()).toMatchObject({ unconfirmed: null, failure: { text: "executeRejected" } });
  await sending.send();
  expect([sent(), sending.getState().failure]).toEqual([["a"], null]);
});

test("complete items go out while the others are opened, each with what it lacks", async () => {
  const sending = openWith(item("a"), item("b", { needs_reconciliation: true }), item("c"));
  const error = { kind: "invalid_data", code: "missing", message: "" } as const;
  service.blocked = [{ item_id: "c", error, missing_fields: ["priority_id"] }];
  await sending.send();
  const { drafts, missing } = sending.getState();
  expect([drafts.a?.isOpen, drafts.b?.isOpen, drafts.c?.isOpen]).toEqual([false, true, true]);
  expect([missing.b?.keys, missing.c?.keys]).toEqual([["reconciliation"], ["priority_id"]]);
});

test("every item goes to the chosen project, also one that the minutes got later", async () => {
  const sending = openWith(item("a"));
  sending.chooseProject({ value: "APP", label: "App" });
  sending.offer("WEB", { ...OPTIONS, issue_types: [{ value: "wrong", label: "" }] });
  sending.offer("APP", OPTIONS);
  sending.follow(viewOf(item("a"), item("late")));
  const inApp = { project_id: "APP", project_label: "App", issue_type_id: "task", priority_id: "normal" };
  expect(sending.pending().map(({ draft }) => draft.config)).toEqual([inApp, inApp]);

  sending.chooseProject({ value: "WEB", label: "Web" });
  expect(sending.pending()[0]?.draft.config).toMatchObject({ project_id: "WEB", issue_type_id: "bug" });
});

test("an item that a colleague has sent to the project may be sent to every other one", () => {
  const elsewhere = [{ provider: "backlog", external_id: null, state: "unknown", project: "WEB" } as const];
  const sending = openWith(item("a", { elsewhere }), item("b"));
  const pendingIn = (value: string) => {
    sending.chooseProject({ value, label: value });
    return sending.pending().map((operation) => operation.item.id);
  };
  expect(["WEB", "APP", "WEB"].map(pendingIn)).toEqual([["b"], ["a", "b"], ["b"]]);
});

test("a field is asked for until it has another value", async () => {
  const sending = openWith(item("a", { needs_reconciliation: true }));
  await sending.send();
  const asked = () => {
    const { missing, drafts } = sending.getState();
    return drafts.a && stillMissing(missing.a, drafts.a);
  };
  sending.change("a", { dueDate: "2027-03-01" });
  expect(asked()).toEqual(["reconciliation"]);
  sending.change("a", { reconciliation: "new" });
  expect(asked()).toEqual([]);
});
