import type { AssistantSuggestions } from "@rurove/api-client/resources/assistant-suggestions";
import { expect, test } from "vitest";
import { starterQuestions } from "./starter-questions";

test("starter questions keep the member's order, without deleted ones and those of the other screen", () => {
  const own = { id: "own", label: "宿題", question: "宿題は？" };
  const slot = (kind: "preset" | "custom", id: string, pinned = false) => ({ kind, id, pinned });
  const review = [
    slot("custom", "own", true),
    slot("preset", "so_far"),
    slot("preset", "next_agenda"),
    slot("custom", "deleted"),
    slot("preset", "three_lines", true),
  ];
  const record = { layout: { live: [], review }, custom: [own] } as unknown as AssistantSuggestions;
  expect(starterQuestions(record, "review")).toEqual([
    { kind: "custom", pinned: true, ...own },
    { kind: "preset", id: "next_agenda", pinned: false },
    { kind: "preset", id: "three_lines", pinned: true },
  ]);
});
