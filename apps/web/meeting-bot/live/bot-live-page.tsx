import { botLiveStreamUrl, type MeetingBot } from "@rurove/api-client/resources/meeting-bots";
import { useEffect, useMemo, useRef, useState } from "react";
import { useLocale } from "use-intl";
import { BotIcon } from "../../icons";
import { botPath, reviewPath } from "../../lib/paths";
import { useSelected } from "../../lib/store";
import { useIsWide } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { RecordingTransport } from "../../recording-parts/controls/recording-transport";
import { useToasts } from "../../recording-parts/controls/use-toasts";
import { useLiveDisplayPrefs } from "../../recording-parts/display-settings/use-live-display-prefs";
import { LiveBody, LiveFoot, LiveFrame } from "../../recording-parts/live-view/live-frame";
import { LiveWords } from "../../recording-parts/live-view/live-words";
import { useBesideWords } from "../../recording-parts/live-view/use-beside-words";
import { useSharePlace } from "../../recording-parts/live-view/use-share-place";
import { LanguageTools } from "../../recording-parts/translation/language-tools";
import { TranslationNote } from "../../recording-parts/translation/translation-note";
import { BridgedEventSource } from "../../service/bridged-event-source";
import { getApiClient } from "../../service/registry";
import { BesideLiveShare } from "../../sharing/beside-live-share";
import { ShareButton } from "../../sharing/share-button";
import { useShare } from "../../sharing/use-share";
import { isInMeeting } from "../../transcribing/bot-progress";
import { leadOn } from "../../transcribing/lead-on";
import { LiveFindTools } from "../../transcript/finds/live-find-tools";
import { useLiveFinds } from "../../transcript/finds/use-live-finds";
import { createLiveTranscript } from "../../transcript/live/create-live-transcript";
import { MeetingHeading, RecordingBar, StatusDot } from "../../ui";
import { LeaveBotDialog } from "../leave-bot-dialog";
import { BotNotices } from "./bot-notices";
import { createBotViewing } from "./create-bot-viewing";
import { useBotLanguages } from "./use-bot-languages";

/** Nobody has let it in by then: it gives up. */
const ADMISSION_MINUTES = 10;

interface BotLivePageProps {
  bot: MeetingBot;
  /** The service doesn't let the member look on. */
  onRefused: () => void;
}

/** The bot's meeting while it goes on. Leaving the page changes nothing for the bot. */
export function BotLivePage({ bot: found, onRefused }: BotLivePageProps) {
  const locale = useLocale();
  const isWide = useIsWide();
  const toasts = useToasts();
  const display = useLiveDisplayPrefs();
  const { words, viewing } = useBotViewing(found, onRefused);
  const { cardMode, presentationEpoch } = display;
  useEffect(() => words.present(cardMode, presentationEpoch), [words, cardMode, presentationEpoch]);

  const bot = useSelected(viewing.state, (state) => state.bot);
  const lastSeq = useSelected(viewing.state, (state) => state.lastSeq);
  const tail = useSelected(viewing.state, (state) => state.tail);
  const finds = useLiveFinds({ sessionId: bot.id, revision: lastSeq });
  const {
    busy: isConfiguring,
    isOfferKnown,
    ...languages
  } = useBotLanguages({
    bot,
    onBot: viewing.setBot,
    onFailure: (text) => toasts.push(text, "danger"),
  });
  const [isLeaving, setLeaving] = useState(false);
  const [isFolded, setFolded] = useState(true);
  const fetched = useMemo(() => [...finds.fetched, ...tail], [finds.fetched, tail]);

  const openReview = () => leadOn(botPath(locale, bot.id), reviewPath(locale, bot.id));
  const isOver = !isInMeeting(bot);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the end of the meeting leads on
  useEffect(() => {
    if (isOver) openReview();
  }, [isOver]);

  const share = useSharePlace(useShare(bot.state === "recording" ? bot.id : "", "live", bot.title), finds);
  const beside = useBesideWords({
    languages,
    display,
    finds,
    isFolded,
    onFold: setFolded,
    others: [{ isShown: share.isOpen, close: share.close }],
  });
  const hasWords = bot.state === "recording" || lastSeq >= 0;
  return (
    <LiveFrame
      head={
        <>
          <BotHead bot={bot} />
          <div className="ml-auto flex shrink-0 items-center gap-1">
            <LiveFindTools words={words} finds={finds} resultsBeside={isWide && !share.isOpen} />
            <ShareButton share={share} labelFrom="md" />
          </div>
        </>
      }
      foot={
        <LiveFoot>
          <TranslationNote {...languages} />
          <RecordingBar
            start={isOfferKnown && <LanguageTools {...languages} busy={isConfiguring} />}
            center={<Transport bot={bot} onStop={() => setLeaving(true)} />}
            end={beside.tool}
          />
        </LiveFoot>
      }
    >
      <BesideLiveShare share={share}>
        <LiveBody notices={<BotNotices viewing={viewing} toasts={toasts} />} panel={beside.panel}>
          {hasWords ? (
            <LiveWords
              words={words}
              languages={languages}
              display={display}
              fetched={fetched}
              {...finds.inView}
            />
          ) : (
            <Waiting bot={bot} />
          )}
        </LiveBody>
      </BesideLiveShare>
      {isLeaving && (
        <LeaveBotDialog
          sessionId={bot.id}
          meetingTitle={bot.title}
          onClose={() => setLeaving(false)}
          onLeft={openReview}
        />
      )}
    </LiveFrame>
  );
}

