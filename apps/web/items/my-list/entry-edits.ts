import type { AskingClient } from "@rurove/api-client/create-client";
import {
  getSavedItemsSummary,
  listSavedItems,
  MEMO_MAX_LENGTH,
  type SavedItem,
  updateSavedItem,
} from "@rurove/api-client/resources/items";
import { createKeptDraft } from "../../kept-here/kept-draft";
import { changeOf } from "../../saving/change-texts";
import { createSaving, type Saving } from "../../saving/create-saving";
import { underWay } from "../../saving/under-way";
import { changed, changedPart } from "../../service/changed";
import { getApiClient } from "../../service/registry";
import { findSavedItem } from "./find-saved-item";
import { keptEntryField, keptEntryTick } from "./kept-entry-field";

/** What a member changes about an entry for himself. It goes on being saved when the entry is closed or out of sight. */
export interface EntryEdits {
  memo: Saving<SavedItem, string>;
  /** A day, or "" for none */
  due: Saving<SavedItem, string>;
  /** Whoever ticks an entry moves it to the other tab. */
  done: Saving<SavedItem, boolean>;
  /** Saves what an earlier page has left behind. Only the first call does something. */
  resume(): Promise<void>;
}

export function listChanged(): void {
  changed(listSavedItems);
  changed(getSavedItemsSummary);
}

/** `isListed` for as long as the list is there to say what could not be saved. */
export function createEntryEdits(row: SavedItem, isListed: () => boolean): EntryEdits {
  const client = getApiClient();
  const kindOf = (field: string) => `${field} of ${row.id}`;
  const field = (name: string) => ({
    read: (asking: AskingClient) => findSavedItem(asking, row),
    texts: changeOf(row.title),
    isWaitedFor: isListed,
    editor: () => ({ kind: kindOf(name), saving: null }),
  });
  const written = {
    readsFirst: true,
    onStored(entry: SavedItem) {
      changedPart(listSavedItems, (page) => ({
        ...page,
        items: page.items.map((item) => (item.id === entry.id ? entry : item)),
      }));
      // Its place in the list may be another one now.
      listChanged();
    },
  };
  const memo = createSaving<SavedItem, string>(
    {
      ...field("memo"),
      ...written,
      async save(text, over, whole) {
        const memo = text.trim() || null;
        await updateSavedItem(whole, row.id, { memo });
        return { ...over, memo };
      },
      textOf: ({ memo }) => memo ?? "",
      isSame: (one, other) => one.trim() === other.trim(),
      // Both are his own words, from two windows: he has them all and shortens them himself.
      join: (_from, mine, theirs) => [theirs, mine].filter((text) => text.trim()).join("\n"),
      isReady: (text) => text.trim().length <= MEMO_MAX_LENGTH,
    },
    row,
    createKeptDraft(client, keptEntryField("memo", row)),
  );
  const due = createSaving<SavedItem, string>(
    {
      ...field("due"),
      ...written,
      async save(day, over, whole) {
        const due_on = day || null;
        await updateSavedItem(whole, row.id, { due_on });
        return { ...over, due_on };
      },
      textOf: ({ due_on }) => due_on ?? "",
      isSame: Object.is,
      join: (_from, mine) => mine,
    },
    row,
    createKeptDraft(client, keptEntryField("due", row)),
  );
  const done = createSaving<SavedItem, boolean>(
    {
      ...field("done"),
      async save(isDone, over, whole) {
        await updateSavedItem(whole, row.id, { done: isDone });
        return { ...over, done_at: isDone ? new Date().toISOString() : null };
      },
      textOf: ({ done_at }) => done_at !== null,
      isSame: Object.is,
      join: (_from, mine) => mine,
      // A list that is there folds the row first.
      onStored: () => isListed() || listChanged(),
    },
    row,
    createKeptDraft(client, keptEntryTick("done", row)),
  );
  let resumed: Promise<void> | null = null;
  const resumeAll = async () => {
    for (const [name, saving] of Object.entries({ memo, due, done })) {
      if (!(await saving.resume())) continue;
      underWay().takeBack(kindOf(name));
      void saving.save().then((isSaved) => isSaved && saving === done && listChanged());
    }
  };
  return {
    memo,
    due,
    done,
    resume() {
      resumed ??= resumeAll();
      return resumed;
    },
  };
}
