import { createApiClient } from "@rurove/api-client/create-client";
import { listMinutesTemplates, type TemplateKey } from "@rurove/api-client/resources/templates";
import { act, renderHook, waitFor } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";
import { changed } from "../../service/changed";
import { registerApiClient } from "../../service/registry";
import { useAnswer } from "../../service/use-answer";
import { useTemplateFavorites } from "./use-template-favorites";

const keyOf = (name: string) => (name === "own" ? "personal:own" : `preset:${name}`);

/** How often was asked for what; which changes fail, and what the next one waits for */
let service: { read: number; written: number; failing: number[]; answers: Promise<void> };

beforeEach(() => {
  service = { read: 0, written: 0, failing: [], answers: Promise.resolve() };
  let favorites: TemplateKey[] = [{ preset: "standard" }, { preset: "sales_meeting" }];
  registerApiClient(
    createApiClient({
      baseUrl: "",
      async fetch(_url, { method, body }) {
        if (method !== "PUT") {
          service.read++;
          // Something else in it is new each time.
          return Response.json({ favorites, org_templates: [{ id: service.read }] });
        }
        if (service.failing.includes(service.written++)) return Response.json({}, { status: 500 });
        await service.answers;
        const { favorite, ...template } = JSON.parse(String(body));
        favorites = favorites.filter((other) => JSON.stringify(other) !== JSON.stringify(template));
        if (favorite) favorites = [...favorites, template];
        return Response.json({ favorites });
      },
    }),
  );
});

async function open() {
  let failures = 0;
  const { result } = renderHook(() => useTemplateFavorites(useAnswer(listMinutesTemplates, {}).data));
  await waitFor(() => expect(result.current.favorites).toHaveLength(2));
  return {
    stars: result,
    press: (name: string) =>
      act(
        () =>
          void result.current
            .toggle({ key: keyOf(name), name }, () => true)
            .catch(() => {
              failures++;
            }),
      ),
    failed: () => failures,
  };
}

test.each<[string, pressed: string[], failing: number[], stored: string[]]>([
  ["a change and its undoing that both fail", ["own", "own"], [0, 1], ["standard", "sales_meeting"]],
  ["a star that can't be taken away", ["standard"], [0], ["standard", "sales_meeting"]],
  ["a failure beside a success", ["own", "standard"], [0], ["sales_meeting"]],
])("after %s the stars are those that are stored", async (_, pressed, failing, stored) => {
  service.failing = failing;
  const { stars, press, failed } = await open();
  for (const name of pressed) press(name);
  await act(() => expect.poll(() => [service.written, failed()]).toEqual([pressed.length, failing.length]));
  await waitFor(() => expect(stars.current.favorites).toEqual(stored.map(keyOf)));
});

test("a star stays while the catalog is read that doesn't know it yet", async () => {
  const { stars, press } = await open();
  let answer = () => {};
  service.answers = new Promise((resolve) => {
    answer = resolve;
  });
  press("own");
  act(() => changed(listMinutesTemplates));
  await act(() => expect.poll(() => service.read).toBe(2));
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  expect(stars.current.favorites).toContain(keyOf("own"));
  answer();
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  expect(stars.current.favorites).toContain(keyOf("own"));
});
