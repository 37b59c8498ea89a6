import {
  type AssistantSuggestions,
  listAssistantSuggestions,
} from "@rurove/api-client/resources/assistant-suggestions";
import { beforeEach, expect, it, vi } from "vitest";
import { changed, changedTo } from "../../service/changed";
import { registerApiClient } from "../../service/registry";
import { createSuggestionOrder } from "./create-suggestion-order";

vi.mock("../../service/changed", () => ({ changed: vi.fn(), changedTo: vi.fn() }));
beforeEach(() => void vi.clearAllMocks());

const slots = (...ids: string[]) => ids.map((id) => ({ kind: "preset" as const, id, pinned: false }));

/** A service that answers when it is told to. */
function slowService() {
  const requests: { path: string; answer: (ok: boolean) => Promise<void> }[] = [];
  const put = (path: string, { items }: { items: unknown }) =>
    new Promise<AssistantSuggestions>((resolve, reject) => {
      const answer = async (ok: boolean) => {
        if (ok) resolve({ items } as never);
        else reject(Object.assign(new Error("refused"), { status: 500 }));
        await new Promise((settled) => setTimeout(settled));
      };
      requests.push({ path, answer });
    });
  registerApiClient({ put } as never);
  return requests;
}

it.each<[string, ["live" | "review", boolean][], string]>([
  [
    "both are saved",
    [
      ["live", true],
      ["live", true],
    ],
    "saved",
  ],
  [
    "the second makes good for the first",
    [
      ["live", false],
      ["live", true],
    ],
    "saved",
  ],
  [
    "the other list's change got lost",
    [
      ["review", false],
      ["live", true],
    ],
    "saveFailed",
  ],
  [
    "the last is refused",
    [
      ["live", true],
      ["live", false],
    ],
    "saveFailed",
  ],
])("two quick changes go one after the other: %s", async (_case, changes, status) => {
  const requests = slowService();
  const order = createSuggestionOrder(() => true);
  changes.forEach(([surface], n) => void order.arrange(surface, slots(`${n}`)));
  await vi.waitFor(() => expect(requests).toHaveLength(1));
  for (const [n, [surface, isTaken]] of changes.entries()) {
    expect(order.getState()).toMatchObject({ status: "saving", wanted: { live: slots("1") } });
    await vi.waitFor(() => expect(requests[n]?.path).toContain(surface));
    await requests[n]?.answer(isTaken);
  }
  expect(order.getState()).toEqual({ status, wanted: {} });
  if (changes[1]?.[1]) {
    expect(changedTo).toHaveBeenCalledExactlyOnceWith({ items: slots("1") }, listAssistantSuggestions);
  } else expect(changed).toHaveBeenCalledExactlyOnceWith(listAssistantSuggestions);
});
