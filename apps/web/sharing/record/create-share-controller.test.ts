import type { ShareSettings } from "@rurove/api-client/resources/shares";
import { afterEach, expect, test, vi } from "vitest";
import { underWay } from "../../saving/under-way";
import { pretendService } from "../testing/pretend-service";
import { notShared, shareRecord } from "../testing/share-record";
import { createShareController } from "./create-share-controller";

let close = () => {};
afterEach(() => {
  close();
  vi.useRealTimers();
});

async function openShare(record = shareRecord()) {
  const service = pretendService();
  const controller = createShareController(service.client, "m", "meeting", () => "Weekly");
  close = controller.open();
  await service.last().answer(record);
  const shown = () => {
    const { status, settings, knownPasscode } = controller.state.getState();
    return { status, audience: settings?.audience ?? null, knownPasscode };
  };
  const change = (part: Partial<ShareSettings>, passcode?: string) =>
    controller.commit({ ...record.settings, ...part }, passcode);
  return { ...service, controller, shown, change };
}

test("of several quick changes the first and the last are sent, and all callers hear of their fate", async () => {
  const { asked, last, change, shown } = await openShare();
  const fates = Promise.all([
    change({ audience: "folder" }),
    change({ audience: "public" }),
    change({ audience: "guest" }, "123456"),
  ]);
  expect(shown()).toMatchObject({ audience: "guest", status: "saving" });
  await last().answer(shareRecord({ version: 2, settings: { audience: "folder" } }));
  expect(shown()).toMatchObject({ audience: "guest", status: "saving" });
  expect(last().body).toMatchObject({
    expected_version: 2,
    passcode: "123456",
    settings: { audience: "guest" },
  });
  await last().answer(shareRecord({ version: 3, settings: { audience: "guest" } }));
  expect(await fates).toEqual([true, true, true]);
  expect(shown()).toEqual({ audience: "guest", status: "saved", knownPasscode: "123456" });
  expect(asked.filter(({ method }) => method === "put")).toHaveLength(2);
});

test("what waits behind a refused change isn't sent, and what holds is shown", async () => {
  const { asked, last, change, shown } = await openShare();
  const fates = Promise.all([change({ audience: "folder" }), change({ audience: "public" })]);
  await last().fail(409);
  await last().answer(shareRecord({ version: 5, settings: { audience: "named" } }));
  expect(await fates).toEqual([false, false]);
  expect(shown()).toMatchObject({ audience: "named", status: "checked" });
  expect(asked.filter(({ method }) => method === "put")).toHaveLength(1);
});

test("what waits behind a change whose answer is lost is still sent, and shown", async () => {
  const { last, change, shown } = await openShare();
  void change({ audience: "folder" });
  void change({ audience: "public" });
  await last().fail();
  await last().answer(shareRecord({ version: 2, settings: { audience: "folder" } }));
  expect(last().body).toMatchObject({ expected_version: 2, settings: { audience: "public" } });
  expect(shown()).toMatchObject({ audience: "public", status: "saving" });
});

test("who has ended the meeting, and its link with it, isn't told that the link stays as it was", async () => {
  const { last, change } = await openShare();
  void change({ audience: "folder" });
  close();
  await last().fail(422);
  await last().answer(shareRecord({ ...notShared, version: 2 }));
  expect(underWay().getState().failed).toEqual([]);
});

test("who leaves the page has his last choice sent, and reads of none that was lost on its way back", async () => {
  const { last, change } = await openShare();
  void change({ audience: "folder" });
  void change({ audience: "public" });
  close();
  await last().fail();
  await last().answer(shareRecord({ version: 2, settings: { audience: "folder" } }));
  expect(last().body).toMatchObject({ expected_version: 2, settings: { audience: "public" } });
  expect(underWay().getState().failed).toEqual([]);
  await last().fail(403);
  await last().answer(shareRecord({ version: 2, settings: { audience: "folder" } }));
  expect(underWay().getState().failed).toHaveLength(1);
});

const folder = shareRecord({ version: 2, settings: { audience: "folder" } });
test.each([
  ["the service has it", undefined, folder, { audience: "folder", status: "saved" }],
  ["the service doesn't have it", undefined, shareRecord(), { audience: "tenant", status: "checked" }],
  ["nobody can tell", undefined, undefined, { audience: "folder", status: "unsure" }],
  ["it was refused, and nobody can be asked", 422, undefined, { audience: "tenant", status: "refused" }],
  ["the meeting can't be seen any more", undefined, 404, { audience: null, status: "unread" }],
])("a change without a good answer: %s", async (_, refusal, then, expected) => {
  const { last, change, shown } = await openShare();
  void change({ audience: "folder" });
  await last().fail(refusal);
  if (typeof then === "object") await last().answer(then);
  else await last().fail(then);
  expect(shown()).toMatchObject(expected);
});

test.each([
  ["is no failure once the service has it", folder, 0],
  ["is told where it wasn't taken", shareRecord({ version: 5 }), 1],
])("a change that lost its page and its answer %s", async (_, record, count) => {
  const { last, change } = await openShare();
  void change({ audience: "folder" });
  close();
  await last().fail();
  await last().answer(record);
  expect(
    underWay()
      .getState()
      .failed.map(({ errand }) => errand.texts().failed),
  ).toHaveLength(count);
});

test("as soon as the service can be read, it is told what has become of a change", async () => {
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  const { last, change, shown } = await openShare();
  void change({ audience: "folder" });
  await last().fail();
  await last().fail();
  vi.advanceTimersByTime(30_000);
  await last().answer(shareRecord({ version: 2, settings: { audience: "folder" } }));
  expect(shown()).toMatchObject({ audience: "folder", status: "saved" });
});

