import { useEffect, useState } from "react";
import { useLocale } from "use-intl";
import { localeOfPath } from "../lib/locales";
import { newMeetingPath, reviewPath } from "../lib/paths";
import { useSelected } from "../lib/store";
import { useIsPhone } from "../lib/viewport";
import { commitAppLocation, getAppLocation, navigateTo, resolveAppUrl } from "../navigation/hash-router";
import { ToastStack } from "../recording-parts/controls/toast-stack";
import { TitleKeeper } from "../ui";
import { AfterStopView } from "./after-stop/after-stop-view";
import { RecordingEndedScreen } from "./after-stop/recording-ended-screen";
import { LeaveProtection } from "./leaving/leave-protection";
import type { LivePage } from "./live-page";
import { PhoneRecordingView } from "./phone/phone-recording-view";
import { LiveRecordingView } from "./running/live-recording-view";
import { ToldStart } from "./running/told-start";
import { SettingsDialog } from "./settings/settings-dialog";
import { LiveSetupView } from "./setup/live-setup-view";
import { type SmallWindowControl, useSmallWindow } from "./small-window/use-small-window";
import { type LivePageOptions, useLivePage } from "./use-live-page";
import { useSecondPress } from "./use-second-press";

interface LiveRecordingPageProps extends LivePageOptions {}

/** Where a meeting is recorded, from the start button to its saved transcript. */
export function LiveRecordingPage(options: LiveRecordingPageProps) {
  const [isSettingsOpen, setSettingsOpen] = useState(false);
  const page = useLivePage(options, () => setSettingsOpen(true));
  const smallWindow = useSmallWindow(page);
  const { recorder, toasts, languages } = page;
  const phase = useSelected(recorder.state, (state) => state.phase);
  useSecondPress(phase);
  const hasSettings = phase === "setup" || phase === "recording";
  return (
    <>
      <TitleKeeper>
        <LiveView page={page} isSettingsOpen={isSettingsOpen} smallWindow={smallWindow} />
      </TitleKeeper>
      <ToldStart {...page} />
      {smallWindow.element}
      {phase !== "recording" && (
        <ToastStack toasts={toasts.toasts} onDismiss={toasts.dismiss} dismissLabel={languages.t("dismiss")} />
      )}
      {isSettingsOpen && hasSettings && <SettingsDialog page={page} onClose={() => setSettingsOpen(false)} />}
      <LeaveProtection
        recorder={recorder}
        onAsked={() => {
          setSettingsOpen(false);
          smallWindow.close();
        }}
      />
    </>
  );
}

interface LiveViewProps {
  page: LivePage;
  isSettingsOpen: boolean;
  smallWindow: SmallWindowControl;
}

function LiveView({ page, isSettingsOpen, smallWindow }: LiveViewProps) {
  const { recorder, words, languages } = page;
  const locale = useLocale();
  const isPhone = useIsPhone();
  const phase = useSelected(recorder.state, (state) => state.phase);
  const hasReview = useSelected(recorder.state, ({ review }) => review !== null);
  const isRecorded = useSelected(recorder.state, ({ finished }) => finished !== null);
  const sessionId = useSelected(recorder.state, (state) => state.sessionId);
  const minutesPath = reviewPath(locale, sessionId);

  // From here on a reload opens the meeting and not another recording.
  useEffect(() => {
    const { pathname } = getAppLocation();
    // Whoever stopped it to go elsewhere is on his way.
    if (!hasReview || !isOwnPath(pathname, sessionId)) return;
    // Whoever stopped it for another language has that in the address before the page is in it.
    const url = resolveAppUrl(reviewPath(localeOfPath(pathname), sessionId));
    if (url) commitAppLocation("replace", null, url, false);
  }, [hasReview, sessionId]);

  if (phase === "setup") return <LiveSetupView page={page} isSettingsOpen={isSettingsOpen} />;
  if (phase === "recording") {
    return isPhone ? (
      <PhoneRecordingView page={page} />
    ) : (
      <LiveRecordingView page={page} isSettingsOpen={isSettingsOpen} smallWindow={smallWindow} />
    );
  }
  // It stays whatever becomes of the saving: somebody may be typing there.
  if (phase !== "ended" || isRecorded || hasReview)
    return <AfterStopView page={page} onMinutes={() => navigateTo(minutesPath, "replace")} />;
  return (
    <RecordingEndedScreen
      t={languages.t}
      count={words.read().finals.length}
      onReview={() => navigateTo(minutesPath, "replace")}
    />
  );
}

/** In any language */
function isOwnPath(path: string, sessionId: string): boolean {
  const locale = localeOfPath(path);
  return [newMeetingPath(locale), reviewPath(locale, sessionId)].includes(path);
}
