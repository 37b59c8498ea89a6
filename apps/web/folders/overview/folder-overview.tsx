import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import type { MeetingList } from "@rurove/api-client/resources/sessions";
import type { MinutesTemplateCatalog } from "@rurove/api-client/resources/templates";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import type { LoadedAnswer } from "../../service/loaded-answer";
import { BackgroundSetting } from "../settings/background-setting";
import { ColorSetting } from "../settings/color-setting";
import { TemplateSetting } from "../settings/template-setting";
import type { FolderBackground } from "../settings/use-folder-background";
import type { FolderColorChoice } from "../settings/use-folder-color";
import { FolderFacts } from "./folder-facts";
import { RecentMeetings } from "./recent-meetings";
import { StartRow } from "./start-row";

/** What the overview shows besides the folder itself */
export interface OverviewAnswers {
  meetings: LoadedAnswer<MeetingList | undefined>;
  templates: LoadedAnswer<MinutesTemplateCatalog | undefined>;
}

interface FolderOverviewProps extends OverviewAnswers {
  folder: ProjectDetail;
  color: FolderColorChoice;
  background: FolderBackground;
}

/** The meetings, and beside them what holds for new ones. */
export function FolderOverview({ folder, meetings, templates, color, background }: FolderOverviewProps) {
  const t = useTranslations("common.projects");
  const isPhone = useIsPhone();
  const isOwner = folder.my_role === "owner";
  return (
    <div className="min-[1100px]:grid min-[1100px]:grid-cols-[minmax(0,1fr)_448px] 3xl:grid-cols-[minmax(0,1fr)_54rem]">
      <div className="p-4 sm:px-6 sm:py-5">
        {!isPhone && <StartRow folderId={folder.id} quiet={background.isOpen} />}
        <RecentMeetings folderId={folder.id} loaded={meetings} />
      </div>
      <div className="flex flex-col border-ink-200 p-4 max-[1100px]:border-t max-sm:mx-4 max-sm:px-0 sm:px-6 sm:py-5 min-[1100px]:border-l">
        <h2 className="mb-2 font-semibold text-md">{t("defaultsTitle")}</h2>
        <div className="divide-y divide-ink-200 3xl:grid 3xl:grid-cols-2 3xl:gap-x-10 3xl:divide-y-0">
          <div className="divide-y divide-ink-200 *:py-3.5 *:first:pt-0">
            <TemplateSetting folder={folder} loaded={templates} />
            <BackgroundSetting background={background} />
          </div>
          <div className="divide-y divide-ink-200 *:py-3.5 3xl:*:first:pt-0 *:last:pb-0">
            {isOwner && <ColorSetting choice={color} />}
            <FolderFacts folder={folder} />
          </div>
        </div>
      </div>
    </div>
  );
}
