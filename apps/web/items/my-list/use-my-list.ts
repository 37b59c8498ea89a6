import {
  getSavedItemsSummary,
  listSavedItems,
  removeSavedItem,
  type SavedItem,
  type SavedItemPage,
  saveItem,
} from "@rurove/api-client/resources/items";
import type { ProjectList } from "@rurove/api-client/resources/projects";
import { useEffect, useRef, useState } from "react";
import { useDisplayTimeZone } from "../../lib/format";
import { useIsHere } from "../../lib/use-is-here";
import { useReturnOrNewDay } from "../../lib/use-return-or-new-day";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { useAddressView } from "../../navigation/use-address-view";
import { savedChanged } from "../../saved-items/saved-changed";
import { changeOf } from "../../saving/change-texts";
import { type Change, sendChange } from "../../saving/send-change";
import { changed, changedPart } from "../../service/changed";
import { type LoadedAnswer, useLoadedAnswer } from "../../service/loaded-answer";
import { truncateTitle } from "../../ui";
import { useListNotice } from "../list/use-list-notice";
import { createEntryEdits, type EntryEdits, listChanged } from "./entry-edits";
import { focusNeighbour } from "./focus-neighbour";
import { type MyListView, myListAddress } from "./my-list-view";

export interface LoadedMyList {
  view: MyListView;
  loaded: LoadedAnswer<SavedItemPage | undefined>;
  loadedFolders: LoadedAnswer<ProjectList | undefined>;
}

/** How a row goes: it gets its stamp or loses it, and then folds. */
export type Motion = "pressing" | "releasing" | "leaving";
const MOTION_MS = { pressing: 680, releasing: 480, leaving: 270 } satisfies Record<Motion, number>;

const pause = (motion: Motion) =>
  new Promise((resolve) => {
    const isQuiet = matchMedia("(prefers-reduced-motion: reduce)").matches;
    setTimeout(resolve, isQuiet ? 0 : MOTION_MS[motion]);
  });

