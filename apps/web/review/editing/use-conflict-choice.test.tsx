import type { ApiClient } from "@rurove/api-client/create-client";
import type { MinutesContent, MinutesItem, MinutesReview } from "@rurove/api-client/resources/minutes";
import { act, renderHook } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";
import { AppIntlProvider } from "../../messages";
import { registerApiClient } from "../../service/registry";
import { beginEdit } from "./minutes-edit";
import { useConflictChoice } from "./use-conflict-choice";

beforeEach(() =>
  registerApiClient({ get: async () => Promise.reject(new Error("not asked here")) } as unknown as ApiClient),
);

const minutes = (...titles: string[]): MinutesContent => ({
  body_markdown: "",
  structured_content: null,
  items: titles.map((title, n) => ({ document_key: `${n}`, type: "task", title, detail: "" }) as MinutesItem),
});

test("what was chosen holds while colleagues go on, until the words themselves are others", () => {
  const [from, mine] = [minutes("送る", "調べる"), minutes("私が送る", "私が調べる")].map(beginEdit);
  const conflictWith = (...titles: string[]) => ({
    from: from as NonNullable<typeof from>,
    mine: mine as NonNullable<typeof mine>,
    stored: { versions: [], minutes: minutes(...titles) } as unknown as MinutesReview,
  });
  const { result, rerender } = renderHook(useConflictChoice, {
    initialProps: conflictWith("もう送った", "もう調べた"),
    wrapper: ({ children }) => <AppIntlProvider locale="ja">{children}</AppIntlProvider>,
  });
  act(() => result.current?.chooseAll("theirs"));
  rerender(conflictWith("もう送った", "もう調べた"));
  expect(result.current?.left).toBe(0);
  rerender(conflictWith("もう送った", "よく調べた"));
  expect(result.current?.left).toBe(1);
});
