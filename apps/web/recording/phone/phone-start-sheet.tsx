import { useState } from "react";
import { useLocale } from "use-intl";
import { isSystemAudioSupported } from "../../desktop/system-audio";
import { BotIcon, ChevronRightIcon, DocumentIcon, UploadIcon } from "../../icons";
import { languageInSentence, languageName } from "../../languages";
import { newMeetingPath } from "../../lib/paths";
import { useSelected } from "../../lib/store";
import { useTranslations } from "../../messages";
import { QuotaLine } from "../../minutes/quota/quota-line";
import { AppLink } from "../../navigation/app-link";
import { canGoBackInApp } from "../../navigation/history/app-history-stack";
import { useAppRouter } from "../../navigation/route-context";
import { usesMicrophone } from "../../recording-engine/capture/capture-mode";
import type { LanguageChoices } from "../../recording-parts/translation/use-language-choices";
import { BottomSheet, Button, Notice } from "../../ui";
import type { LivePage } from "../live-page";
import { AudioNotSavedNotice } from "../setup/audio-not-saved-notice";
import {
  MicFallbackNotice,
  SeatOrQuotaNotice,
  StartErrorNotice,
  useCaptureError,
} from "../setup/start-notices";
import { useCanStart, useIsConnecting, useIsSeatMissing, useIsStarting } from "../setup/use-can-start";
import { CaptureModeChoice } from "../sources/capture-mode-choice";
import { OnlineHint } from "./online-hint";
import { PhoneLanguageSheet } from "./phone-language-sheet";
import { PhoneRow, PhoneRows } from "./phone-rows";
import { PhoneTranslationSheet } from "./phone-translation-sheet";

/** Before the recording in a narrow window: what is set, and one big button. */
export function PhoneStartSheet({ page }: { page: LivePage }) {
  const { recorder, languages, meeting, newContext, isResumed } = page;
  const { t, locale, sourceLanguage } = languages;
  const { back, push } = useAppRouter();
  const isStarting = useIsStarting(recorder);
  const mode = useSelected(recorder.state, (state) => state.mode);
  const wantedMode = useSelected(recorder.state, (state) => state.wantedMode);
  const isSeatMissing = useIsSeatMissing(page);
  const captureError = useCaptureError(recorder);
  const isConnecting = useIsConnecting(recorder);
  const canStart = useCanStart(page);
  const [opened, setOpened] = useState<"language" | "translation" | "others" | null>(null);
  const close = () => setOpened(null);
  const hasTranslation = languages.translationEnabled || languages.translationPaused;
  const otherWays = useOtherWays(page);
  const hasOthers = !isResumed && !isSeatMissing && otherWays.length > 0;

  return (
    <BottomSheet
      title={t("startPanel.title")}
      closeLabel={t("close")}
      busy={isStarting}
      onClose={() => (canGoBackInApp() ? back() : push(`/${locale}/meetings`))}
      footer={
        <div className="flex flex-col gap-2 text-center text-ink-600 text-xs">
          <AudioNotSavedNotice saveRecording={newContext.capabilities.save_recording} className="phrase" />
          {!isSeatMissing && usesMicrophone(mode) && <p className="phrase">{t("phone.micPending")}</p>}
          <Button
            type="button"
            variant="primary"
            size="lg"
            data-audio-start=""
            data-autofocus=""
            disabled={!canStart}
            onClick={page.onStart}
            className="min-h-row font-semibold text-md"
          >
            {!isStarting && <i aria-hidden="true" className="size-2.5 rounded-full bg-white" />}
            {t(isStarting ? "starting" : "startRecording")}
          </Button>
          {!isSeatMissing && (
            <p className="num empty:hidden">
              <QuotaLine />
            </p>
          )}
        </div>
      }
    >
      <div className="flex flex-col gap-3">
        {isResumed && <Notice tone="info">{t("lifecycle.resumeNotice")}</Notice>}
        <StartErrorNotice recorder={recorder} />
        {captureError && (
          <Notice tone="danger" actions={captureError.actions}>
            {captureError.text}
          </Notice>
        )}
        <SeatOrQuotaNotice stacked recorder={recorder} newContext={newContext} />
        <MicFallbackNotice recorder={recorder} />
        {isSystemAudioSupported() && (
          <CaptureModeChoice
            t={t}
            mode={mode}
            onMode={(next) => void recorder.chooseMode(next)}
            systemAudio
            busy={isConnecting}
            connecting={wantedMode}
          />
        )}
        <PhoneRows>
          <PhoneRow
            label={t("startPanel.language")}
            value={sourceLanguage ? languageName(locale, sourceLanguage) : t("languageAuto")}
            disabled={isStarting}
            onClick={() => setOpened("language")}
          />
          {hasTranslation && (
            <PhoneRow
              label={t("translateToggle")}
              value={translationSummary(languages)}
              disabled={isStarting}
              onClick={() => setOpened("translation")}
            />
          )}
          <PhoneRow
            label={t("advancedSettings")}
            value={
              <>
                <span className="block">{t("phone.folderValue", { name: meeting.folder?.name ?? "" })}</span>
                <span className="block">{t("phone.advancedValue")}</span>
              </>
            }
            disabled={isStarting}
            onClick={page.onSettings}
          />
        </PhoneRows>
        {hasOthers ? (
          <PhoneRows>
            <PhoneRow
              label={
                <>
                  {t("phone.otherWaysRow")}
                  {!isSystemAudioSupported() && (
                    <span className="phrase block font-normal text-ink-600 text-xs">
                      {t("phone.otherWaysNote")}
                    </span>
                  )}
                </>
              }
              disabled={isStarting}
              onClick={() => setOpened("others")}
            />
          </PhoneRows>
        ) : (
          <OnlineHint {...page} />
        )}
      </div>
      {opened === "language" && (
        <PhoneLanguageSheet
          t={t}
          locale={locale}
          title={t("startPanel.language")}
          value={sourceLanguage}
          automatic={languages.translation.mode !== "two_way"}
          onPick={languages.onLanguage}
          onClose={close}
        />
      )}
      {opened === "translation" && (
        <PhoneTranslationSheet {...languages} disabled={isStarting} onClose={close} />
      )}
      {opened === "others" && <OtherWaysSheet page={page} ways={otherWays} onClose={close} />}
    </BottomSheet>
  );
}

