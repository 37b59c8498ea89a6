import type { MeetingBotPolicy } from "@rurove/api-client/resources/meeting-bots";
import type { MemberQuota } from "@rurove/api-client/resources/member";
import { VoiceLines } from "../../brand";
import { useTranslations } from "../../messages";
import { Panel } from "../../ui";
import { homeVoices } from "./home-voices";
import { MeetingsHeaderActions } from "./meetings-header-actions";
import { MyQuotaMeters } from "./my-quota-meters";
import { SavedItemsDueCard } from "./saved-items-due-card";

interface MeetingsHeroProps {
  quota: MemberQuota | null;
  botPolicy: MeetingBotPolicy | null;
  folderId: string | null;
  /** One line, to leave the window to the calendar */
  compact: boolean;
}

/** How a meeting starts, what is left for it, and what is due. */
export function MeetingsHero({ quota, botPolicy, folderId, compact }: MeetingsHeroProps) {
  const t = useTranslations("common.sessions");
  const start = (
    <>
      <h1 className="sr-only">{t("home")}</h1>
      <MeetingsHeaderActions
        hasSeat={quota?.has_seat ?? null}
        botPolicy={botPolicy}
        folderId={folderId}
        compact={compact}
      />
      {quota === null && <div className={compact ? "h-11 w-76" : "h-11"} />}
      {quota?.has_seat && <MyQuotaMeters quota={quota} compact={compact} />}
    </>
  );
  if (compact) {
    return (
      <div className="flex min-h-12 flex-wrap items-center gap-x-5 gap-y-1">
        {start}
        <SavedItemsDueCard compact />
      </div>
    );
  }
  return (
    <Panel className="relative flex min-h-35 flex-wrap items-center gap-x-6 gap-y-3 overflow-hidden py-4.5 pr-4.5 pl-6">
      <VoiceLines
        lines={homeVoices}
        width={356}
        height={140}
        step={18}
        className="absolute top-0 right-[274px] h-full max-xl:hidden"
      />
      <div className="z-1 flex flex-col gap-4">{start}</div>
      <SavedItemsDueCard />
    </Panel>
  );
}
