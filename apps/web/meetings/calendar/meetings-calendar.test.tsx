import { screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { exampleMeeting } from "../../meeting-actions/testing/example-meetings";
import { commonMessagesJa } from "../../messages/ja/common";
import { openMeetingsHome } from "../testing/open-meetings-home";

const text = commonMessagesJa.sessions.calendar;

beforeEach(() => {
  localStorage.clear();
  localStorage.setItem("drovemark:sessions:view:v1", "calendar");
  // A Saturday, which is hidden at first
  vi.useFakeTimers({ shouldAdvanceTime: true, now: Date.parse("2026-09-12T03:00:00Z") });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const openCalendar = (holidays: unknown = []) =>
  openMeetingsHome(
    [
      exampleMeeting("1", { title: "On Friday", created_at: "2026-09-11T01:00:00Z" }),
      exampleMeeting("2", { title: "On Saturday", created_at: "2026-09-11T15:00:00Z" }),
    ],
    { "sessions/calendar-holidays": { holidays } },
  );

it("counts what the hidden weekend hides, and opens today only where it has a cell", async () => {
  const { user } = openCalendar();
  await screen.findByText(text.weekendHiddenNote.replace("{count}", "1"));
  await user.click(screen.getByRole("button", { name: text.today }));
  expect(screen.queryByRole("dialog")).toBeNull();

  await user.click(screen.getByRole("switch"));
  await user.click(screen.getByRole("button", { name: text.today }));
  expect((await screen.findByRole("dialog")).textContent).toContain("On Saturday");
});

it("is walked through with the arrow keys, as far as there are days", async () => {
  const names = { ja: "記念日", en: "", vi: "" };
  const { user } = openCalendar([{ day: "2026-09-10", names }]);
  const thursday = await screen.findByRole("button", { name: /9月10日木曜日（記念日）/ });
  thursday.focus();
  await user.keyboard("{ArrowRight}");
  const friday = document.activeElement;
  expect(friday?.getAttribute("aria-label")).toContain("9月11日");
  await user.keyboard("{ArrowDown}");
  expect(document.activeElement).toBe(friday);

  await user.keyboard("{Enter}");
  expect((await screen.findByRole("dialog")).textContent).toContain("On Friday");
  await user.keyboard("{Escape}");
  expect([screen.queryByRole("dialog"), document.activeElement]).toEqual([null, friday]);
});

it("opens a meeting without opening its day", async () => {
  const { user } = openCalendar();
  await user.click(await screen.findByRole("link", { name: "On Friday" }));
  expect(screen.queryByRole("dialog")).toBeNull();
});
