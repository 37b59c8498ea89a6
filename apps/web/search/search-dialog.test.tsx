import type { ApiClient } from "@rurove/api-client/create-client";
import type { SearchResultItem } from "@rurove/api-client/resources/search";
import { screen, waitFor } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { registerApiClient } from "../service/registry";
import { renderKit } from "../ui/testing/render-kit";
import SearchDialog from "./search-dialog";

const navigateTo = vi.hoisted(() => vi.fn());
vi.mock("../navigation/hash-router", async (original) => ({ ...(await original<object>()), navigateTo }));
vi.mock("./use-help-hits", () => {
  const article = {
    path: "/ja/help/no-audio",
    title: "An article",
    category: "trouble",
    snippet: "",
    marks: [],
  };
  return { useHelpHits: (query: string) => (query ? [article] : []) };
});

const meeting = (title: string): SearchResultItem => ({
  id: title,
  kind: "meeting",
  source: "meeting",
  session_id: title,
  session_title: title,
  title,
  excerpt: { text: title, marks: [], field: "title" },
  minutes_status: null,
  minutes_version: null,
  item_id: null,
  source_second: null,
  speaker_label: null,
  project_kind: "personal",
  project_name: "",
  created_at: "2026-09-25T00:00:00Z",
});

/** Answers in the order that the test wants. */
function openSearch() {
  const answers = new Map<string, (titles: string[]) => void>();
  const get = (path: string) =>
    new Promise((resolve) => {
      const q = new URLSearchParams(path.split("?")[1]).get("q") ?? "";
      answers.set(q, (titles) => resolve({ items: titles.map(meeting), total: titles.length, limit: 20 }));
    });
  registerApiClient({ get } as unknown as ApiClient);
  const { user } = renderKit(
    <SearchDialog returned={null} onLeave={() => {}} onClose={() => {}} returnFocus={null} />,
  );
  const isAsked = (q: string) => waitFor(() => expect(answers.has(q)).toBe(true));
  const answer = async (q: string, titles: string[]) => {
    await isAsked(q);
    answers.get(q)?.(titles);
  };
  return { user, isAsked, answer, chosen: () => screen.getByRole("option", { selected: true }).textContent };
}

test("a slow answer to what was typed earlier isn't shown", async () => {
  const { user, isAsked, answer } = openSearch();
  await user.keyboard("ab");
  await isAsked("ab");
  await user.keyboard("c");
  await answer("abc", ["newer"]);
  await screen.findByRole("option", { name: /newer/ });
  await answer("ab", ["older"]);
  await new Promise((resolve) => setTimeout(resolve));
  expect(screen.queryByRole("option", { name: /older/ })).toBeNull();
});

test("the row that the arrow keys have reached stays chosen when more is found", async () => {
  const { user, answer, chosen } = openSearch();
  await user.keyboard("ab");
  expect(screen.queryByRole("option", { selected: true })).toBeNull();
  await user.keyboard("{ArrowDown}");
  expect(chosen()).toContain("An article");
  await answer("ab", ["found"]);
  await screen.findByRole("option", { name: /found/ });
  expect(chosen()).toContain("An article");
  await user.keyboard("{ArrowUp}");
  expect(chosen()).toContain("found");
});

test("Enter before the answer waits for it, and never leads to the help", async () => {
  const { user, answer } = openSearch();
  await user.keyboard("ab{Enter}");
  expect(navigateTo).not.toHaveBeenCalled();
  await answer("ab", ["first", "second"]);
  await waitFor(() => expect(navigateTo).toHaveBeenCalledWith("/ja/meetings/first/review", "push"));
});