test("a passcode that may not have arrived is sent again with the next change", async () => {
  const { last, change, shown } = await openShare();
  void change({ audience: "guest" }, "123456");
  await last().fail();
  await last().fail();
  void change({ audience: "guest", expiry_days: 30 });
  expect(last().body).toMatchObject({ passcode: "123456", settings: { expiry_days: 30 } });
  await last().answer(shareRecord({ version: 2, settings: { audience: "guest" } }));
  expect(shown().knownPasscode).toBe("123456");
});

test("an answer that takes longer than the pause between two questions still counts", async () => {
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  const { asked, last, shown } = await openShare();
  vi.advanceTimersByTime(30_000);
  const slow = last();
  vi.advanceTimersByTime(30_000);
  expect(asked.at(-1)).toBe(slow);
  await slow.answer(shareRecord({ version: 2, settings: { audience: "folder" } }));
  expect(shown().audience).toBe("folder");
});

test("a stop overrides a change that is on its way, and no link can be copied before it is answered", async () => {
  const { last, change, controller, shown } = await openShare();
  const fate = change({ audience: "public" });
  const put = last();
  void controller.stop();
  expect(controller.state.getState().isLinkConfirmed).toBe(false);
  await put.answer(shareRecord({ version: 2, settings: { audience: "public" } }));
  expect(shown().status).toBe("stopping");
  await last().answer(shareRecord({ ...notShared, version: 3, settings: { audience: "public" } }));
  expect(await fate).toBe(false);
  expect(shown().status).toBe("saved");
});

test.each([
  ["has stopped it", { ...notShared, version: 2 }, "saved"],
  ["hasn't", {}, "notStopped"],
])("a stop whose answer is lost, when the service %s", async (_, record, status) => {
  const { last, controller, shown } = await openShare();
  void controller.stop();
  await last().fail();
  await last().fail();
  await last().answer(shareRecord(record));
  expect(shown().status).toBe(status);
});

test("a passcode is still known when its link could not be stopped", async () => {
  const { last, change, controller, shown } = await openShare();
  const guest = shareRecord({ version: 2, settings: { audience: "guest" } });
  void change({ audience: "guest" }, "123456");
  await last().answer(guest);
  void controller.stop();
  await last().fail(503);
  await last().answer(guest);
  expect(shown()).toEqual({ audience: "guest", status: "notStopped", knownPasscode: "123456" });
});

test("a stop that leaves the link working is no success", async () => {
  const { last, controller, shown } = await openShare();
  void controller.stop();
  await last().answer(shareRecord({ version: 2 }));
  expect(shown().status).toBe("notStopped");
});

test("choices for a share that is still to begin outlive a reading and a failed start, but not somebody else's start", async () => {
  const { last, controller, shown } = await openShare(shareRecord(notShared));
  const wish = shareRecord({ settings: { audience: "guest" } }).settings;
  controller.choose(wish, "123456");
  void controller.reload();
  await last().answer(shareRecord(notShared));
  void controller.start();
  expect(last().body).toMatchObject({ mode: "start", passcode: "123456", settings: wish });
  await last().fail(503);
  await last().answer(shareRecord(notShared));
  expect(shown()).toMatchObject({ audience: "guest", status: "checked" });
  void controller.reload();
  await last().answer(shareRecord({ version: 2 }));
  expect(shown()).toMatchObject({ audience: "tenant", status: "idle" });
});

test("a start whose answer is lost doesn't claim to know the passcode, nor does one answered to somebody else", async () => {
  for (const fail of [true, false]) {
    const { last, controller, shown } = await openShare(shareRecord(notShared));
    const begun = shareRecord({ version: 2, settings: { audience: "guest" } });
    controller.choose(begun.settings, "123456");
    void controller.start();
    await (fail ? last().fail() : last().answer(begun, "another"));
    await last().answer(begun);
    expect(shown()).toEqual({ audience: "guest", status: "checked", knownPasscode: null });
    close();
  }
});

test("older answers change nothing, and a passcode is forgotten once somebody else has changed the share", async () => {
  const { last, change, controller, shown } = await openShare();
  const guest = (version: number) => shareRecord({ version, settings: { audience: "guest" } });
  void change({ audience: "guest" }, "123456");
  await last().answer(guest(2));
  void controller.reload();
  await last().answer(shareRecord({ version: 1 }));
  expect(shown()).toMatchObject({ audience: "guest", knownPasscode: "123456" });
  void controller.reload();
  await last().answer(guest(3));
  expect(shown().knownPasscode).toBeNull();
});

test("a reading that fails is no failed change, and is over with the next one", async () => {
  const { last, controller, shown } = await openShare();
  window.dispatchEvent(new Event("focus"));
  await last().fail();
  expect(shown()).toMatchObject({ audience: "tenant", status: "unread" });
  window.dispatchEvent(new Event("focus"));
  await last().answer(shareRecord());
  expect(shown().status).toBe("idle");
  expect(controller.state.getState().canRetryLoading).toBe(false);
});

test.each([
  [503, true],
  [undefined, true],
  [404, false],
])("without a first answer (%s) it can be asked again: %s", async (status, canRetryLoading) => {
  const { client, last } = pretendService();
  const controller = createShareController(client, "m", "live", () => "Weekly");
  close = controller.open();
  await last().fail(status);
  expect(controller.state.getState()).toMatchObject({ record: null, canRetryLoading });
});
