import {
  getProject,
  type ProjectDetail,
  setProjectDefaultContext,
} from "@rurove/api-client/resources/projects";
import { useEffect, useEffectEvent, useState } from "react";
import { flushSync } from "react-dom";
import { createKeptDraft } from "../../kept-here/kept-draft";
import { useSelected } from "../../lib/store";
import { askConsent } from "../../navigation/leaving/ask-consent";
import { useLeaveGuard } from "../../navigation/leaving/use-leave-guard";
import { changeOf } from "../../saving/change-texts";
import { createSaving, type Saving } from "../../saving/create-saving";
import { underWay } from "../../saving/under-way";
import { changed } from "../../service/changed";
import { changeErrorCode } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { folderChanged, folderUnsure } from "../page/use-folder";
import { keptFolderBackground } from "./kept-folder-background";

export type FolderBackground = ReturnType<typeof useFolderBackground>;

const backgroundOf = ({ default_context }: ProjectDetail): string => default_context ?? "";

/** Left while it was being saved */
const kindOf = (id: string) => `background ${id}`;

type BackgroundSaving = Saving<ProjectDetail, string>;

function createBackgroundSaving(folder: ProjectDetail): BackgroundSaving {
  const { id } = folder;
  const saving: BackgroundSaving = createSaving<ProjectDetail, string>(
    {
      read: (client) => getProject(client, id),
      async save(text, over, client) {
        const { context } = await setProjectDefaultContext(client, id, text.trim() ? text : null);
        return { ...over, default_context: context };
      },
      texts: changeOf(folder.name),
      editor: () => ({ kind: kindOf(id), saving }),
      readsFirst: true,
      textOf: backgroundOf,
      isSame: (one, other) => one.trim() === other.trim(),
      join: () => null,
      // The rest of the record may be older than what the page shows.
      onStored: ({ default_context }) => folderChanged(id, () => ({ default_context })),
    },
    folder,
    createKeptDraft(getApiClient(), keptFolderBackground(id)),
  );
  return saving;
}

/** What new meetings of the folder begin with, read or being written. */
export function useFolderBackground(folder: ProjectDetail, isGone: boolean) {
  const { id } = folder;
  const [saving] = useState(
    () => underWay().takeBack<BackgroundSaving>(kindOf(id)) ?? createBackgroundSaving(folder),
  );
  const { text, stored, hasChanges, isSaving, problem } = useSelected(saving, (state) => state);
  const [isOpen, setOpen] = useState(false);
  const [hasSaved, setSaved] = useState(false);

  const resume = useEffectEvent(async () => {
    const isUnderWay = saving.getState().isSaving;
    if (saving.getState().hasChanges || (await saving.resume())) setOpen(true);
    if (isUnderWay) void save();
  });
  useEffect(() => void resume(), []);
  useEffect(() => saving.follow(folder), [saving, folder]);

  const discard = () => {
    saving.discard();
    setOpen(false);
  };
  useLeaveGuard(hasChanges && !isSaving ? "unsaved" : null, async (proceed, cancel) => {
    if (!(await askConsent("unsaved"))) return cancel();
    discard();
    proceed();
  });

  const save = async () => {
    const before = saving.getState().text;
    // Somebody else may own the folder by now.
    if (!(await saving.save())) return folderUnsure(id);
    setSaved(true);
    // At once: no key may go into a field whose words have just been saved. Whoever has typed on isn't finished.
    if (saving.getState().text === before) flushSync(() => setOpen(false));
  };
  return {
    /** Where it waits while it is typed */
    place: keptFolderBackground(id),
    canWrite: folder.my_role === "owner" && !isGone,
    isOpen,
    text,
    stored: backgroundOf(folder),
    hasChanges,
    isSaving,
    /** Right after it, until somebody writes again */
    hasSaved,
    errorCode: problem?.kind === "failed" ? changeErrorCode(problem.error) : null,
    /** What a colleague has written meanwhile */
    theirs: problem?.kind === "conflict" ? backgroundOf(stored) : null,
    begin() {
      setSaved(false);
      setOpen(true);
      changed(getProject, id);
    },
    type(next: string) {
      setSaved(false);
      saving.type(() => next);
    },
    save,
    discard,
    /** Ends the choice between the two texts. */
    takeOwn() {
      saving.settle(text);
      return save();
    },
  };
}
