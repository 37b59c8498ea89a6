import type { RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import type { NewSessionContext } from "@rurove/api-client/resources/sessions";
import { useMemo, useState } from "react";
import {
  defaultMeetingTitle,
  type FolderOption,
  lastFolder,
  pickFolderId,
  withPersonalFolderFirst,
} from "../../folder-choice/folder-choice";
import { useDisplayTimeZone } from "../../lib/format";
import { readChoice, storeChoice } from "../../lib/stored-choice";
import { useToday } from "../../lib/use-today";
import { useTranslations } from "../../messages";
import { type ContextDraft, useContextDraft } from "./meeting-context";

/** What the member has chosen and written, for a page that is opened again. */
export interface MeetingDraftChoices {
  folderId: string;
  linkedId: string;
  background: ContextDraft;
}

const NO_BACKGROUND: ContextDraft = { own: null, isCovered: false };

interface MeetingDraftOptions {
  projects: readonly FolderOption[];
  newContext: NewSessionContext;
  /** Without it no folder is remembered */
  preferenceScope: string | null;
  wantedFolderId: string | null;
  resumed: RecordingRecoveryInfo | null;
  kept?: MeetingDraftChoices | null;
}

export type MeetingDraft = ReturnType<typeof useMeetingDraft>;

/** Name, folder and background of a meeting; everything has a sensible value before anybody looks at it. */
export function useMeetingDraft({
  projects,
  newContext,
  preferenceScope,
  wantedFolderId,
  resumed,
  kept = null,
}: MeetingDraftOptions) {
  const t = useTranslations("common.live");
  // The page may wait overnight for its meeting.
  const today = useToday(useDisplayTimeZone());
  const [text, setText] = useState(resumed?.title ?? "");

  const folders = useMemo(() => withPersonalFolderFirst(projects, t("personalName")), [projects, t]);
  const [chosenId, setFolderId] = useState(() =>
    pickFolderId(
      folders,
      wantedFolderId ?? kept?.folderId ?? null,
      preferenceScope && readChoice(lastFolder, preferenceScope),
    ),
  );
  // Others may take it away while the page is open.
  const folder = folders.find(({ id }) => id === chosenId) ?? folders[0];
  const folderId = folder?.id ?? "";
  const linkable = newContext.linkable.filter(({ project_id }) => project_id === folderId);
  // It may have gone meanwhile, or belong to another folder than the one that is wanted now.
  const [linkedId, setLinkedId] = useState(() => linkable.find(({ id }) => id === kept?.linkedId)?.id ?? "");
  // A meeting that exists keeps its name, whatever language the page goes on in.
  const [madeTitle, setMadeTitle] = useState<string | null>(null);
  const provisionalTitle = madeTitle ?? defaultMeetingTitle(folder?.name ?? "", today);

  const folderBackground = newContext.project_default_contexts[folderId] ?? "";
  const inheritedFrom = (meetingId: string) => linkable.find(({ id }) => id === meetingId)?.inherited_context;
  const background = useContextDraft(inheritedFrom(linkedId) || folderBackground, {
    // A meeting that is there already has its own, also when that is none.
    own: kept?.background.own ?? (resumed ? (resumed.context ?? "") : null),
    isCovered: kept?.background.isCovered === true && linkedId !== "",
  });

  return {
    /** As it was written; empty: the service finds one */
    titleText: text,
    setTitle: setText,
    title: text.trim() || provisionalTitle,
    provisionalTitle,
    folders,
    folder,
    folderId,
    chooseFolder(id: string) {
      setFolderId(id);
      setLinkedId("");
      background.cover(false);
    },
    /** The meeting exists now. */
    settle() {
      setMadeTitle(provisionalTitle);
      if (preferenceScope) storeChoice(lastFolder, folderId, preferenceScope);
    },
    folderBackground,
    /** Earlier meetings of the folder, which this one can continue */
    linkable,
    linkedId,
    chooseLinked(id: string) {
      setLinkedId(id);
      background.cover(Boolean(inheritedFrom(id)));
    },
    context: background.context,
    setContext: background.setContext,
    choices: { folderId, linkedId, background: background.draft } satisfies MeetingDraftChoices,
    /** Takes over what was written elsewhere; without it the background begins anew. */
    takeChoices(choices: MeetingDraftChoices | null) {
      if (choices) setFolderId(choices.folderId);
      setLinkedId(choices?.linkedId ?? "");
      background.setDraft(choices?.background ?? NO_BACKGROUND);
    },
  };
}
