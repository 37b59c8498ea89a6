import type { ApiClient, AskingClient } from "@rurove/api-client/create-client";
import { renderHook, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { noteAnswer } from "./heard-answers";
import { registerApiClient } from "./registry";
import { useAnswer } from "./use-answer";
import { useAskingAgain } from "./use-asking-again";

const refuse = (status: number) => Promise.reject(Object.assign(new Error("refused"), { status }));

it("asks again what failed for a moment when the network comes back, and nothing that was refused", async () => {
  registerApiClient({} as ApiClient);
  const getQuota = vi.fn(async (_client: AskingClient) => "quota");
  getQuota.mockImplementationOnce(() => refuse(503));
  const getTranslations = vi.fn((_client: AskingClient) => refuse(404));
  const { result } = renderHook(() => {
    useAskingAgain("1");
    return [useAnswer(getQuota), useAnswer(getTranslations)] as const;
  });
  await waitFor(() => expect(result.current.map(({ isError }) => isError)).toEqual([true, true]));
  window.dispatchEvent(new Event("online"));
  await waitFor(() => expect(result.current[0].data).toBe("quota"));
  expect(getTranslations).toHaveBeenCalledOnce();
});

it("asks again what got no answer once the service answers anything", async () => {
  registerApiClient({} as ApiClient);
  const getTemplates = vi.fn(async (_client: AskingClient) => "templates");
  getTemplates.mockRejectedValueOnce(new TypeError("offline"));
  const { result } = renderHook(() => {
    useAskingAgain("1");
    return useAnswer(getTemplates);
  });
  await waitFor(() => expect(result.current.isError).toBe(true));
  const later = performance.now() + 60_000;
  const clock = vi.spyOn(performance, "now").mockReturnValue(later);
  noteAnswer(200);
  clock.mockRestore();
  await waitFor(() => expect(result.current.data).toBe("templates"));
});

it("asks again after signing in what was asked while the session was lost", async () => {
  registerApiClient({ get: async () => ({}) } as unknown as ApiClient);
  const getAssistant = vi.fn(async (_client: AskingClient) => "assistant");
  getAssistant.mockImplementationOnce(() => refuse(401));
  const { result, rerender } = renderHook(
    (epoch: string) => {
      useAskingAgain(epoch);
      return useAnswer(getAssistant);
    },
    { initialProps: "1" },
  );
  await waitFor(() => expect(result.current.isError).toBe(true));
  rerender("2");
  await waitFor(() => expect(result.current.data).toBe("assistant"));
});
