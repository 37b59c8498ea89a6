import {
  getSavedItemsSummary,
  listSavedItems,
  MEMO_MAX_LENGTH,
  type SavedItem,
  updateSavedItem,
} from "@rurove/api-client/resources/items";
import { createKeptDraft } from "../../kept-here/kept-draft";
import { createSaving, type Saving } from "../../saving/create-saving";
import { changed, changedPart } from "../../service/changed";
import { getApiClient } from "../../service/registry";
import { findSavedItem } from "./find-saved-item";
import { keptEntryField } from "./kept-entry-field";

/** What a member writes to an entry for himself. It goes on being saved when the entry is closed or out of sight. */
export interface EntryEdits {
  memo: Saving<SavedItem, string>;
  /** A day, or "" for none */
  due: Saving<SavedItem, string>;
  /** Saves what an earlier page has left behind. Only the first call does something. */
  resume(): Promise<void>;
}

export function createEntryEdits(row: SavedItem): EntryEdits {
  const client = getApiClient();
  const shared = {
    read: () => findSavedItem(client, row),
    readsFirst: true,
    onStored(entry: SavedItem) {
      changedPart(listSavedItems, (page) => ({
        ...page,
        items: page.items.map((item) => (item.id === entry.id ? entry : item)),
      }));
      // Its place in the list may be another one now.
      changed(listSavedItems);
      changed(getSavedItemsSummary);
    },
  };
  const keep = (field: "memo" | "due") => createKeptDraft(client, keptEntryField(field, row));
  const memo = createSaving<SavedItem, string>(
    {
      ...shared,
      async save(text, over) {
        const memo = text.trim() || null;
        await updateSavedItem(client, row.id, { memo });
        return { ...over, memo };
      },
      textOf: ({ memo }) => memo ?? "",
      isSame: (one, other) => one.trim() === other.trim(),
      // Both are his own words, from two windows: he has them all and shortens them himself.
      join: (_from, mine, theirs) => [theirs, mine].filter((text) => text.trim()).join("\n"),
      isReady: (text) => text.trim().length <= MEMO_MAX_LENGTH,
    },
    row,
    keep("memo"),
  );
  const due = createSaving<SavedItem, string>(
    {
      ...shared,
      async save(day, over) {
        const due_on = day || null;
        await updateSavedItem(client, row.id, { due_on });
        return { ...over, due_on };
      },
      textOf: ({ due_on }) => due_on ?? "",
      isSame: Object.is,
      join: (_from, mine) => mine,
    },
    row,
    keep("due"),
  );
  let resumed: Promise<void> | null = null;
  const resumeAll = async () => {
    for (const field of [memo, due]) if (await field.resume()) void field.save();
  };
  return {
    memo,
    due,
    resume() {
      resumed ??= resumeAll();
      return resumed;
    },
  };
}
