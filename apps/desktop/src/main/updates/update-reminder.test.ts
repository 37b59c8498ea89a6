import type { DesktopProtection } from "@rurove/desktop-contract/lifecycle";
import type { UpdateReminderState } from "@rurove/desktop-contract/update-reminder";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakePage } from "../../testing/fake-page";
import { LOCAL_MAIN_DOCUMENT } from "../../wire/local-documents";
import { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { createProtection } from "../protection";
import { createUpdateReminder, UPDATE_REMINDER_QUIET_MS } from "./update-reminder";

const HIDDEN = { popup: false, entry: false };
const ENTRY = { popup: false, entry: true };
const POPUP = { popup: true, entry: true };

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const create = (download = false) => {
  const page = fakePage();
  const registry = new TrustedWindowRegistry({ trustedPreviewChild: () => false });
  let frame = page.show(LOCAL_MAIN_DOCUMENT);
  registry.register(page.contents, "main");
  const state = { ready: false, reason: null as DesktopProtection["reason"] };
  const protection = createProtection();
  protection.report({ reason: null, sessionId: null }, () => true);
  const install = vi.fn();
  const reminder = createUpdateReminder({
    contents: page.contents,
    registry,
    protection,
    ready: () => state.ready,
    install,
    download,
  });
  const change = (next: Partial<typeof state>) => {
    Object.assign(state, next);
    protection.report({ reason: state.reason, sessionId: null }, () => true);
    reminder.refresh();
  };
  return {
    page,
    reminder,
    install,
    change,
    load() {
      frame = page.show(LOCAL_MAIN_DOCUMENT);
      registry.register(page.contents, "main");
    },
    shown: () => frame.sent.map(([, sent]) => sent as UpdateReminderState),
    read: () => reminder.read(),
    act: reminder.act,
  };
};

test("a new version shows in the navigation at once, and as a notice after a day", () => {
  const { change, shown } = create();
  change({ ready: true });
  expect(shown()).toEqual([ENTRY]);
  vi.advanceTimersByTime(UPDATE_REMINDER_QUIET_MS + 60_000);
  expect(shown()).toEqual([ENTRY, POPUP]);
});

test("nothing of it shows while there is something to lose", () => {
  const { change, shown, read, act, install } = create();
  change({ ready: true, reason: "recording" });
  expect(shown()).toEqual([]);
  expect(read()).toEqual(HIDDEN);
  act("restart");
  expect(install).not.toHaveBeenCalled();
  change({ reason: null });
  expect(shown()).toEqual([ENTRY]);
  change({ reason: "unsaved" });
  expect(shown()).toEqual([ENTRY, HIDDEN]);
});

test("'later' gives a day of peace from the notice", () => {
  const { change, read, act } = create();
  change({ ready: true });
  act("later");
  vi.advanceTimersByTime(UPDATE_REMINDER_QUIET_MS);
  expect(read()).toEqual(POPUP);
  act("later");
  expect(read()).toEqual(ENTRY);
  vi.advanceTimersByTime(UPDATE_REMINDER_QUIET_MS);
  expect(read()).toEqual(POPUP);
});

test("'restart' installs; where the user does that by hand, the notice then keeps quiet", () => {
  for (const download of [false, true]) {
    const { change, read, act, install } = create(download);
    change({ ready: true });
    vi.advanceTimersByTime(UPDATE_REMINDER_QUIET_MS);
    act("restart");
    expect(install).toHaveBeenCalledOnce();
    expect(read()).toEqual(download ? { ...ENTRY, download: true } : POPUP);
  }
});

test("a new document learns the state anew", () => {
  const { change, load, read } = create();
  change({ ready: true });
  load();
  expect(read()).toEqual(ENTRY);
});