function useBotViewing(bot: MeetingBot, onRefused: () => void) {
  const latest = useRef(onRefused);
  useEffect(() => {
    latest.current = onRefused;
  });
  const [parts] = useState(() => {
    const client = getApiClient();
    const words = createLiveTranscript();
    const viewing = createBotViewing({
      bot,
      words,
      openStream: (lastSeq) => new BridgedEventSource(botLiveStreamUrl(client, bot.id, lastSeq)),
      onRefused: () => latest.current(),
    });
    return { words, viewing };
  });
  useEffect(() => parts.viewing.open(), [parts]);
  return parts;
}

function BotHead({ bot }: { bot: MeetingBot }) {
  const t = useTranslations("common.meetingBot");
  const isRecording = bot.state === "recording";
  return (
    <div data-search-title="" className="flex min-w-0 items-center gap-3.5 max-sm:gap-2">
      <MeetingHeading title={bot.title || t("title")} className="truncate font-semibold text-md" />
      <p role="status" className="flex min-w-0 items-center gap-2 text-ink-600 text-xs max-md:shrink-0">
        <StatusDot tone={isRecording ? "recording" : "warn"} />
        <span className="truncate max-md:sr-only">
          {t(isRecording ? "live.stateRecording" : "live.stateWaiting")}
        </span>
      </p>
    </div>
  );
}

/** Why there is nothing to read yet, and who can change that. */
function Waiting({ bot }: { bot: MeetingBot }) {
  const t = useTranslations("common.meetingBot");
  const name = bot.bot_name ?? t("defaultName");
  return (
    <div className="grid h-full place-content-center justify-items-center gap-3 px-6 text-center text-ink-600">
      <BotIcon size={32} strokeWidth={1.6} className="text-ink-500" />
      {bot.state !== "waiting" && <p className="font-medium text-ink-900">{t(`states.${bot.state}`)}</p>}
      <p className="phrase max-w-md">{t("live.waitingBody", { name, minutes: ADMISSION_MINUTES })}</p>
    </div>
  );
}

function Transport({ bot, onStop }: { bot: MeetingBot; onStop: () => void }) {
  const t = useTranslations("common.meetingBot");
  const [now, setNow] = useState(Date.now);
  const isRecording = bot.state === "recording" && bot.started_at !== null;
  useEffect(() => {
    if (!isRecording) return;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [isRecording]);
  return (
    <RecordingTransport
      state={isRecording ? "recording" : "connecting"}
      elapsedMs={isRecording ? Math.max(0, now - Date.parse(bot.started_at as string)) : null}
      stateLabel={t(`states.${bot.state}`)}
      stopLabel={t("live.leave")}
      onStop={onStop}
    />
  );
}
