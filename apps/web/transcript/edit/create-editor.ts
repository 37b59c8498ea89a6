import { createContext } from "react";
import { useRequiredContext } from "../../lib/use-required-context";
import { createTranscriptReader, type TranscriptView } from "../speakers/transcript-view";
import { createCutting } from "./create-cutting";
import { createEditing, type Editing, type EditingOptions } from "./create-editing";
import { createReplacing } from "./create-replacing";
import { createNaming, type Naming } from "./naming/create-naming";

/** What can be done in the editor. It never changes, so thousands of rows can take it without being drawn anew. */
export interface Editor {
  editing: Editing;
  cutting: ReturnType<typeof createCutting>;
  replacing: ReturnType<typeof createReplacing>;
  /** Null where speakers can't be named */
  naming: Naming | null;
  /** The transcript as it is read now */
  view: () => TranscriptView;
}

export function createEditor({ hasNaming, ...options }: EditingOptions & { hasNaming: boolean }): Editor {
  const editing = createEditing(options);
  const read = createTranscriptReader(hasNaming);
  const view = () => {
    const { segments, speakers } = editing.store.getState();
    return read(segments, speakers);
  };
  return {
    editing,
    cutting: createCutting(editing, options.t),
    replacing: createReplacing(editing, options.t),
    naming: hasNaming ? createNaming(editing, view, options.t) : null,
    view,
  };
}

export const EditorContext = createContext<Editor | null>(null);
export const useEditor = () => useRequiredContext(EditorContext, "the transcript editor");

/** One speaker picker is open at a time. */
export const PICKER_ID = "speaker-picker";
