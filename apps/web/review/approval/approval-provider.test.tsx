import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { screen, within } from "@testing-library/react";
import { expect, test } from "vitest";
import { createTranslator } from "../../messages/create-translator";
import type { Minutes } from "../editing/use-minutes-editing";
import { MinutesNotices } from "../head/minutes-notices";
import { ApproveButton } from "../head/top-actions";
import { PhoneReviewPage } from "../phone/phone-review-page";
import { ReviewPageLayout } from "../review-page-layout";
import { exampleReview, renderReview } from "../testing/render-review";

const t = createTranslator("ja", "common.review");

test.each<[string, Partial<Minutes>, told: string]>([
  ["an earlier press had reached the service", { status: "approved", revision: 2 }, t("approveSuccessTitle")],
  ["a colleague has saved other minutes", { revision: 2 }, t("conflict.approveReloaded")],
  [
    "a colleague has saved and approved others",
    { status: "approved", revision: 3, body_markdown: "## 討議内容\n- 来月までに終える。" },
    t("conflict.approveReloaded"),
  ],
])("an approval that is refused tells what is true now: %s", async (_case, stored, told) => {
  const { user } = renderReview(
    <>
      <ApproveButton />
      <MinutesNotices />
    </>,
    {
      get: (async (path: string) => {
        if (!path.includes("review")) throw new TypeError("offline");
        return exampleReview(stored);
      }) as ApiClient["get"],
      post: async () => Promise.reject(new ApiClientError(409, "conflict", "")),
    },
  );
  await user.click(screen.getByRole("button", { name: t("approve") }));
  const question = await screen.findByRole("alertdialog");
  await user.click(within(question).getByRole("button", { name: t("approve") }));
  await screen.findByText(told);
  expect(screen.queryByRole("alertdialog")).toBeNull();
});

test("who may no longer see the meeting isn't asked to try the approval again", async () => {
  const { user } = renderReview(<ApproveButton />, {
    post: async () => Promise.reject(new ApiClientError(404, "not_found", "")),
  } as object);
  await user.click(screen.getByRole("button", { name: t("approve") }));
  const question = await screen.findByRole("alertdialog");
  await user.click(within(question).getByRole("button", { name: t("approve") }));
  await within(question).findByText(
    createTranslator("ja", "common.sessions")("actionFailed", { code: "not_found" }),
  );
});

test.each([
  ["wide", ReviewPageLayout],
  ["phone", PhoneReviewPage],
])("by keyboard one goes on from the page's heading after an approval: %s", async (_width, Layout) => {
  const { user } = renderReview(<Layout />, {
    post: async () => exampleReview({ status: "approved" }),
  } as object);
  await user.click(screen.getByRole("button", { name: t("approve") }));
  const question = await screen.findByRole("alertdialog");
  await user.click(within(question).getByRole("button", { name: t("approve") }));
  await screen.findByText(t("approveSuccessTitle"));
  await user.keyboard("{Escape}");
  expect(document.activeElement?.tagName).toMatch(/^H[12]$/);
});
