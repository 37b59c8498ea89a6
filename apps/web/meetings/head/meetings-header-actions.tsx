import type { MeetingBotPolicy } from "@rurove/api-client/resources/meeting-bots";
import { clsx } from "clsx";
import { useId, useRef, useState } from "react";
import { useLocale } from "use-intl";
import { BotIcon, ChevronDownIcon, MicrophoneIcon, UploadIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { useAppRouter } from "../../navigation/route-context";
import { Button, useTooltip } from "../../ui";
import { ImportMenu, importChoicesOf } from "./import-menu";
import { useStartOptions } from "./use-start-options";

interface MeetingsHeaderActionsProps {
  /** False blocks every way of starting; null while it isn't known blocks nothing. */
  hasSeat: boolean | null;
  botPolicy: MeetingBotPolicy | null;
  /** New meetings start in this folder. */
  folderId: string | null;
  compact: boolean;
}

/** The ways into a new meeting. What cannot be used now stays in its place and says why. */
export function MeetingsHeaderActions({ hasSeat, botPolicy, folderId, compact }: MeetingsHeaderActionsProps) {
  const t = useTranslations("common.sessions");
  const bot = useTranslations("common.meetingBot");
  const incident = useTranslations("common.incident");
  const seat = useTranslations("orgAdmin.memberSeat.missing");
  const locale = useLocale();
  const { push } = useAppRouter();
  const { options, hasFailed, allowsBot, reload } = useStartOptions();
  const importButton = useRef<HTMLButtonElement>(null);
  const [isImportOpen, setImportOpen] = useState(false);
  const [seatNoteId, botNoteId] = [useId(), useId()];

  const noSeat = hasSeat === false;
  const offersBot = botPolicy?.enabled === true;
  const isBotPaused = options?.meeting_bot_reason === "incident";
  const botNote = isBotPaused
    ? incident("paused")
    : botPolicy?.runtime_available === false
      ? bot("entryUnavailable")
      : null;
  const importChoices = options && importChoicesOf(options);
  const canImport = importChoices !== null && importChoices.length > 0;

  const startTip = useTooltip(t("startLiveHint"), noSeat || isImportOpen);
  const botTip = useTooltip(bot("entryHint"), noSeat || botNote !== null || isImportOpen);
  const importTip = useTooltip(t("importMenuHint"), noSeat || !canImport || isImportOpen);

  const hrefOf = (source?: string): string => {
    const query = new URLSearchParams({ ...(source && { source }), ...(folderId && { project: folderId }) });
    return `/${locale}/meetings/new${query.size > 0 ? `?${query}` : ""}`;
  };
  const size = compact ? "px-3" : "min-h-control";

  return (
    <div className="flex flex-col gap-2">
      <div className="flex flex-wrap items-center gap-2" data-app-tour="meetings-actions">
        <Button
          type="button"
          variant="primary"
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
        {offersBot && allowsBot && (
          <Button
            type="button"
            size="lg"
            className={size}
            title={botNote ?? undefined}
            disabled={noSeat || botNote !== null}
            aria-describedby={noSeat ? seatNoteId : botNote ? botNoteId : botTip.describedBy}
            onClick={() => push(hrefOf("meeting-bot"))}
            {...botTip.trigger}
          >
            <BotIcon size={18} />
            {bot("entry")}
          </Button>
        )}
        {botTip.bubble}
        {importChoices?.length !== 0 && (
          <Button
            ref={importButton}
            type="button"
            size="lg"
            className={size}
            data-help-anchor="sessions/start:2"
            disabled={noSeat || !canImport}
            aria-busy={!options && !hasFailed}
            aria-haspopup={canImport ? "menu" : undefined}
            aria-expanded={canImport ? isImportOpen : undefined}
            aria-describedby={noSeat ? seatNoteId : importTip.describedBy}
            onClick={() => setImportOpen(!isImportOpen)}
            onKeyDown={(event) => {
              if (event.key !== "ArrowDown") return;
              event.preventDefault();
              setImportOpen(true);
            }}
            {...importTip.trigger}
          >
            <UploadIcon size={18} />
            {t("importMenu")}
            <ChevronDownIcon size={14} />
          </Button>
        )}
        {importTip.bubble}
        {hasFailed && !canImport && (
          <button type="button" className="bg-surface px-2 text-link" onClick={reload}>
            {t("importReload")}
          </button>
        )}
      </div>
      {noSeat && (
        <p id={seatNoteId} className="phrase max-w-120 text-ink-600">
          {seat(offersBot ? "start" : "startNoBot")}
        </p>
      )}
      {offersBot && allowsBot && botNote && (
        <p id={botNoteId} className={isBotPaused ? "text-ink-600 text-xs" : "sr-only"}>
          {botNote}
        </p>
      )}
      {isImportOpen && importChoices && importButton.current && (
        <ImportMenu
          anchor={importButton.current}
          choices={importChoices}
          hrefOf={hrefOf}
          onClose={() => setImportOpen(false)}
        />
      )}
    </div>
  );
}
