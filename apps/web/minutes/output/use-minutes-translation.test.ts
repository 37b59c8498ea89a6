import type { ApiClient } from "@rurove/api-client/create-client";
import { act, renderHook, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { registerApiClient } from "../../service/registry";
import { useMinutesTranslation } from "./use-minutes-translation";

test("minutes that somebody else has changed show in the original, and their translation as outdated", async () => {
  let revision = 1;
  registerApiClient({
    get: async (path: string) => {
      const entry = { language: "en", minutes_version: 4, current: revision === 1 };
      return path.includes("minutes-translations?") ? { translations: [entry] } : entry;
    },
  } as unknown as ApiClient);
  const { result, rerender } = renderHook(() =>
    useMinutesTranslation({ sessionId: "m", version: 4, revision, title: "定例会", language: "ja" }),
  );
  await waitFor(() => expect(result.current.isCurrent("en")).toBe(true));
  await act(() => result.current.read("en"));
  expect(result.current.shown?.language).toBe("en");

  revision = 2;
  rerender();
  expect(result.current.shown).toBeNull();
  await waitFor(() => expect(result.current.isCurrent("en")).toBe(false));
});
