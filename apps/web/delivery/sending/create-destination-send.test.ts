import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import type {
  DestinationSendRequest,
  DestinationView,
  OutboxResult,
} from "@rurove/api-client/resources/minutes-destinations";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { registerApiClient } from "../../service/registry";
import { createDestinationSend, type DestinationSend } from "./create-destination-send";
import type { DestinationChoice } from "./destination-choice";
import { outlookOf } from "./outlook-of";

/** An outside world that takes each request once, and a way there that loses what it is told to lose. */
let world: {
  results: OutboxResult[];
  /** What becomes of the next requests that send or try again */
  way: ("slow" | "lostBefore" | "lostAfter" | ApiClientError)[];
  /** Why nothing can be read */
  refusal: ApiClientError | null;
  bindings: { id: string }[];
  answers: Map<string, string>;
  looks: number;
};

const answerOf = async (path: string, act: () => unknown) => {
  const fate = world.way.shift();
  if (fate === "slow") await new Promise((done) => setTimeout(done, 5000));
  if (fate === "lostBefore") throw new TypeError("Failed to fetch");
  if (fate instanceof ApiClientError) throw fate;
  const answer = act();
  if (fate === "lostAfter") throw new TypeError(`Failed to fetch ${path}`);
  return answer;
};

const client = {
  get: async (path: string) => {
    if (path.endsWith("orgs/connectors")) return { bindings: world.bindings };
    world.looks++;
    if (world.refusal) throw world.refusal;
    return { last_target: null, previous: structuredClone(world.results) } as unknown as DestinationView;
  },
  post: (path: string, request: DestinationSendRequest) =>
    answerOf(path, () => {
      if (path.endsWith("/retry")) {
        const failed = world.results.find(({ id }) => path.includes(id)) as OutboxResult;
        if (!failed.can_retry) throw new ApiClientError(409, "conflict", "");
        Object.assign(failed, { state: "pending", can_retry: false });
        return {};
      }
      const known = world.answers.get(request.request_key);
      if (known) return { outbox_id: known };
      const id = `result-${world.results.length}`;
      world.answers.set(request.request_key, id);
      world.results.unshift(result({ id, target_id: request.target_id }));
      return { outbox_id: id };
    }),
} as unknown as ApiClient;

const result = (own: Partial<OutboxResult>): OutboxResult => ({
  id: "result",
  target_id: "A",
  kind: "minutes",
  state: "pending",
  can_retry: false,
  at: "2026-09-25T04:30:00Z",
  ...own,
});

const to = (target_id: string, fmt = "docx"): DestinationChoice => ({
  target_id,
  target_label: target_id,
  fmt,
});
const settle = (state: OutboxResult["state"], can_retry = false) => {
  for (const own of world.results) Object.assign(own, { state, can_retry });
};

let dialogs: DestinationSend[];
/** Keys of unanswered wishes outlive a dialog, so each test has its own meeting. */
let meeting = 0;
const openDialog = async () => {
  const send = createDestinationSend(client, {
    sessionId: `m${meeting}`,
    meetingTitle: "Weekly",
    version: 2,
    bindingId: "b",
    provider: "slack",
  });
  dialogs.push(send);
  await send.load();
  return send;
};

beforeEach(() => {
  registerApiClient(client);
  vi.useFakeTimers();
  world = { results: [], way: [], refusal: null, bindings: [{ id: "b" }], answers: new Map(), looks: 0 };
  dialogs = [];
  meeting++;
});
afterEach(() => {
  for (const dialog of dialogs) dialog.dispose();
  vi.useRealTimers();
});

test("an answer that gets lost once is asked for again, and nothing is sent twice", async () => {
  const send = await openDialog();
  world.way = ["lostAfter"];
  await send.send(to("A"));
  expect(world.results).toHaveLength(1);
  expect(send.getState()).toMatchObject({ step: "accepted", tracked: ["result-0"], failure: null });
});

test.each([
  ["lostBefore", 1],
  // Who sees that it has arrived and presses again wants it once more.
  ["lostAfter", 2],
] as const)(
  "without any answer (%s) it isn't called failed, and the next dialog sends what one sees missing",
  async (fate, sent) => {
    const send = await openDialog();
    world.way = [fate, fate];
    await send.send(to("A"));
    expect(outlookOf(send.getState(), to("A"))).toEqual({ says: "unconfirmed", canSend: true });
    send.dispose();

    settle("sent");
    const next = await openDialog();
    await next.send(to("A"));
    expect(world.results).toHaveLength(sent);
  },
);

test("whoever leaves before the answer and comes back finds what he has sent", async () => {
  const send = await openDialog();
  world.way = ["slow"];
  void send.send(to("A"));
  send.dispose();
  const opened = openDialog();
  await vi.advanceTimersByTimeAsync(5000);
  const next = await opened;
  expect(outlookOf(next.getState(), to("A"))).toEqual({ says: "processing", canSend: false });

  // Whoever presses again after that wants it once more.
  settle("sent");
  await vi.advanceTimersByTimeAsync(2000);
  await next.send(to("A"));
  expect(world.results).toHaveLength(2);
});

