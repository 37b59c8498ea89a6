import { createApiClient } from "@rurove/api-client/create-client";
import type { MinutesTemplateCatalog } from "@rurove/api-client/resources/templates";
import { act, renderHook, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { registerApiClient } from "../../service/registry";
import { useTemplateFavorites } from "./use-template-favorites";

const catalog = {
  favorites: [{ preset: "standard" }, { preset: "sales_meeting" }],
} as unknown as MinutesTemplateCatalog;

test.each<[string, pressed: string[], failing: number[], stored: string[]]>([
  ["a change and its undoing that both fail", ["own", "own"], [0, 1], ["standard", "sales_meeting"]],
  ["a star that can't be taken away", ["standard"], [0], ["standard", "sales_meeting"]],
  ["a failure beside a success", ["own", "standard"], [0], ["sales_meeting"]],
])("after %s the stars are those that are stored", async (_, pressed, failing, stored) => {
  let kept = catalog.favorites;
  let requests = 0;
  registerApiClient(
    createApiClient({
      baseUrl: "",
      async fetch(_url, { body }) {
        if (failing.includes(requests++)) return Response.json({}, { status: 500 });
        const { favorite, ...template } = JSON.parse(String(body));
        kept = kept.filter((other) => JSON.stringify(other) !== JSON.stringify(template));
        if (favorite) kept = [...kept, template];
        return Response.json({ favorites: kept });
      },
    }),
  );
  let failures = 0;
  const { result } = renderHook(() => useTemplateFavorites(catalog, () => failures++));
  const keyOf = (name: string) => (name === "own" ? "personal:own" : `preset:${name}`);
  for (const name of pressed) act(() => result.current.toggle(keyOf(name)));
  await act(() => expect.poll(() => [requests, failures]).toEqual([pressed.length, failing.length]));
  await waitFor(() => expect(result.current.favorites).toEqual(stored.map(keyOf)));
});
