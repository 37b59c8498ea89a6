import { MEETING_CONTEXT_MAX_LENGTH, type NewSessionContext } from "@rurove/api-client/resources/sessions";
import { useState } from "react";
import type { FolderOption } from "../../folder-choice/folder-choice";
import { useTranslations } from "../../messages";
import { isContextTooLong } from "./meeting-context";
import { type MeetingDraftChoices, useMeetingDraft } from "./use-meeting-draft";

export interface StartFormProps {
  projects: readonly FolderOption[];
  /** Names the member's place, for what this computer remembers */
  preferenceScope: string;
  newContext: NewSessionContext;
  initialProjectId?: string;
}

type Written = { title: string | null; choices: MeetingDraftChoices } | null;

interface StartFormOptions {
  titleMaxLength: number;
  /** From a form that its member had to leave */
  kept: Written;
}

/** What the member says about a meeting that isn't recorded here, whichever way it comes. */
export function useStartForm(
  { projects, preferenceScope, newContext, initialProjectId }: StartFormProps,
  { titleMaxLength, kept }: StartFormOptions,
) {
  const t = useTranslations("common.live");
  const background = useTranslations("common.meetingBackground");
  const draft = useMeetingDraft({
    projects,
    newContext,
    preferenceScope,
    wantedFolderId: initialProjectId ?? null,
    resumed: null,
    kept: kept?.choices,
  });
  // Until the member writes one, the title follows the folder.
  const [ownTitle, setOwnTitle] = useState(kept?.title ?? null);
  const title = ownTitle ?? draft.provisionalTitle.slice(0, titleMaxLength);
  const [isSettingsOpen, setSettingsOpen] = useState(false);
  const { own } = draft.choices.background;

  return {
    draft,
    hasOwnWords: Boolean(ownTitle?.trim() || own?.trim()),
    /** What was written for another file or link makes way for what belongs to this one. */
    take(written: Written) {
      setOwnTitle(written?.title ?? null);
      draft.takeChoices(written?.choices ?? null);
    },
    /** Null: follows the folder */
    ownTitle,
    title,
    isSettingsOpen,
    closeSettings: () => setSettingsOpen(false),
    /** Why it can't go off like this; the settings open where that is to be mended. */
    findFault(): string | null {
      if (!isContextTooLong(draft.context)) return null;
      setSettingsOpen(true);
      return background("tooLongStart", { max: MEETING_CONTEXT_MAX_LENGTH });
    },
    /** For the form */
    formFields: {
      t,
      title,
      setTitle: setOwnTitle,
      titleMaxLength,
      projects: draft.folders,
      projectId: draft.folderId,
      setProjectId: draft.chooseFolder,
      onOpenSettings: () => setSettingsOpen(true),
      seatMissing: !newContext.has_seat,
    },
    /** For the background among the settings */
    backgroundFields: {
      t,
      linkable: draft.linkable,
      linkedId: draft.linkedId,
      chooseLinked: draft.chooseLinked,
      context: draft.context,
      setContext: draft.setContext,
      folderBackground: draft.folderBackground,
    },
  };
}
