import type { ApiClient } from "@rurove/api-client/create-client";
import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { act, renderHook } from "@testing-library/react";
import { useState } from "react";
import { expect, test } from "vitest";
import { registerApiClient } from "../../service/registry";
import { useRename } from "./use-rename";

test("a new title brings back nothing that was saved while it was on its way", async () => {
  let answer = () => {};
  const answered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  registerApiClient({ patch: () => answered, post: () => answered } as unknown as ApiClient);
  const before = { session: { id: "m", title: "定例" }, minutes: { revision: 1 } } as MinutesReview;
  const { result } = renderHook(() => {
    const [review, onReview] = useState(before);
    return { review, onReview, rename: useRename(review, onReview) };
  });

  const renaming = result.current.rename.run("第8回 定例");
  act(() => result.current.onReview({ ...before, minutes: { revision: 2 } } as MinutesReview));
  await act(async () => {
    answer();
    await renaming;
  });
  expect(result.current.review).toMatchObject({ session: { title: "第8回 定例" }, minutes: { revision: 2 } });
});
