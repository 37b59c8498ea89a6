import type { ShareSettings } from "@rurove/api-client/resources/shares";
import { act, fireEvent, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { commonMessagesJa } from "../messages/ja/common";
import { underWay } from "../saving/under-way";
import { registerApiClient } from "../service/registry";
import { renderKit } from "../ui/testing/render-kit";
import { MeetingShareButton } from "./share-button";
import { pretendService } from "./testing/pretend-service";
import { notShared, shareRecord } from "./testing/share-record";

const { sharing: t } = commonMessagesJa;
const { audience } = t;

async function openDialog(record = shareRecord()) {
  const service = pretendService();
  registerApiClient(service.client);
  const { user } = renderKit(<MeetingShareButton sessionId="m" title="Weekly" />);
  const answer = (next = record) => act(() => service.last().answer(next));
  await answer();
  await user.click(screen.getByRole("button"));
  await answer();
  const press = (name: string) => user.click(screen.getAllByRole("button", { name }).at(-1) as HTMLElement);
  const changeTo = async (name: string) => {
    await user.click(screen.getByRole("combobox", { name: new RegExp(`^${t.who}`) }));
    await user.click(screen.getByRole("option", { name: new RegExp(`^${name}`) }));
  };
  const changes = () => service.asked.filter(({ method }) => method !== "get");
  return { ...service, user, answer, press, changeTo, changes };
}
const viewers = () => screen.getByRole("combobox", { name: new RegExp(`^${t.who}`) }).textContent;

test("others count as shut out only when the service has answered", async () => {
  const { changeTo, press, answer, changes } = await openDialog();
  await changeTo(audience.folder);
  await press(t.cancel);
  expect(changes()).toEqual([]);
  await changeTo(audience.folder);
  await press(t.confirmAudience.action);
  expect(viewers()).toBe(audience.folder + t.untilSaved);
  await answer(shareRecord({ version: 2, settings: { audience: "folder" } }));
  expect(viewers()).toBe(audience.folder + t.audienceShort.folder);
  screen.getByText(t.savedShort);
});

test("chosen members hold only with the first of them, and until then the question names what holds", async () => {
  const { changeTo, press, changes } = await openDialog();
  await changeTo(audience.named);
  await press(t.confirmAudience.action);
  screen.getByText(t.stagedNamed.replace("{current}", audience.tenant));
  await changeTo(audience.public);
  expect(screen.getByText(t.confirmAudience.from).nextElementSibling?.textContent).toBe(audience.tenant);
  await press(t.cancel);
  await changeTo(audience.tenant);
  expect(viewers()).toContain(audience.tenant);
  expect(changes()).toEqual([]);
});

test.each([
  ["member", { audience: "named", recipient_user_ids: ["a"] }, () => screen.getByTitle(/を外す$/)],
  ["content", {}, () => screen.getByRole("checkbox", { name: t.transcript })],
] satisfies [string, Partial<ShareSettings>, () => HTMLElement][])(
  "without its last %s a running share would have no use: it is asked whether to stop",
  async (_, settings, control) => {
    const { user, changes } = await openDialog(shareRecord({ settings }));
    await user.click(control());
    screen.getByText(t.stopWarning);
    expect(changes()).toEqual([]);
  },
);

test("guests get a code with the link, and another one after a stop", async () => {
  const { changeTo, press, answer, changes } = await openDialog(shareRecord(notShared));
  await changeTo(audience.guest);
  const code = screen.getByText(/^\d{6}$/).textContent;
  await press(t.createLink);
  expect(changes().at(-1)?.body).toMatchObject({ passcode: code, settings: { audience: "guest" } });
  await answer(shareRecord({ version: 2, settings: { audience: "guest" } }));
  screen.getByText(code);
  await press(t.revoke);
  await press(t.revoke);
  expect(screen.queryByRole("textbox", { name: t.link })).toBeNull();
  expect(screen.queryByText(t.stopped)).toBeNull();
  await answer(shareRecord({ ...notShared, version: 3, settings: { audience: "guest" } }));
  screen.getByText(t.stopped);
  expect(screen.getByText(/^\d{6}$/).textContent).not.toBe(code);
  expect(document.activeElement).toBe(screen.getByRole("button", { name: t.createLink }));
});

test.each([
  ["has arrived: they are asked for", true],
  ["was refused: they keep theirs", false],
])("guests need another code when the change that is taken back %s", async (_, hasArrived) => {
  const guests = shareRecord({ settings: { audience: "guest" } });
  const { changeTo, press, answer, last, changes } = await openDialog(guests);
  await changeTo(audience.tenant);
  await press(t.confirmAudience.action);
  await changeTo(audience.guest);
  if (hasArrived) await answer(shareRecord({ version: 2 }));
  else {
    await act(() => last().fail(403));
    await answer(guests);
  }
  expect(changes()).toHaveLength(1);
  expect(screen.queryByText(t.confirmAudience.title) !== null).toBe(hasArrived);
  expect(viewers()).toContain(hasArrived ? audience.tenant : audience.guest);
  if (!hasArrived) return;
  await press(t.confirmAudience.action);
  expect(changes().at(-1)?.body.passcode).toMatch(/^\d{6}$/);
});

test("whoever shares the sound of a meeting with cuts reads that they can be heard", async () => {
  const { user, asked } = await openDialog(shareRecord(notShared));
  const { cutNote } = commonMessagesJa.review.downloadMenu;
  await user.click(screen.getByRole("checkbox", { name: t.audio }));
  expect(screen.queryByText(cutNote)).toBeNull();
  const review = { transcript_state: { cut_ranges_ms: [[1000, 2000]] } };
  await act(() => asked.at(-1)?.answer(review as never, ""));
  screen.getByText(cutNote);
});

test("whoever has closed the dialog learns that the link still works, until he is back there", async () => {
  const { press, last } = await openDialog();
  const told = () =>
    underWay()
      .getState()
      .failed.map(({ errand }) => errand.texts().failed);
  await press(t.revoke);
  await press(t.revoke);
  await press(t.done);
  await act(() => last().fail(403));
  expect(told()).toEqual([t.leftNotStopped.replace("{title}", "Weekly")]);
  await press(t.active);
  expect(told()).toEqual([]);
});

test("a double click begins sharing, and doesn't end it", async () => {
  const { press, answer } = await openDialog(shareRecord(notShared));
  await press(t.createLink);
  await answer(shareRecord({ version: 2 }));
  fireEvent.click(screen.getByRole("button", { name: t.revoke }), { detail: 2 });
  expect(screen.queryByText(t.stopWarning)).toBeNull();
});

test("guests get another code also after a stop whose answer is lost", async () => {
  const { press, answer, last } = await openDialog(shareRecord({ settings: { audience: "guest" } }));
  await press(t.revoke);
  await press(t.revoke);
  await act(() => last().fail());
  await act(() => last().fail());
  await answer(shareRecord({ ...notShared, version: 2, settings: { audience: "guest" } }));
  screen.getByText(/^\d{6}$/);
});

test("whoever looks at a share reads that somebody else has stopped it", async () => {
  const { press, answer } = await openDialog(shareRecord({ settings: { audience: "guest" } }));
  window.dispatchEvent(new Event("focus"));
  await answer(shareRecord({ ...notShared, version: 2, settings: { audience: "guest" } }));
  screen.getByText(t.wasStopped);
  await press(t.createLink);
  expect(screen.queryByText(t.wasStopped)).toBeNull();
});

test("a date that was chosen in another window is shown as one", async () => {
  const { answer } = await openDialog();
  window.dispatchEvent(new Event("focus"));
  await answer(shareRecord({ version: 2, settings: { expiry_days: 10 } }));
  screen.getByDisplayValue(t.customDate);
});

test("who loses the meeting loses the dialog", async () => {
  const { last } = await openDialog();
  window.dispatchEvent(new Event("focus"));
  await act(() => last().fail(404));
  expect(screen.queryByRole("dialog")).toBeNull();
  expect(screen.queryByRole("button")).toBeNull();
});
