import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import { useEffect, useId, useRef, useState } from "react";
import { usePublishFolderScope } from "../../folder-choice/folder-scope";
import { useFolderName } from "../../folder-choice/use-folder-name";
import { GlossaryEditor } from "../../glossary/glossary-editor";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { useAppRouter } from "../../navigation/route-context";
import type { LoadedAnswer } from "../../service/loaded-answer";
import { Panel, TabBar, useKeptFocus } from "../../ui";
import { SendHistory } from "../history/send-history";
import { FolderMembers } from "../members/folder-members";
import { FolderOverview, type OverviewAnswers } from "../overview/folder-overview";
import { useFolderBackground } from "../settings/use-folder-background";
import { useFolderColor } from "../settings/use-folder-color";
import { FolderHead } from "./folder-head";
import { FolderNotice } from "./folder-notice";
import type { FolderTab } from "./folder-tabs";
import { PhoneFolderHead } from "./phone-folder-head";
import { useFolder } from "./use-folder";
import { useFolderTabs } from "./use-folder-tabs";

interface FolderPageProps {
  loaded: LoadedAnswer<ProjectDetail>;
  overview: OverviewAnswers;
  initialTab: FolderTab;
}

/** One folder: its meetings, what holds for new ones, who sees them, and what was sent from them. */
export function FolderPage({ loaded, overview, initialTab }: FolderPageProps) {
  const t = useTranslations("common.projects");
  const { refresh } = useAppRouter();
  const isPhone = useIsPhone();
  const { folder, isGone } = useFolder(loaded);
  const { tab, tabs, open } = useFolderTabs(folder, initialTab, loaded);
  // What is on its way to the service outlives the tab in which it was chosen or typed.
  const color = useFolderColor(folder);
  const background = useFolderBackground(folder, isGone);
  const [isChangingOwner, setChangingOwner] = useState<string | boolean>(false);
  const panelId = useId();
  usePublishFolderScope(folder.id);
  const area = useRef<HTMLDivElement>(null);
  useKeptFocus(area);

  // Words that were typed stay in sight until somebody gives them up.
  const canGo = isGone && !background.hasChanges && tab !== "glossary";
  useEffect(() => {
    if (canGo) refresh();
  }, [canGo, refresh]);

  const title = useFolderName()(folder);
  const sessions = t("sessionCount", { n: folder.session_count });
  const head = {
    folder,
    title,
    count:
      folder.kind === "personal"
        ? sessions
        : `${t("memberCount", { n: folder.members.length })} · ${sessions}`,
  };
  const changeOwner = () => {
    open("members");
    setChangingOwner(true);
  };
  return (
    <div ref={area} className="max-w-[111.5rem]">
      {isPhone ? <PhoneFolderHead {...head} onChangeOwner={changeOwner} /> : <FolderHead {...head} />}
      <FolderNotice folder={folder} isGone={isGone && !canGo} />
      <Panel className="border-ink-200 max-sm:rounded-none max-sm:border-y max-sm:shadow-none sm:mt-3">
        <div className="px-4 shadow-[inset_0_-1px_var(--color-ink-200)] sm:px-6">
          <TabBar
            value={tab}
            onChange={open}
            items={tabs.map((id) => ({ id, label: t(`tab.${id}`) }))}
            aria={{ label: title, panelId }}
            scrollHint="surface"
          />
        </div>
        <div id={panelId} role="tabpanel" aria-labelledby={`${panelId}-tab-${tab}`}>
          {tab === "overview" && <FolderOverview {...{ folder, color, background }} {...overview} />}
          {tab === "members" && (
            <FolderMembers
              folder={folder}
              isChangingOwner={isChangingOwner}
              onChangingOwner={setChangingOwner}
            />
          )}
          {tab === "glossary" && (
            <div className="px-4 py-4 sm:px-6">
              <GlossaryEditor key={folder.id} folderId={folder.id} />
            </div>
          )}
          {tab === "connectorHistory" && <SendHistory folderId={folder.id} />}
        </div>
      </Panel>
    </div>
  );
}
