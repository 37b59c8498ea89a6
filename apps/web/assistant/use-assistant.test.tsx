import type { ApiClient } from "@rurove/api-client/create-client";
import { renderHook, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { AppIntlProvider } from "../messages";
import { registerApiClient } from "../service/registry";
import { useAssistant } from "./use-assistant";

test("a question goes on waiting for its answer when its member has to sign in again", async () => {
  const clientOfSession = () =>
    ({
      get: async (path: string) =>
        path.includes("suggestions")
          ? Promise.reject(new Error("offline"))
          : { enabled: true, conversations: [], conversation: null },
      ask: () => new Promise(() => {}),
    }) as unknown as ApiClient;
  registerApiClient(clientOfSession());
  const { result, rerender } = renderHook(() => useAssistant("meeting", "live", "ja", null, "misaki"), {
    wrapper: ({ children }) => <AppIntlProvider locale="ja">{children}</AppIntlProvider>,
  });
  await waitFor(() => expect(result.current.status).toBe("ready"));
  result.current.ask("いつですか");
  await waitFor(() => expect(result.current.pending?.text).toBe("いつですか"));

  registerApiClient(clientOfSession());
  rerender();
  expect(result.current.pending?.text).toBe("いつですか");
});
