import { screen, within } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages/create-translator";
import { renderReview } from "../testing/render-review";
import { PhoneReviewPage } from "./phone-review-page";

const t = createTranslator("ja", "common.review");

test("a line of the discussion shows what was said for it", async () => {
  const { user } = renderReview(<PhoneReviewPage />);
  await user.click(screen.getByRole("button", { name: /月末までに終える。/ }));
  const sheet = screen.getByRole("dialog", { name: t("phone.evidenceTitle", { count: 1 }) });
  expect(within(sheet).getByText("月末で合意します。")).toBeTruthy();
});

test("whoever looks for another action asks the service for nothing", async () => {
  const get = vi.fn(async () => Promise.reject(new TypeError("offline")));
  const { user } = renderReview(<PhoneReviewPage />, { get });
  const more = screen.getByRole("button", { name: t("phone.more") });
  await vi.waitFor(() => expect(get).toHaveBeenCalled());
  get.mockClear();
  await user.click(more);
  await screen.findByRole("dialog", { name: t("phone.moreTitle") });
  expect(get).not.toHaveBeenCalled();
});

test("approved minutes can be made anew, after the question whether they may become a draft", async () => {
  const post = vi.fn(async () => Promise.reject(new TypeError("offline")));
  const { user } = renderReview(<PhoneReviewPage />, { post }, { status: "approved" });
  await user.click(screen.getByRole("button", { name: t("phone.more") }));
  await user.click(await screen.findByRole("button", { name: new RegExp(`^${t("regenerate.button")}`) }));
  await user.click(await screen.findByRole("button", { name: t("regenerateRevision.confirm") }));
  await vi.waitFor(() =>
    expect(post).toHaveBeenCalledWith(
      expect.stringContaining("draft"),
      expect.objectContaining({ force: true }),
    ),
  );
});
