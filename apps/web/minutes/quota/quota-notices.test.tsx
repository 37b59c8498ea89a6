import type { MemberQuota } from "@rurove/api-client/resources/member";
import { screen } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { createTranslator } from "../../messages";
import { renderKit } from "../../ui/testing/render-kit";
import { QuotaNotices } from "./quota-notices";

const t = createTranslator("ja", "orgAdmin.memberSeat");
const quota = (changes: Partial<MemberQuota>) =>
  ({
    user_id: "misaki",
    has_seat: true,
    stt_used: "0",
    stt_quota: "100",
    credit_quota: "100",
    credits_left: 50,
    meeting_credit_estimate: 5,
    period_start: "2026-03-01T00:00:00Z",
    period_end: "2026-04-01T00:00:00Z",
    timezone: "Asia/Tokyo",
    ...changes,
  }) as MemberQuota;
const notices = () => screen.queryAllByRole("status").map(({ textContent }) => textContent);

afterEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  vi.restoreAllMocks();
});

test.each<[string, Partial<MemberQuota>, (RegExp | string)[]]>([
  ["enough of everything", { credits_left: 10, stt_used: 79.9 }, []],
  ["less than one credit", { credits_left: 0.4 }, [/2026年4月1日/]],
  ["nothing left, and no end of the period known", { credits_left: 0, period_end: null }, []],
  ["few credits", { credits_left: 9.9 }, [/あと約1回分/]],
  ["few credits without an estimate", { credits_left: 9, meeting_credit_estimate: 0 }, [/残り9です。$/]],
  ["little time", { stt_used: "130" }, [t("nudgeMinutes", { percent: 130 })]],
  ["four fifths in tenths", { stt_used: "18.4", stt_quota: "23" }, [t("nudgeMinutes", { percent: 80 })]],
  ["no seat", { has_seat: false, credits_left: 0, stt_used: 100 }, []],
])("%s", (_, changes, texts) => {
  renderKit(<QuotaNotices quota={quota(changes)} />);
  expect(notices()).toEqual(texts.map((text) => expect.stringMatching(text)));
});

test("a notice stays away until the page is closed, or until the next period", async () => {
  const close = async (forMonth: boolean) => {
    const { user, unmount } = renderKit(<QuotaNotices quota={quota({ credits_left: 0 })} />);
    if (forMonth) await user.click(screen.getByRole("checkbox"));
    await user.click(screen.getByRole("button", { name: t("closeNotice") }));
    expect(notices()).toEqual([]);
    unmount();
  };
  const showsIn = (period_start: string) => {
    const { unmount } = renderKit(<QuotaNotices quota={quota({ credits_left: 0, period_start })} />);
    const count = notices().length;
    unmount();
    return count;
  };
  await close(false);
  expect(showsIn("2026-03-01T00:00:00Z")).toBe(0);
  sessionStorage.clear();
  await close(true);
  sessionStorage.clear();
  expect([showsIn("2026-03-01T00:00:00Z"), showsIn("2026-04-01T00:00:00Z")]).toEqual([0, 1]);

  localStorage.clear();
  vi.spyOn(Storage.prototype, "getItem").mockImplementation(() => {
    throw new Error("no storage");
  });
  vi.spyOn(Storage.prototype, "setItem").mockImplementation(() => {
    throw new Error("no storage");
  });
  await close(true);
});
