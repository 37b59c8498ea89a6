import { ofSession } from "../lib/of-session";
import { createStore, type Store } from "../lib/store";

/** What is still being saved or sent although its editor was closed. */
export interface LeftSave<Editor = unknown> {
  /** Names the kind of editor: the next one of this kind may ask for it. */
  kind: string;
  editor: Editor;
  /** True once the service has everything. Asked again it goes on, or tries once more. */
  save(): Promise<boolean>;
  /** What the member reads then */
  texts: { saved: string; failed: string };
}

interface LeftSavesState {
  underWay: readonly LeftSave[];
  failed: readonly LeftSave[];
  /** The last one that the service has */
  saved: LeftSave | null;
}

export interface LeftSaves extends Store<LeftSavesState> {
  /** Sees to it that it is saved; also for the next try. */
  leave(left: LeftSave): Promise<void>;
  forget(left: LeftSave): void;
  /** For an editor that goes on with it: from then on it tells the member itself. */
  takeBack<Editor>(kind: string, isWanted?: (editor: Editor) => boolean): Editor | undefined;
  isUnderWay(kind: string): boolean;
}

export function createLeftSaves(): LeftSaves {
  const { getState, subscribe, set } = createStore<LeftSavesState>({ underWay: [], failed: [], saved: null });
  const forget = (left: LeftSave) => {
    const { underWay, failed } = getState();
    const isOther = (other: LeftSave) => other !== left;
    set({ underWay: underWay.filter(isOther), failed: failed.filter(isOther) });
  };
  return {
    getState,
    subscribe,
    forget,
    async leave(left) {
      forget(left);
      set({ underWay: [...getState().underWay, left] });
      const isSaved = await left.save();
      if (!getState().underWay.includes(left)) return;
      forget(left);
      set(isSaved ? { saved: left } : { failed: [...getState().failed, left] });
    },
    takeBack<Editor>(kind: string, isWanted: (editor: Editor) => boolean = () => true) {
      const { underWay, failed } = getState();
      const left = [...failed, ...underWay].find(
        (each) => each.kind === kind && isWanted(each.editor as Editor),
      );
      if (left) forget(left);
      return left?.editor as Editor | undefined;
    },
    isUnderWay: (kind) => getState().underWay.some((left) => left.kind === kind),
  };
}

/** Those of whoever is signed in. */
export const leftSaves = ofSession(createLeftSaves);
