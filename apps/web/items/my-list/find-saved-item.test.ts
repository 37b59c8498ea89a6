import type { ApiClient } from "@rurove/api-client/create-client";
import type { SavedItem } from "@rurove/api-client/resources/items";
import { expect, test } from "vitest";
import { findSavedItem } from "./find-saved-item";

const row = { id: "a", title: "見積", done_at: null } as SavedItem;
const now = { ...row, memo: "新しい", done_at: "2026-09-25T01:00:00Z" };

test.each([
  ["by its id", { saved: true, entry: now }, 1],
  ["by its title where the service only says that it is there", { saved: true }, 3],
])("an entry is found %s", async (_, answer, requests) => {
  const asked: string[] = [];
  const get = async (path: string) => {
    asked.push(path);
    if (path.endsWith("/saved")) return answer;
    return path.includes("state=done") ? { items: [now], total: 1 } : { items: [], total: 0 };
  };
  expect(await findSavedItem({ get } as unknown as ApiClient, row)).toEqual(now);
  expect(asked).toHaveLength(requests);
});
