import type { MeetingBotPolicy } from "@rurove/api-client/resources/meeting-bots";
import type { MemberQuota } from "@rurove/api-client/resources/member";
import { clsx } from "clsx";
import { VoiceLines } from "../../brand";
import { useTranslations } from "../../messages";
import { Panel } from "../../ui";
import { homeVoices } from "./home-voices";
import { MeetingsHeaderActions } from "./meetings-header-actions";
import { MyQuotaMeters } from "./my-quota-meters";
import { SavedItemsDueCard } from "./saved-items-due-card";
import { useDueItems } from "./use-due-items";
import { useStartOptions } from "./use-start-options";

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
  // Asked here, since the head is built anew when its form changes.
  const startOptions = useStartOptions();
  const dueItems = useDueItems();
  const start = (
    <>
      <h1 className="sr-only">{t("home")}</h1>
      <MeetingsHeaderActions
        hasSeat={quota?.has_seat ?? null}
        botPolicy={botPolicy}
        startOptions={startOptions}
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
        <SavedItemsDueCard entries={dueItems} compact />
      </div>
    );
  }
  return (
    <Panel className="relative flex min-h-37 flex-wrap items-center gap-x-6 gap-y-3 overflow-hidden py-4.5 pr-4.5 pl-6">
      <VoiceLines
        lines={homeVoices}
        width={356}
        height={140}
        step={18}
        className={clsx(
          "absolute top-0 h-full max-xl:hidden",
          // Until it is known whether something is due, its place is kept.
          dueItems?.length === 0 ? "right-6" : "right-[274px]",
        )}
      />
      {/* The drawing fades in beside the buttons, however long their texts are. */}
      <div className="relative z-1 flex flex-col gap-4 bg-surface after:pointer-events-none after:absolute after:inset-y-0 after:left-full after:w-16 after:bg-linear-to-r after:from-surface after:to-transparent">
        {start}
      </div>
      <SavedItemsDueCard entries={dueItems} />
    </Panel>
  );
}
