import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages";
import { renderKit } from "../../ui/testing/render-kit";
import { PasscodeGate } from "./passcode-gate";

const t = createTranslator("ja", "common.sharing");

test.each([
  ["wrong", new ApiClientError(403, "forbidden", ""), t("codeError")],
  ["right, but never arrives", new TypeError("Failed to fetch"), t("codeUnchecked")],
  [
    "tried too often",
    new ApiClientError(429, "share.rate_limited", "", { retry_after: 25 }),
    t("codeRateLimited", { seconds: 25 }),
  ],
  [
    "guessed for a long time",
    new ApiClientError(429, "share.rate_limited", "", { retry_after: 7141 }),
    t("codeRateLimitedHours", { hours: 2, minutes: 0 }),
  ],
  [
    "tried too often, nobody says for how long",
    new ApiClientError(429, "share.rate_limited", ""),
    t("codeRateLimited", { seconds: 60 }),
  ],
])("a passcode that is %s stays to be corrected, and then opens", async (_, failure, told) => {
  const post = vi.fn().mockRejectedValueOnce(failure).mockResolvedValue({});
  const onEntered = vi.fn(async () => {});
  const { user } = renderKit(
    <PasscodeGate client={{ post } as unknown as ApiClient} shareId="s" onEntered={onEntered} />,
  );
  const field = screen.getByLabelText<HTMLInputElement>(t("passcode"));
  await user.type(field, "12345{Enter}");
  expect((await screen.findByRole("alert")).textContent).toBe(told);
  expect([field.value, onEntered.mock.calls.length]).toEqual(["12345", 0]);
  await user.type(field, "６ {Enter}");
  expect(post.mock.lastCall?.[1]).toEqual({ passcode: "123456" });
  expect(onEntered).toHaveBeenCalledOnce();
  expect(screen.queryByRole("alert")).toBeNull();
});