/** The member's own list with all that can be done in it, for both layouts */
export function useMyList({ view: shown, loaded, loadedFolders }: LoadedMyList) {
  const t = useTranslations("common.myList.notice");
  const isPhone = useIsPhone();
  const notice = useListNotice();
  const list = useLoadedAnswer(loaded);
  const address = useAddressView(myListAddress, shown);
  useReturnOrNewDay(useDisplayTimeZone(), () => changed(listSavedItems));
  const [motions, setMotions] = useState<Readonly<Record<string, Motion>>>({});
  /** The entry that is being sent, and the control that it began with */
  const [sending, setSending] = useState<{ row: SavedItem; opener: HTMLElement } | null>(null);
  const isHere = useIsHere();
  const [edits] = useState(() => new Map<string, EntryEdits>());
  const isUnderPointer = useRef(false);
  /** Ticked, and still there: the next row would come under the pointer and look ticked. */
  const [staying] = useState(() => new Map<string, SavedItem>());
  const move = (id: string, motion: Motion | null) =>
    setMotions(({ [id]: _, ...others }) => (motion ? { ...others, [id]: motion } : others));

  const editsOf = (row: SavedItem): EntryEdits => {
    const known = edits.get(row.id) ?? createEntryEdits(row, isHere);
    edits.set(row.id, known);
    return known;
  };
  const items = list.data?.items;
  // biome-ignore lint/correctness/useExhaustiveDependencies: `editsOf` reads nothing else that changes
  useEffect(() => {
    for (const row of items ?? []) {
      const entry = editsOf(row);
      void entry.resume();
      entry.memo.follow(row);
      entry.due.follow(row);
      // A ticked row stays as it was until it goes.
      if (!motions[row.id]) entry.done.follow(row);
    }
  }, [items]);

  const named = ({ title }: SavedItem) => ({ title: isPhone ? truncateTitle(title) : title });

  const fail = (error: unknown) => {
    notice.showError(error);
    // It may have been done all the same, or another window was faster.
    changed(listSavedItems);
  };

  /** Folds a row that belongs here no longer. The service's answer follows. */
  const leave = async ({ id }: SavedItem, byKeyboard: boolean) => {
    if (byKeyboard) focusNeighbour(id);
    move(id, "leaving");
    await pause("leaving");
    changedPart(listSavedItems, (page) => {
      const rest = page.items.filter((item) => item.id !== id);
      return { ...page, items: rest, total: page.total - page.items.length + rest.length };
    });
    move(id, null);
    listChanged();
  };

  const undoWith = ({ id }: SavedItem, undo: () => Promise<unknown>) => ({
    undoLabel: t("undo"),
    async onUndo() {
      try {
        await undo();
        if (staying.delete(id)) move(id, null);
        listChanged();
        notice.show({ message: t("undone") });
      } catch (error) {
        fail(error);
      }
    },
  });

  const setDone = async (row: SavedItem, isDone: boolean) => {
    const { done } = editsOf(row);
    done.type(() => isDone);
    if (await done.save()) return;
    const { problem } = done.getState();
    // Whoever has gone on is told there, and can try once more.
    if (isHere()) done.discard();
    if (problem?.kind === "failed") throw problem.error;
  };
  const change = <Result>(row: SavedItem, how: Pick<Change<Result>, "send" | "onDone">) =>
    sendChange({ of: `saved item ${row.id}`, texts: changeOf(row.title), ifLost: "again", ...how }, isHere);

  return {
    ...address,
    shown,
    list,
    folders: useLoadedAnswer(loadedFolders).data?.projects ?? [],
    notice,
    motions,
    editsOf,
    sending,
    send: (row: SavedItem, opener: HTMLElement) => setSending({ row, opener }),
    endSending: () => setSending(null),

    /** Spread on what holds the rows */
    pointer: {
      // Tells of a list that appears under a resting pointer, too.
      onPointerOver() {
        isUnderPointer.current = true;
      },
      onPointerLeave() {
        isUnderPointer.current = false;
        for (const row of staying.values()) void leave(row, false);
        staying.clear();
      },
    },

    async toggleDone(row: SavedItem, byKeyboard: boolean): Promise<void> {
      const isTakenBack = staying.delete(row.id);
      if (motions[row.id] && !isTakenBack) return;
      const isDone = (row.done_at === null) !== isTakenBack;
      const motion = isDone ? "pressing" : "releasing";
      move(row.id, motion);
      try {
        await Promise.all([setDone(row, isDone), pause(motion)]);
      } catch (error) {
        move(row.id, null);
        return fail(error);
      }
      changed(getSavedItemsSummary);
      if (isTakenBack) {
        move(row.id, null);
        return notice.show({ message: t("undone") });
      }
      notice.show({
        message: t(isDone ? "done" : "reopened", named(row)),
        ...undoWith(row, () => setDone(row, !isDone)),
      });
      if (isUnderPointer.current && !byKeyboard) staying.set(row.id, row);
      else await leave(row, byKeyboard);
    },

    async remove(row: SavedItem, byKeyboard: boolean): Promise<void> {
      const { memo, due, done } = editsOf(row);
      // What was typed last must neither arrive after the removal nor be missing when it is undone.
      await Promise.all([memo.save(), due.save()]);
      const entry = {
        done: done.getState().text,
        due_on: due.getState().text || null,
        memo: memo.getState().text.trim() || null,
      };
      try {
        await change(row, {
          send: (client) => removeSavedItem(client, row.id, true),
          onDone: () => isHere() || savedChanged([row.id], false),
        });
      } catch (error) {
        return fail(error);
      }
      memo.discard();
      due.discard();
      edits.delete(row.id);
      notice.show({
        message: t("removed", named(row)),
        ...undoWith(row, () =>
          change(row, {
            send: (client) => saveItem(client, row.id, entry),
            onDone: () => savedChanged([row.id], true),
          }),
        ),
      });
      await leave(row, byKeyboard);
      savedChanged([row.id], false);
    },
  };
}

export type MyList = ReturnType<typeof useMyList>;
