import { screen, within } from "@testing-library/react";
import { expect, test } from "vitest";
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