test.each(["sent here", "tried again here"])(
  "what has failed for good is told, and can be sent anew: %s",
  async (how) => {
    if (how === "tried again here") world.results = [result({ id: "old", state: "failed", can_retry: true })];
    const send = await openDialog();
    await (how === "sent here" ? send.send(to("A")) : send.retry("old", []));
    settle("failed");
    await vi.advanceTimersByTimeAsync(2000);
    expect(outlookOf(send.getState(), to("A"))).toEqual({ says: "failed", canSend: true });
    await send.send(to("A"));
    expect(world.results).toHaveLength(2);
  },
);

test("another choice after a lost answer is another wish, and each arrives once", async () => {
  const send = await openDialog();
  world.way = ["lostAfter", "lostAfter"];
  await send.send(to("A"));
  await send.send(to("B"));
  expect(world.results.map(({ target_id }) => target_id)).toEqual(["B", "A"]);
});

test("what was accepted can't be pressed again, something else can once it has arrived", async () => {
  const send = await openDialog();
  await send.send(to("A"));
  expect(outlookOf(send.getState(), to("B")).canSend).toBe(false);
  settle("sent");
  await vi.advanceTimersByTimeAsync(2000);
  await send.send(to("A"));
  expect(world.results).toHaveLength(1);
  expect(outlookOf(send.getState(), to("A")).says).toBe("done");
  expect(outlookOf(send.getState(), to("A", "md"))).toEqual({ says: "ready", canSend: true });
  await send.send(to("A", "md"));
  expect(world.results).toHaveLength(2);
});

test("it looks often at first, then calmly, and after ten minutes no longer", async () => {
  const send = await openDialog();
  await send.send(to("A"));
  await vi.advanceTimersByTimeAsync(10_000);
  expect(send.getState()).toMatchObject({ step: "idle", gaveUp: false });
  const looks = world.looks;
  await vi.advanceTimersByTimeAsync(10_000);
  expect(world.looks - looks).toBe(2);
  await vi.advanceTimersByTimeAsync(10 * 60_000);
  expect(send.getState().gaveUp).toBe(true);
  const last = world.looks;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(world.looks).toBe(last);
});

test("what was on its way when the dialog opened is followed, too", async () => {
  world.results = [result({})];
  const send = await openDialog();
  expect(outlookOf(send.getState(), to("A"))).toEqual({ says: "processing", canSend: false });
  settle("sent");
  await vi.advanceTimersByTimeAsync(2000);
  expect(outlookOf(send.getState(), to("A")).canSend).toBe(true);
});

test("what is followed elsewhere doesn't end a press that waits for its answer", async () => {
  world.results = [result({ target_id: "C" })];
  const send = await openDialog();
  world.way = ["slow"];
  const pressed = send.send(to("A"));
  await vi.advanceTimersByTimeAsync(4000);
  expect(send.getState().step).toBe("posting");
  await vi.advanceTimersByTimeAsync(1000);
  await pressed;
  expect(send.getState().step).toBe("accepted");
});

test("a press that is refused because something is on its way there hasn't failed", async () => {
  const send = await openDialog();
  world.results = [result({})];
  world.way = [new ApiClientError(409, "conflict", "")];
  await send.send(to("A"));
  expect(outlookOf(send.getState(), to("A")).says).toBe("processing");
});

test("a press that is refused although nothing is there was for minutes that others have changed", async () => {
  const send = await openDialog();
  world.way = [new ApiClientError(409, "conflict", "")];
  await send.send(to("A"));
  for (const place of ["A", "B"])
    expect(outlookOf(send.getState(), to(place))).toEqual({ says: "outdated", canSend: false });
});

test("a second try whose answer gets lost is followed as if it had been answered", async () => {
  world.results = [result({ id: "old", state: "failed", can_retry: true })];
  const send = await openDialog();
  expect(outlookOf(send.getState(), to("A"))).toEqual({ says: "lastFailed", canSend: false });
  expect(outlookOf(send.getState(), to("B")).canSend).toBe(true);
  world.way = ["lostAfter"];
  await send.retry("old", ["old"]);
  expect(send.getState()).toMatchObject({ step: "accepted", tracked: ["old"] });
  settle("sent");
  await vi.advanceTimersByTimeAsync(2000);
  expect(outlookOf(send.getState(), to("A")).says).toBe("done");
});

const gone = new ApiClientError(404, "not_found", "");
const expired = (status: number) => new ApiClientError(status, "", "", { kind: "reconnect_required" });
test.each([
  ["an account that has expired", expired(409), [{ id: "b" }], "reconnect"],
  ["an account that was refused", expired(403), [{ id: "b" }], "reconnect"],
  ["an account that was disconnected", gone, [], "reconnect"],
  ["a meeting that has gone", gone, [{ id: "b" }], "loadFailed"],
])("%s is told for what it is", async (_, refusal, bindings, trouble) => {
  Object.assign(world, { refusal, bindings });
  expect((await openDialog()).getState().trouble).toBe(trouble);
});
