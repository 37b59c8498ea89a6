import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import type { Translator } from "../../messages";
import type { Editing } from "./create-editing";
import { CLOSED_SEARCH, type EditorState } from "./editor-state";

/** From the first to the last picked sentence, both included; empty when one of them has gone. */
export function pickedSegments({
  segments,
  pick,
}: Pick<EditorState, "segments" | "pick">): TranscriptSegment[] {
  if (!pick) return [];
  const ends = [pick.anchor, pick.end].map((id) => segments.findIndex((segment) => segment.id === id));
  return ends.includes(-1) ? [] : segments.slice(Math.min(...ends), Math.max(...ends) + 1);
}

/** Picks a stretch of talk and leaves it out of the minutes, or takes that back. */
export function createCutting(editing: Editing, t: Translator<"common.transcriptEdit">) {
  const { store, run, change } = editing;
  const { getState, set } = store;

  const leave = () => set({ isCutting: false, pick: null, focus: ["cut"] });

  return {
    enter() {
      if (editing.isBusy() || getState().lock) return;
      set({ savedId: null });
      // An emptied sentence was on its way to being cut.
      if (!editing.leaveSentence()) editing.cancelSentence();
      set({
        picker: null,
        selectedId: null,
        pick: null,
        snack: null,
        search: CLOSED_SEARCH,
        replaced: null,
        replaceNote: null,
        isCutting: true,
        focus: ["cut-cancel"],
      });
    },
    leave,
    pick(id: string) {
      const { pick } = getState();
      const isSingle = pick && pick.anchor === pick.end && editing.find(pick.anchor);
      if (!isSingle) set({ pick: { anchor: id, end: id } });
      else set({ pick: pick.anchor === id ? null : { anchor: pick.anchor, end: id } });
    },
    unpick: () => set({ pick: null }),
    repick() {
      const [first] = pickedSegments(getState());
      set({ pick: null, focus: first ? [`row:${first.id}`, "cut-cancel"] : ["cut-cancel"] });
    },
    apply() {
      const picked = pickedSegments(getState());
      if (picked.length === 0) return;
      const segment_ids = picked.map(({ id }) => id);
      const kind = picked.every(({ cut }) => cut) ? "uncut" : "cut";
      void run(
        async () => {
          const { ids, undo } = await change({ kind, segment_ids });
          leave();
          if (ids.length === 0) return;
          const message = t(kind === "cut" ? "cutDone" : "uncutDone", { count: ids.length });
          set({ snack: { message, undo }, focus: ["undo"] });
        },
        { holds: segment_ids, refusedFocus: ["cut-apply", "cut-cancel"] },
      );
    },
    /** From a cut sentence itself */
    uncut(segment_ids: readonly string[]) {
      const { lock, selectedId } = getState();
      const row = segment_ids.find((id) => id === selectedId) ?? segment_ids[0];
      if (lock || !row) return;
      set({ savedId: null });
      void run(
        async () => {
          await change({ kind: "uncut", segment_ids: [...segment_ids] });
          set({ focus: [`row:${row}`, "close"] });
        },
        { holds: segment_ids, refusedFocus: [`row:${row}`, "close"] },
      );
    },
  };
}
