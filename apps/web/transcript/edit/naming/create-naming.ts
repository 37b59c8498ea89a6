import {
  SPEAKER_UNKNOWN,
  type TranscriptEditRequest,
  type TranscriptSegment,
} from "@rurove/api-client/resources/transcript";
import { formatRecordingTime } from "../../../lib/format-recording-time";
import { readChoice, storeChoice, storedSwitch } from "../../../lib/stored-choice";
import type { Translator } from "../../../messages";
import type { SpeakerLabel } from "../../speakers/resolve-speaker-labels";
import type { TranscriptView } from "../../speakers/transcript-view";
import type { Editing } from "../create-editing";
import type { FocusTarget } from "../editor-state";
import { countMemberPick } from "./member-picks";
import type { SpeakerPick } from "./naming-state";
import { walkPosition } from "./walk-position";

export const hiddenApplyAllNotice = storedSwitch("dk.speakerNames.hideApplyAllNotice", false, {
  on: "true",
  off: "",
});

export type SpeakerChoice =
  /** A speaker of this meeting */
  | { to: { key: string } }
  /** A new name, or that of a member */
  | { to: { name: string }; member?: string }
  | { reset: true };

export interface ShownSpeaker {
  label: SpeakerLabel;
  /** Sentences */
  count: number;
}

interface SpeakerReset {
  label: string;
  done: string;
}

export type Naming = ReturnType<typeof createNaming>;

