import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import type { Translator } from "../../messages";
import { findMatchRanges, findReplaceable } from "../sentence/find-match-ranges";
import type { Editing } from "./create-editing";
import { CLOSED_SEARCH, type EditorState } from "./editor-state";

const NOT_REPLACED = { replaced: null, replaceNote: null };

/** The sentences that hold what is searched for. What is cut doesn't count. */
export const findMatches = (
  segments: readonly TranscriptSegment[],
  { open, query }: EditorState["search"],
): readonly TranscriptSegment[] =>
  open && query.trim() !== ""
    ? segments.filter(({ cut, text_ja }) => !cut && findReplaceable(text_ja, query).length > 0)
    : [];

/** An input method writes ２番 where the transcript has 2番, and the service replaces only what it is sent. */
function spelledAs(segments: readonly TranscriptSegment[], typed: string): string {
  const texts = segments.flatMap(({ cut, text_ja }) => (cut ? [] : text_ja));
  if (texts.some((text) => findReplaceable(text, typed).length > 0)) return typed;
  for (const text of texts) {
    const [found] = findMatchRanges(text, typed);
    if (found) return text.slice(...found);
  }
  return typed;
}

/**
 * Whether a match is left that doesn't stand in its replacement already: "Tanaka" that became "Mr Tanaka" is found again,
 * but done. Case doesn't count when searching, but it does here.
 */
export function wouldChange(text: string, query: string, replacement: string): boolean {
  const done = findReplaceable(text, replacement).filter(
    ([start, end]) => text.slice(start, end) === replacement.trim(),
  );
  return findReplaceable(text, query).some(
    ([start, end]) => !done.some(([from, to]) => from <= start && end <= to),
  );
}

/** Finds a word that was misheard again and again, and puts the right one in its place. */
export function createReplacing(editing: Editing, t: Translator<"common.transcriptEdit">) {
  const { store, run } = editing;
  const { getState, set } = store;

  const change = (search: Partial<EditorState["search"]>) =>
    set({ search: { ...getState().search, ...search }, ...NOT_REPLACED });

  const replace = (ids: readonly string[]) => {
    const { search, lock } = getState();
    const { query, replacement } = search;
    if (ids.length === 0 || replacement.trim() === "" || lock) return;
    // A short word may be in thousands of sentences.
    const asked = new Set(ids);
    const eligible = () =>
      getState().segments.filter(
        ({ id, cut, text_ja }) => asked.has(id) && !cut && wouldChange(text_ja, query, replacement),
      );
    void run(
      async () => {
        set({ savedId: null });
        const targets = eligible().map(({ id, text_ja }) => ({ segment_id: id, expected_text: text_ja }));
        if (targets.length === 0) return set({ replaceNote: t("replace.nothing", { word: replacement }) });
        const { ids: changed, undo } = await editing.change({ kind: "replace", query, replacement, targets });
        set({ replaceNote: null });
        if (changed.length === 0) return;
        set({ replaced: { ids: changed, word: replacement, undo }, focus: ["undo-replace"] });
      },
      {
        savesFirst: true,
        holds: eligible().map(({ id }) => id),
        rewrites: true,
        refusedFocus: ["search", "close"],
      },
    );
  };

  return {
    toggle() {
      if (editing.isBusy()) return;
      set({ savedId: null });
      if (getState().search.open) return set({ search: { ...getState().search, open: false } });
      if (!editing.leaveSentence()) return;
      set({ picker: null, search: { ...getState().search, open: true }, focus: ["search"] });
    },
    close: () => set({ search: CLOSED_SEARCH, ...NOT_REPLACED, focus: ["search-toggle"] }),
    search: (typed: string) => change({ typed, query: spelledAs(getState().segments, typed) }),
    replaceWith: (replacement: string) => change({ replacement }),
    setReplacing(replaceOn: boolean) {
      change({ replaceOn });
      if (replaceOn) set({ focus: ["replacement"] });
    },
    /** Shows a match without opening it for correction. */
    jump(id: string) {
      if (!editing.leaveSentence()) return;
      set({ selectedId: id, target: { key: id, keepsFocus: true } });
      editing.play([id]);
    },
    replace,
    /** Everything that matches now: the list may still be a moment behind the words. */
    replaceAll() {
      const { segments, search } = getState();
      replace(findMatches(segments, search).map(({ id }) => id));
    },
    undo() {
      const { replaced } = getState();
      if (!replaced?.undo) return;
      const { ids, undo } = replaced;
      void run(
        async () => {
          const skipped = await undo();
          set({
            replaced: null,
            replaceNote: skipped > 0 ? t("undoSkipped", { count: skipped }) : null,
            focus: ["search"],
          });
        },
        { savesFirst: true, holds: ids, rewrites: true },
      );
    },
  };
}
