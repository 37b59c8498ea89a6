import { act, cleanup, fireEvent, screen, within } from "@testing-library/react";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { exampleMeeting, exampleRecording } from "../meeting-actions/testing/example-meetings";
import { createTranslator } from "../messages/create-translator";
import { commonMessagesJa } from "../messages/ja/common";
import { READ_AGAIN_MS } from "./list/use-meeting-list";
import { openMeetingsHome } from "./testing/open-meetings-home";

const text = commonMessagesJa.sessions;
const REFUSED = createTranslator("ja", "common.sessions")("actionFailed", { code: "forbidden" });
const menuOf = (title: string) =>
  screen.findByRole("button", { name: text.menuLabel.replace("{title}", title) });
const boxOf = (title: string) =>
  screen.findByRole<HTMLInputElement>("checkbox", { name: text.selectMeeting.replace("{title}", title) });
const titles = () =>
  within(screen.getByRole("table"))
    .getAllByRole("link")
    .map((link) => link.textContent);
const nextReading = () => act(() => vi.advanceTimersByTimeAsync(READ_AGAIN_MS));
const inDialog = async (name: string) =>
  within(await screen.findByRole("dialog")).getByRole("button", { name });

beforeEach(() => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  localStorage.clear();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const recording = exampleRecording("1");
const [second, third] = [exampleMeeting("2"), exampleMeeting("3")];

it("leaves meetings in their places while some are chosen, and lets new ones in afterwards", async () => {
  localStorage.setItem("drovemark:sessions:page-size:v1", "10");
  const meetings = [recording, ...Array.from({ length: 9 }, (_, index) => exampleMeeting(`${index + 2}`))];
  const { service, user } = openMeetingsHome(meetings);
  const last = await boxOf("Meeting 10");
  await user.click(last);

  service.meetings = [exampleMeeting("new"), ...meetings];
  await nextReading();
  expect([last.checked, last.isConnected, titles()[0]]).toEqual([true, true, "Meeting 1"]);
  await user.click(last);
  expect(titles()[0]).toBe("Meeting new");
});

it("moves no meeting from under the pointer", async () => {
  const { service, user } = openMeetingsHome([second]);
  const row = await menuOf("Meeting 2");
  await user.hover(row);
  service.meetings = [third, second];
  act(() => void window.dispatchEvent(new Event("focus")));
  await screen.findByRole("button", { name: `${text.allMeetings}2` });
  expect(titles()).toEqual(["Meeting 2"]);
  await user.hover(screen.getByRole("button", { name: text.startLive }));
  expect(titles()).toEqual(["Meeting 3", "Meeting 2"]);
});

it("keeps what is being typed when the meeting leaves the list", async () => {
  const { service, user } = openMeetingsHome([recording, second]);
  await user.click(await menuOf("Meeting 2"));
  await user.click(screen.getByRole("menuitem", { name: text.rename }));
  const field = screen.getByLabelText<HTMLInputElement>(text.meetingTitle);
  await user.clear(field);
  await user.type(field, " Renamed ");

  service.meetings = [recording];
  await nextReading();
  expect(titles()).toEqual(["Meeting 1"]);
  expect([field.isConnected, field.value]).toEqual([true, " Renamed "]);
});

it("tells how many of a selection were deleted, and leaves the others chosen", async () => {
  const { service, user } = openMeetingsHome([second, third, exampleMeeting("4")]);
  service.refusals.set("DELETE 3", "unsent");
  await user.click(await screen.findByRole("checkbox", { name: text.selectAllEligible }));
  await user.click(screen.getByRole("button", { name: text.deleteSelected.replace("{count}", "3") }));
  await user.click(await inDialog(text.delete));

  await screen.findByText(text.deletedCount.replace("{attempted}", "3").replace("{succeeded}", "2"));
  expect(screen.getByRole("alert").textContent).toContain("network_error");
  expect(titles()).toEqual(["Meeting 3"]);
  expect((await boxOf("Meeting 3")).checked).toBe(true);
});

it("opens the menu to show why a favourite was refused, and sends one request for two presses", async () => {
  const { service } = openMeetingsHome([second]);
  service.refusals.set("PATCH 2", "forbidden");
  const star = await screen.findByRole("button", { name: text.favorite });
  act(() => {
    star.focus();
    star.click();
    star.click();
  });
  expect((await screen.findByRole("alert")).textContent).toContain(REFUSED);
  expect((await menuOf("Meeting 2")).ariaExpanded).toBe("true");
  expect(service.changes).toEqual(["PATCH 2"]);
});

it("leaves whoever has gone on alone when a favourite is refused late", async () => {
  const { service, user } = openMeetingsHome([second, third]);
  service.refusals.set("PATCH 2", "forbidden");
  const menu = await menuOf("Meeting 3");
  const [star] = screen.getAllByRole("button", { name: text.favorite });
  act(() => {
    star?.click();
    menu.click();
  });
  // It can be used once it has found its place.
  await vi.waitUntil(() => getComputedStyle(screen.getByRole("menu")).pointerEvents !== "none");
  await user.click(screen.getByRole("menuitem", { name: text.rename }));
  const field = screen.getByLabelText(text.meetingTitle);
  expect((await screen.findByRole("alert")).textContent).toContain(REFUSED);
  expect(document.activeElement).toBe(field);
  expect(screen.queryByRole("menu")).toBeNull();
});

it("gives the focus back to the field when a name is refused", async () => {
  const { service, user } = openMeetingsHome([second]);
  service.refusals.set("PATCH 2", "forbidden");
  await user.click(await menuOf("Meeting 2"));
  await user.click(screen.getByRole("menuitem", { name: text.rename }));
  await user.keyboard("New{Enter}");
  await screen.findByRole("alert");
  expect(document.activeElement).toBe(screen.getByLabelText(text.meetingTitle));
});

it("takes meetings that are gone for deleted, also when nobody has said so", async () => {
  const { service, user } = openMeetingsHome([second, third]);
  service.refusals.set("DELETE 2", "not_found");
  service.refusals.set("DELETE 3", "unanswered");
  await user.click(await screen.findByRole("checkbox", { name: text.selectAllEligible }));
  await user.click(screen.getByRole("button", { name: text.deleteSelected.replace("{count}", "2") }));
  service.meetings = [];
  await user.click(await inDialog(text.delete));
  await screen.findByText(text.deletedCount.replace("{attempted}", "2").replace("{succeeded}", "2"));
  expect(screen.queryByRole("alert")).toBeNull();
});

it("looks for changes when the member comes back to the window", async () => {
  const answers: Record<string, unknown> = {};
  const { service } = openMeetingsHome([second, third], answers);
  await menuOf("Meeting 2");
  service.meetings = [third];
  answers["items/saved/summary"] = { overdue: 4, due_today: 0 };
  act(() => void window.dispatchEvent(new Event("focus")));
  await vi.waitFor(() => expect(titles()).toEqual(["Meeting 3"]));
  await screen.findByRole("link", { name: /4$/ });
});

it("says that the list may be out of date until it could be loaded again", async () => {
  const { service, user } = openMeetingsHome([recording]);
  await menuOf("Meeting 1");
  service.isAway = true;
  await nextReading();
  const reload = screen.getByRole("button", { name: text.importReload });
  await user.click(reload);
  expect(reload.isConnected).toBe(true);
  service.isAway = false;
  await user.click(reload);
  expect(screen.queryByText(text.refreshFailed)).toBeNull();
  expect(document.activeElement).not.toBe(document.body);
});

it.each([
  ["a star", async () => (await screen.findAllByRole("button", { name: text.unfavorite }))[1]],
  ["an open menu", () => menuOf("Meeting 3")],
])("keeps the focus in the list when a meeting goes under %s", async (_, find) => {
  const favorites = [recording, second, third].map((row) => ({ ...row, is_favorite: true }));
  const { service, user } = openMeetingsHome(favorites);
  const control = await find();
  if (control) await user.click(control);
  service.meetings = favorites.slice(0, 1);
  await nextReading();
  await vi.waitFor(() => expect(titles()).toEqual(["Meeting 1"]));
  expect(screen.getByRole("table").contains(document.activeElement)).toBe(true);
});

it("leaves another meeting's menu open when a favourite is answered late", async () => {
  openMeetingsHome([second, third]);
  const menu = await menuOf("Meeting 3");
  const [star] = screen.getAllByRole("button", { name: text.favorite });
  act(() => {
    star?.click();
    menu.click();
  });
  await screen.findByText(text.favorited);
  expect(menu.ariaExpanded).toBe("true");
});

it("keeps the order of the table while nothing passes the filters", async () => {
  const { user } = openMeetingsHome([second, third]);
  const head = await screen.findByRole("button", { name: text.columnSession });
  await user.dblClick(head);
  await user.click(screen.getByRole("button", { name: text.filtersLabel }));
  const search = screen.getByRole("searchbox");
  await user.type(search, "nowhere");
  await screen.findByText(text.noResults);
  await user.clear(search);
  expect(titles()).toEqual(["Meeting 3", "Meeting 2"]);
});

it("makes each column's head one stop of the Tab key, with the rest on the arrow keys", async () => {
  const { user } = openMeetingsHome([second]);
  (await screen.findByRole("button", { name: text.columnSession })).focus();
  const focused = () => document.activeElement?.ariaLabel ?? document.activeElement?.textContent;
  await user.tab();
  expect(focused()).toBe(text.columnProject);
  await user.keyboard("{ArrowDown}");
  expect(focused()).toBe(text.resizeColumn.replace("{column}", text.columnProject));
  await user.keyboard("{ArrowUp}{ArrowUp}{ArrowRight}");
  const heads = screen.getAllByRole("columnheader").map(({ ariaLabel }) => ariaLabel);
  expect(heads.slice(1, 4)).toEqual([text.columnSession, text.columnCreatedBy, text.columnProject]);
  await user.tab();
  expect(focused()).toBe(text.columnProject);
});

it("comes back from the calendar, which has no use for dates, to the same page of the table", async () => {
  localStorage.setItem("drovemark:sessions:page-size:v1", "10");
  const { user } = openMeetingsHome(Array.from({ length: 11 }, (_, index) => exampleMeeting(`${index + 1}`)));
  await user.click(await screen.findByRole("button", { name: text.filtersLabel }));
  fireEvent.change(screen.getByLabelText(text.filterFrom), { target: { value: "2026-09-01" } });
  await user.click(screen.getByRole("button", { name: text.nextPage }));
  await user.click(screen.getByRole("button", { name: text.calendar.calendar }));
  await user.click(screen.getByRole("button", { name: text.calendar.list }));
  expect(titles()).toEqual(["Meeting 11"]);
});

it("offers for a meeting only what may be done to it", async () => {
  const { user } = openMeetingsHome([
    recording,
    exampleMeeting("2", { can_manage: false, can_delete: true }),
    exampleMeeting("3", { can_manage: false }),
  ]);
  const offers = async (title: string) => {
    await user.click(await menuOf(title));
    const entries = screen.getAllByRole("menuitem").map((entry) => entry.textContent);
    const hint = screen.queryByText(text.activeMeetingHint) !== null;
    await user.keyboard("{Escape}");
    return { entries, hint };
  };
  expect(await offers("Meeting 1")).toEqual({ entries: [text.favorite], hint: true });
  expect(await offers("Meeting 2")).toEqual({ entries: [text.favorite, text.delete], hint: false });
  expect(await offers("Meeting 3")).toEqual({ entries: [text.favorite], hint: false });
});

it("says that a meeting cannot come back yet, and keeps asking possible", async () => {
  const { service, user } = openMeetingsHome([third]);
  service.trash = [{ ...second, deleted_at: "2026-09-14T01:00:00Z", restore_until: "2026-10-14T01:00:00Z" }];
  service.refusals.set("POST 2", "conflict");
  await user.click(await screen.findByRole("button", { name: text.trash }));
  await user.click(await screen.findByRole("button", { name: text.restore }));
  await user.click(await inDialog(text.restore));
  await screen.findByText(text.restoreConflict);

  service.refusals.clear();
  await user.click(await inDialog(text.restore));
  await screen.findByText(text.restoreSuccess);
  await screen.findByText(text.trashEmpty);
});

it("says that the folder has gone into which a meeting was to move", async () => {
  const [north, south] = ["north", "south"].map((id) => ({ id, name: id, kind: "shared" }));
  const answers = { projects: { projects: [north, south] } };
  const { service, user } = openMeetingsHome([second], answers);
  await user.click(await menuOf("Meeting 2"));
  await user.click(await screen.findByRole("menuitem", { name: text.moveToFolder }));
  const destination = await screen.findByRole("combobox", { name: text.destination });
  await within(destination).findByRole("option", { name: "south" });
  await user.selectOptions(destination, "south");
  answers.projects = { projects: [north] };
  service.refusals.set("POST 2", "not_found");
  await user.click(await inDialog(text.move));
  await screen.findByText(text.destinationGone);
  expect(screen.queryByRole("option", { name: "south" })).toBeNull();
});

it("says that another window has restored a meeting, and shows it in the list", async () => {
  const { service, user } = openMeetingsHome([third]);
  service.trash = [{ ...second, deleted_at: "2026-09-14T01:00:00Z", restore_until: "2026-10-14T01:00:00Z" }];
  await user.click(await screen.findByRole("button", { name: text.trash }));
  await user.click(await screen.findByRole("button", { name: text.restore }));
  service.trash = [];
  service.meetings = [second, third];
  service.refusals.set("POST 2", "not_found");
  await user.click(await inDialog(text.restore));
  await screen.findByText(text.restoreGone.replace("{title}", second.title));
  await screen.findByText(text.trashEmpty);
  expect(screen.queryByRole("dialog")).toBeNull();
});

it("offers no way to start without a seat, says why, and notices when one was assigned", async () => {
  const answers = { "members/me/quota": { has_seat: false } };
  openMeetingsHome([], answers);
  const start = await screen.findByRole<HTMLButtonElement>("button", { name: text.startLive });
  await vi.waitFor(() => expect(start.disabled).toBe(true));
  const note = document.getElementById(start.getAttribute("aria-describedby") ?? "");
  expect(note?.textContent).toContain("シート");
  await screen.findByText(text.emptyWithoutSeat);
  answers["members/me/quota"] = { has_seat: true };
  act(() => void window.dispatchEvent(new Event("focus")));
  await vi.waitFor(() => expect(start.disabled).toBe(false));
});

it("asks for the start options again when they could not be read", async () => {
  const options = { import_audio: true, capabilities: { import_transcript: true } };
  const answers: Record<string, unknown> = { "sessions/new-context": new Error("offline") };
  const { user } = openMeetingsHome([second], answers);
  const reload = await screen.findByRole("button", { name: text.importReload });
  answers["sessions/new-context"] = options;
  await user.click(reload);
  await vi.waitFor(() => expect(reload.isConnected).toBe(false));
  await user.click(screen.getByRole("button", { name: text.importMenu }));
  expect(screen.getAllByRole("menuitem").length).toBe(2);
});

it("keeps the place of the bot's button until it is known whether there is one", async () => {
  const answers = { "sessions/bots/policy": new Promise(() => {}) };
  openMeetingsHome([second], answers);
  const bot = { name: commonMessagesJa.meetingBot.entry };
  expect((await screen.findByRole<HTMLButtonElement>("button", bot)).disabled).toBe(true);
  cleanup();

  openMeetingsHome([second], { "sessions/bots/policy": { enabled: false } });
  await vi.waitFor(() => expect(screen.queryByRole("button", bot)).toBeNull());
  cleanup();
  openMeetingsHome([second], answers);
  await menuOf("Meeting 2");
  expect(screen.queryByRole("button", bot)).toBeNull();
});

it("offers the same ways to start in both views, without asking again", async () => {
  const answers: Record<string, unknown> = {};
  const { user } = openMeetingsHome([second], answers);
  const importButton = () => screen.findByRole<HTMLButtonElement>("button", { name: text.importMenu });
  await vi.waitFor(async () => expect((await importButton()).disabled).toBe(false));
  answers["sessions/new-context"] = new Error("offline");
  await user.click(screen.getByRole("button", { name: text.calendar.calendar }));
  expect((await importButton()).disabled).toBe(false);
});
