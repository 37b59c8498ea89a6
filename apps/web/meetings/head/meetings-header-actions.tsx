import type { MeetingBotPolicy } from "@rurove/api-client/resources/meeting-bots";
import { clsx } from "clsx";
import { useId, useState } from "react";
import { useLocale } from "use-intl";
import { BotIcon, MicrophoneIcon } from "../../icons";
import { newMeetingPath } from "../../lib/paths";
import { useTranslations } from "../../messages";
import { useAppRouter } from "../../navigation/route-context";
import { ImportButton } from "../../recording-parts/start-menu/import-button";
import type { StartOptions } from "../../recording-parts/start-menu/use-start-options";
import { Button, useTooltip } from "../../ui";
import { useBotOffer } from "./use-bot-offer";

interface MeetingsHeaderActionsProps {
  /** False blocks every way of starting; null while it isn't known blocks nothing. */
  hasSeat: boolean | null;
  /** Undefined until it has been read, null when it can't be */
  botPolicy: MeetingBotPolicy | null | undefined;
  startOptions: StartOptions;
  /** New meetings start in this folder. */
  folderId: string | null;
  compact: boolean;
  quiet: boolean;
}

/** The ways into a new meeting. What cannot be used now stays in its place and says why. */
export function MeetingsHeaderActions({
  hasSeat,
  botPolicy,
  startOptions,
  folderId,
  compact,
  quiet,
}: MeetingsHeaderActionsProps) {
  const t = useTranslations("common.sessions");
  const bot = useTranslations("common.meetingBot");
  const incident = useTranslations("common.incident");
  const seat = useTranslations("orgAdmin.memberSeat.missing");
  const locale = useLocale();
  const { push } = useAppRouter();
  const { options } = startOptions;
  const { isOffered: offersBot, isKnown: isBotKnown } = useBotOffer(botPolicy, startOptions);
  const [isImportOpen, setImportOpen] = useState(false);
  const [seatNoteId, botNoteId] = [useId(), useId()];

  const noSeat = hasSeat === false;
  const isBotPaused = options?.meeting_bot_reason === "incident";
  const botNote = isBotPaused
    ? incident("paused")
    : botPolicy?.runtime_available === false
      ? bot("entryUnavailable")
      : null;

  const startTip = useTooltip(t("startLiveHint"), { disabled: noSeat || isImportOpen });
  const botTip = useTooltip(bot("entryHint"), { disabled: noSeat || botNote !== null || isImportOpen });

  const hrefOf = (source?: string) => newMeetingPath(locale, { source, folderId });
  const size = compact ? "px-3" : "min-h-control";

  return (
    <div className="flex flex-col gap-2">
      <div
        className="flex flex-wrap items-center gap-2 3xl:flex-col 3xl:items-stretch"
        data-app-tour="meetings-actions"
      >
        <Button
          type="button"
          variant={quiet ? undefined : "primary"}
          size="lg"
          className={clsx("font-semibold", size, !compact && "px-5")}
          data-help-anchor="sessions/start:1"
          disabled={noSeat}
          aria-describedby={noSeat ? seatNoteId : startTip.describedBy}
          onClick={() => push(hrefOf())}
          {...startTip.trigger}
        >
          <MicrophoneIcon size={18} />
          {t("startLive")}
        </Button>
        {startTip.bubble}
        {offersBot && (
          <Button
            type="button"
            size="lg"
            className={size}
            title={botNote ?? undefined}
            disabled={noSeat || !isBotKnown || botNote !== null}
            aria-busy={!isBotKnown}
            aria-describedby={noSeat ? seatNoteId : botNote ? botNoteId : botTip.describedBy}
            onClick={() => push(hrefOf("meeting-bot"))}
            {...botTip.trigger}
          >
            <BotIcon size={18} />
            {bot("entry")}
          </Button>
        )}
        {botTip.bubble}
        <ImportButton
          startOptions={startOptions}
          blockedBy={noSeat ? seatNoteId : undefined}
          hrefOf={hrefOf}
          isOpen={isImportOpen}
          onOpenChange={setImportOpen}
          className={size}
        />
      </div>
      {noSeat && (
        <p id={seatNoteId} className="phrase max-w-120 text-ink-600">
          {seat(offersBot ? "start" : "startNoBot")}
        </p>
      )}
      {offersBot && botNote && (
        <p id={botNoteId} className={isBotPaused ? "text-ink-600 text-xs" : "sr-only"}>
          {botNote}
        </p>
      )}
    </div>
  );
}
