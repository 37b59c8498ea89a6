import type { MinutesItem } from "@rurove/api-client/resources/minutes";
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
  // What has failed is asked again by itself.
  const get = vi.fn(() => new Promise<never>(() => {}));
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

test("a link followed from the page itself shows what it leads to, also when it is followed again", () => {
  vi.stubGlobal("CSS", { escape: String });
  const item = {
    id: "i",
    document_key: "k",
    type: "decision",
    title: "納期は月末",
    detail: "",
    evidence_segment_ids: ["b"],
    evidence_quotes: {},
  } as unknown as MinutesItem;
  const { follow } = renderReview(<PhoneReviewPage />, {}, { items: [item] });
  const shown = () => screen.getByRole("tab", { selected: true }).textContent;
  follow({ segment: "b" });
  expect(shown()).toBe(t("transcriptTitle"));
  for (const _ of [1, 2]) {
    follow({ item: "i" });
    expect(shown()).toBe(t("tabMinutes"));
    expect(screen.getByRole("button", { name: "納期は月末", pressed: true })).toBeTruthy();
  }
});
