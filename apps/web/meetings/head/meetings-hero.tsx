import type { MeetingBotPolicy } from "@rurove/api-client/resources/meeting-bots";
import type { MemberQuota } from "@rurove/api-client/resources/member";
import { clsx } from "clsx";
import { memo } from "react";
import { type VoiceLine, VoiceLines } from "../../brand";
import { useTranslations } from "../../messages";
import { useStartOptions } from "../../recording-parts/start-menu/use-start-options";
import { useDueItems } from "../../saved-items/use-due-items";
import { Panel } from "../../ui";
import { MeetingsHeaderActions } from "./meetings-header-actions";
import { MyQuotaMeters } from "./my-quota-meters";
import { SavedItemsDueCard } from "./saved-items-due-card";

/** In the head of the meetings home: seven voices, in px of a drawing of 356 by 140. */
const homeVoices: readonly VoiceLine[] = [
  { wave: [49.1, 48.5, 55.9, 62.6, 54.9, 39.3, 30.3, 27.9, 25.5, 22.9, 22.2, 22], end: 338.2 },
  { wave: [77.8, 69.6, 52.2, 38.8, 36.5, 41.3, 44.9, 44.3, 42, 40, 38.6, 38], end: 350.7, sky: true },
  { wave: [70.8, 71.3, 68.5, 55.8, 45.2, 47.7, 55.8, 58.6, 56.8, 55.3, 54.5, 54], end: 327.5 },
  { wave: [62.3, 50.5, 51.1, 60.2, 68, 70.5, 70.5, 71.4, 72.3, 71.6, 70.3, 70], end: 350.7 },
  { wave: [98.3, 85.8, 70.8, 65.6, 70.1, 76, 78.9, 81, 84, 86.1, 86.2, 86], end: 338.2, sky: true },
  { wave: [101.7, 104.5, 90, 75.6, 76.5, 86.1, 92.8, 96.1, 99.6, 101.9, 102], end: 320.4 },
  { wave: [95.9, 102.6, 108, 105.6, 97.4, 92.4, 96.3, 105.5, 113.2, 116.7, 117.7, 118], end: 350.7 },
];

interface MeetingsHeroProps {
  quota: MemberQuota | null;
  botPolicy: MeetingBotPolicy | null | undefined;
  folderId: string | null;
  /** One line, to leave the window to the calendar */
  compact: boolean;
  /** Something else on the page is to be pressed first */
  quiet: boolean;
}

/** How a meeting starts, what is left for it, and what is due. */
export const MeetingsHero = memo(function MeetingsHero({
  quota,
  botPolicy,
  folderId,
  compact,
  quiet,
}: MeetingsHeroProps) {
  const t = useTranslations("common.sessions");
  const startOptions = useStartOptions();
  const dueItems = useDueItems();
  return (
    <Panel
      className={clsx(
        "relative flex flex-wrap items-center 3xl:flex-col 3xl:flex-nowrap 3xl:items-stretch 3xl:rounded-none! 3xl:px-5 3xl:py-3 3xl:shadow-none!",
        compact
          ? "-mb-2 gap-x-5 gap-y-1 py-1 bg-transparent! shadow-none!"
          : "gap-x-6 gap-y-3 overflow-hidden max-3xl:min-h-37 max-3xl:py-4.5 max-3xl:pr-4.5 max-3xl:pl-6",
      )}
    >
      <VoiceLines
        lines={homeVoices}
        width={356}
        height={140}
        step={18}
        className={clsx(
          "max-xl:hidden max-3xl:absolute max-3xl:top-0 max-3xl:h-full 3xl:h-auto 3xl:w-full",
          compact && "hidden",
          // Until it is known whether something is due, its place is kept.
          dueItems?.length === 0 ? "right-6" : "right-[274px]",
        )}
      />
      {/* The drawing fades in beside the buttons, however long their texts are. They stay where they are, whatever comes
          below or beside them. */}
      <div
        className={
          compact
            ? "contents"
            : "relative z-1 flex flex-col gap-4 max-3xl:mt-1.75 max-3xl:self-start bg-surface after:pointer-events-none after:absolute after:-z-1 after:inset-y-0 after:left-full after:w-16 after:bg-linear-to-r after:from-surface after:to-transparent 3xl:gap-5 3xl:after:hidden"
        }
      >
        <h1 className="sr-only">{t("home")}</h1>
        <MeetingsHeaderActions
          hasSeat={quota?.has_seat ?? null}
          botPolicy={botPolicy}
          startOptions={startOptions}
          folderId={folderId}
          compact={compact}
          quiet={quiet}
        />
        {quota === null && <div className={compact ? "h-9.75 w-76" : "h-9.75 3xl:h-21.5"} />}
        {quota?.has_seat && <MyQuotaMeters quota={quota} compact={compact} />}
      </div>
      <SavedItemsDueCard entries={dueItems} compact={compact} />
    </Panel>
  );
});
