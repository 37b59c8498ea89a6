import type { MemberQuota } from "@rurove/api-client/resources/member";
import { expect, it } from "vitest";
import { creditsLeft, minutesLeft } from "./quota-left";

const quota = (amounts: Partial<MemberQuota>): MemberQuota => ({
  user_id: "me",
  has_seat: true,
  stt_used: 0,
  stt_quota: 600,
  credit_used: 0,
  credit_quota: 1000,
  credits_left: null,
  meeting_credit_estimate: null,
  period_start: "",
  period_end: null,
  timezone: "Asia/Tokyo",
  plan_names: {},
  ...amounts,
});

it.each<[Partial<MemberQuota>, string, number]>([
  [{ stt_used: 479 }, "ok", 20],
  [{ stt_used: "480" }, "low", 20],
  [{ stt_used: 599.5 }, "out", 0],
  [{ stt_quota: 0 }, "out", 0],
])("warns from four fifths of the minutes on: %j", (amounts, tone, percent) => {
  expect(minutesLeft(quota(amounts))).toMatchObject({ tone, percent });
});

it.each<[Partial<MemberQuota>, string, number]>([
  [{ credits_left: 995 }, "ok", 99],
  [{ credits_left: 100 }, "ok", 10],
  [{ credits_left: 99 }, "low", 9],
  [{ credits_left: 1 }, "low", 1],
  [{ credit_used: 901 }, "ok", 9],
  [{ credit_used: 999.5 }, "out", 0],
])("warns below a tenth of the credits, if the service counts them: %j", (amounts, tone, percent) => {
  expect(creditsLeft(quota(amounts))).toMatchObject({ tone, percent });
});