function translationSummary({ t, locale, translation, sourceLanguage }: LanguageChoices): string {
  const nameOf = (code: string | null) => (code ? languageInSentence(locale, code) : t("languageAuto"));
  if (translation.mode === "off") return t("phone.translationOff");
  if (translation.mode === "two_way") {
    const { languageA, languageB } = translation;
    return t("phone.translationTwoWayValue", { a: nameOf(languageA), b: nameOf(languageB) });
  }
  const target = nameOf(translation.targetLanguage);
  return sourceLanguage
    ? t("translateOneWayHint", { source: nameOf(sourceLanguage), target })
    : t("translateOneWayAutoHint", { target });
}

/** Meetings that this computer doesn't have to listen to. */
function useOtherWays({ newContext, languages: { t } }: LivePage) {
  const bot = useTranslations("common.meetingBot");
  const sessions = useTranslations("common.sessions");
  return [
    newContext.meeting_bot_reason === null && {
      source: "meeting-bot",
      icon: <BotIcon />,
      label: bot("entry"),
      hint: t("phone.botRowHint"),
    },
    newContext.import_audio && {
      source: "upload-audio",
      icon: <UploadIcon />,
      label: sessions("uploadAudio"),
      hint: null,
    },
    newContext.capabilities.import_transcript && {
      source: "import-transcript",
      icon: <DocumentIcon />,
      label: sessions("importTranscript"),
      hint: null,
    },
  ].filter((way) => way !== false);
}

interface OtherWaysSheetProps {
  page: LivePage;
  ways: ReturnType<typeof useOtherWays>;
  onClose: () => void;
}

function OtherWaysSheet({ page, ways, onClose }: OtherWaysSheetProps) {
  const { t } = page.languages;
  const { folder } = page.meeting;
  const locale = useLocale();
  const folderId = !folder || folder.kind === "personal" ? null : folder.id;
  return (
    <BottomSheet title={t("phone.otherWays")} closeLabel={t("close")} onClose={onClose}>
      <div className="flex flex-col gap-3">
        <PhoneRows>
          {ways.map(({ source, icon, label, hint }) => (
            <AppLink
              key={source}
              href={newMeetingPath(locale, { source, folderId })}
              className="flex min-h-14 items-center gap-3 px-4 py-2 hover:bg-ink-50"
            >
              {icon}
              <span className="flex-1">
                <span className="block font-medium">{label}</span>
                {hint && <span className="phrase block text-ink-600 text-xs">{hint}</span>}
              </span>
              <ChevronRightIcon className="flex-none" />
            </AppLink>
          ))}
        </PhoneRows>
        <OnlineHint {...page} />
      </div>
    </BottomSheet>
  );
}
