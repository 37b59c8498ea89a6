import type { ApiClient } from "@rurove/api-client/create-client";
import { screen, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { createTranslator } from "../../messages/create-translator";
import { renderReview } from "../testing/render-review";
import type { ReviewFocus } from "../use-review";
import { ReviewRating } from "./review-rating";

const t = createTranslator("ja", "common.review.feedback");

test.each<[string, Partial<ReviewFocus>, asked: boolean]>([
  ["for the minutes", {}, true],
  ["for one sentence", { segment: "s2" }, false],
])("whether somebody who comes %s is asked how they were", async (_case, focus, asked) => {
  const due = { due: true, submitted: false, scores: {}, comments: {}, other: "" };
  const { follow } = renderReview(<ReviewRating hidden={false} />, {
    get: (async () => due) as unknown as ApiClient["get"],
  });
  follow(focus);
  await waitFor(() => expect(screen.queryByText(t("bubble")) ?? screen.queryByRole("dialog")).not.toBeNull());
  expect(screen.queryByRole("dialog") !== null).toBe(asked);
});