/** Names speakers, merges them, moves what they said to somebody else, and takes all that back. */
export function createNaming(
  editing: Editing,
  view: () => TranscriptView,
  t: Translator<"common.transcriptEdit">,
) {
  const { store, run } = editing;
  const { getState, set } = store;

  const focusOf = ({ anchor, isSentence }: Pick<SpeakerPick, "anchor" | "isSentence">): FocusTarget[] => [
    ...(isSentence ? [] : [`speaker:${anchor}` as const]),
    `row:${anchor}`,
    "close",
  ];
  const saidBy = (key: string) => {
    const { labels } = view();
    return getState().segments.filter((segment) => labels.keyOf(segment) === key);
  };
  const affected = ({ scope, key, ids }: SpeakerPick): readonly TranscriptSegment[] =>
    scope === "all" ? saidBy(key) : getState().segments.filter(({ id }) => ids.includes(id));

  const speakerName = ({ name, number }: SpeakerLabel): string =>
    name ? t("speakers.quoted", { name }) : t("speakers.number", { n: number ?? 0 });

  const resetOf = (key: string): SpeakerReset | null => {
    const rows = getState().speakers?.speakers ?? [];
    const row = rows.find((other) => other.key === key);
    const merged = rows.filter(({ merged_into }) => merged_into === key);
    if (!(row?.given && row.name !== null) && merged.length === 0) return null;
    if (row && row.number !== null)
      return { label: t("speakers.resetMade"), done: t("speakers.resetMadeDone") };
    const { labels } = view();
    const speakers = [key, ...merged.filter(({ number }) => number === null).map((other) => other.key)]
      .map((speaker) => labels.numberOf(speaker) ?? 0)
      .sort((a, b) => a - b)
      .map((n) => t("speakers.number", { n }))
      .join(t("speakers.separator"));
    return { label: t("speakers.reset", { speakers }), done: t("speakers.resetDone", { speakers }) };
  };

  const open = (ids: readonly string[], isSentence: boolean) => {
    const { picker, lock } = getState();
    const anchor = ids[0] ?? "";
    if (picker?.anchor === anchor && picker.isSentence === isSentence) return close(true);
    if (lock || editing.isBusy() || !editing.leaveSentence()) return;
    const first = editing.find(anchor);
    if (!first) return;
    const key = view().labels.keyOf(first);
    const isPart = !isSentence && key !== SPEAKER_UNKNOWN && ids.length < saidBy(key).length;
    const scope = isSentence || isPart || key === SPEAKER_UNKNOWN ? "paragraph" : "all";
    set({
      picker: { anchor, isSentence, key, ids, scope, isPart },
      ...(isSentence && { selectedId: anchor }),
    });
    editing.play([anchor]);
  };
  const close = (returnsFocus: boolean) => {
    const { picker } = getState();
    if (picker) set({ picker: null, ...(returnsFocus && { focus: focusOf(picker) }) });
  };

  const requestFor = (picker: SpeakerPick, choice: SpeakerChoice): TranscriptEditRequest =>
    "reset" in choice
      ? { kind: "speaker_reset", key: picker.key }
      : {
          kind: "speaker",
          from: picker.key,
          segment_ids: picker.scope === "all" ? null : [...picker.ids],
          to: "key" in choice.to ? { key: choice.to.key } : { name: choice.to.name },
        };

  /** Everything that a reset may give back to somebody else */
  const heldByReset = (key: string): readonly TranscriptSegment[] => {
    const { labels } = view();
    const merged = getState().speakers?.speakers.filter(({ merged_into }) => merged_into === key) ?? [];
    const keys = [key, ...merged.map((row) => row.key)];
    return getState().segments.filter(
      (segment) => keys.includes(segment.speaker_key) || keys.includes(labels.keyOf(segment)),
    );
  };

  const choose = (choice: SpeakerChoice) => {
    const { picker, lock } = getState();
    if (!picker || lock) return;
    const isReset = "reset" in choice;
    const reset = isReset ? resetOf(picker.key) : null;
    const changed = affected(picker);
    const holds = (isReset ? heldByReset(picker.key) : changed).map(({ id }) => id);
    close(true);
    void run(
      async () => {
        const { ids, undo } = await editing.change(requestFor(picker, choice));
        if ("member" in choice && choice.member) countMemberPick(choice.member);
        const first = editing.find(changed[0]?.id ?? null);
        if (ids.length === 0 || !first) return;
        if (reset) return set({ snack: { message: reset.done, undo } });

        const label = view().labels.of(first);
        const done = { count: changed.length, speaker: speakerName(label) };
        if (picker.scope === "all" && picker.isPart && !readChoice(hiddenApplyAllNotice))
          set({
            snack: null,
            reminder: {
              title: t("speakers.notice.title", done),
              target: label.key,
              ids: changed.map(({ id }) => id),
              undo,
              anchor: picker.anchor,
            },
          });
        else set({ snack: { message: t("speakers.done", done), undo } });
      },
      { holds, refusedFocus: focusOf(picker) },
    );
  };

  const goTo = (index: number, focus: readonly FocusTarget[]) => {
    const { walk } = getState();
    const card = walk && walkPosition(walk, view()).cards[index];
    if (!walk || !card?.[0]) return set({ focus });
    set({ walk: { ...walk, current: card[0].id }, target: { key: card[0].id, keepsFocus: true }, focus });
    editing.play(card.map(({ id }) => id));
  };

  return {
    /** Pressed again, it closes. */
    openForCard: (ids: readonly string[]) => open(ids, false),
    openForSentence: (id: string) => open([id], true),
    close,
    setScope(scope: SpeakerPick["scope"]) {
      const { picker } = getState();
      if (picker) set({ picker: { ...picker, scope } });
    },
    affected,
    resetOf,
    /** Says which sentences a choice would change. */
    scopeSentence(picker: SpeakerPick): string | null {
      const changed = affected(picker);
      const [first, last] = [changed[0], changed.at(-1)];
      if (picker.isSentence || !first || !last) return null;
      if (!picker.isPart && picker.key !== SPEAKER_UNKNOWN) return null;
      const [from, to] = [first, last].map(({ t_start_ms }) =>
        t_start_ms === null ? null : formatRecordingTime(t_start_ms),
      );
      if (picker.scope === "paragraph")
        return from ? t("speakers.scope.paragraphAt", { time: from }) : t("speakers.scope.paragraphNoTime");
      if (!from || !to) return t("speakers.scope.allNoTime", { count: changed.length });
      return from === to
        ? t("speakers.scope.allAt", { time: from })
        : t("speakers.scope.allSpan", { start: from, end: to });
    },
    /** Everybody who speaks, by number */
    shownSpeakers(): ShownSpeaker[] {
      const { labels, labelOf } = view();
      const speakers = new Map<string, ShownSpeaker>();
      for (const segment of getState().segments) {
        const key = labels.keyOf(segment);
        const known = speakers.get(key);
        if (known) known.count += 1;
        else speakers.set(key, { label: labelOf(segment), count: 1 });
      }
      return [...speakers.values()].sort((a, b) => (a.label.number ?? 0) - (b.label.number ?? 0));
    },
    choose,

    closeReminder({ review, hide }: { review: boolean; hide: boolean }) {
      const { reminder } = getState();
      if (!reminder) return;
      if (hide) storeChoice(hiddenApplyAllNotice, true);
      if (!review) {
        set({ reminder: null, focus: focusOf({ ...reminder, isSentence: false }) });
        return;
      }
      const { target, ids } = reminder;
      set({ reminder: null, walk: { target, ids: new Set(ids), current: null } });
      goTo(0, ["walk-next", "walk-end"]);
    },
    undoReminder() {
      const { reminder } = getState();
      if (!reminder?.undo) return;
      const { undo, ids } = reminder;
      void run(
        async () => {
          set({ reminder: null, focus: focusOf({ ...reminder, isSentence: false }) });
          await editing.takeBack(undo);
        },
        { holds: ids },
      );
    },
    goTo,
    endWalk() {
      const { walk } = getState();
      if (!walk) return;
      const card = walkPosition(walk, view()).current;
      set({ walk: null, focus: card?.[0] ? focusOf({ anchor: card[0].id, isSentence: false }) : ["close"] });
    },
  };
}
