import type { RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import type { NewSessionContext } from "@rurove/api-client/resources/sessions";
import { useMemo, useState } from "react";
import { useDisplayTimeZone } from "../../lib/format";
import { readStoredText, storeText } from "../../lib/stored-text";
import { useTranslations } from "../../messages";
import {
  defaultMeetingTitle,
  type FolderOption,
  folderPreferenceKey,
  pickFolderId,
  withPersonalFolderFirst,
} from "./folder-choice";
import { useContextDraft } from "./meeting-context";

interface MeetingDraftOptions {
  projects: readonly FolderOption[];
  newContext: NewSessionContext;
  /** Without it no folder is remembered */
  preferenceScope: string | null;
  wantedFolderId: string | null;
  resumed: RecordingRecoveryInfo | null;
}

export type MeetingDraft = ReturnType<typeof useMeetingDraft>;

/** Name, folder and background of a meeting; everything has a sensible value before anybody looks at it. */
export function useMeetingDraft({
  projects,
  newContext,
  preferenceScope,
  wantedFolderId,
  resumed,
}: MeetingDraftOptions) {
  const t = useTranslations("common.live");
  const zone = useDisplayTimeZone();
  const [openedAt] = useState(() => new Date());
  const [text, setText] = useState(resumed?.title ?? "");
  const [linkedId, setLinkedId] = useState("");

  const folders = useMemo(() => withPersonalFolderFirst(projects, t("personalName")), [projects, t]);
  const preferenceKey = folderPreferenceKey(preferenceScope);
  const [folderId, setFolderId] = useState(() =>
    pickFolderId(folders, wantedFolderId, preferenceKey && readStoredText(preferenceKey)),
  );
  const folder = folders.find(({ id }) => id === folderId);
  const provisionalTitle = defaultMeetingTitle(folder?.name ?? "", openedAt, zone);

  const folderBackground = newContext.project_default_contexts[folderId] ?? "";
  const inheritedFrom = (meetingId: string) =>
    newContext.linkable.find(({ id }) => id === meetingId)?.inherited_context;
  const background = useContextDraft(
    inheritedFrom(linkedId) || folderBackground,
    resumed?.context ?? undefined,
  );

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
    rememberFolder() {
      if (preferenceKey) storeText(preferenceKey, folderId);
    },
    folderBackground,
    linkedId,
    chooseLinked(id: string) {
      setLinkedId(id);
      background.cover(Boolean(inheritedFrom(id)));
    },
    context: background.context,
    setContext: background.setContext,
  };
}
