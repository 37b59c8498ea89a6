import type { ApiClient } from "@rurove/api-client/create-client";
import { getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import { act, renderHook, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { changed } from "../service/changed";
import { loadAnswer } from "../service/loaded-answer";
import { registerApiClient } from "../service/registry";
import { useReviewRecord } from "./use-review-record";

const titled = (title: string) => ({ session: { id: "m", title } }) as MinutesReview;

test("when a colleague takes back what this page has changed, the page shows that", async () => {
  registerApiClient({ get: async () => titled("as it was") } as unknown as ApiClient);
  const loaded = await loadAnswer(getMinutesReview, "m");
  const { result } = renderHook(() => useReviewRecord(loaded));
  const title = () => result.current[0].session.title;

  await act(async () => result.current[1](titled("corrected")));
  expect(title()).toBe("corrected");
  act(() => changed(getMinutesReview, "m"));
  await waitFor(() => expect(title()).toBe("as it was"));
});
