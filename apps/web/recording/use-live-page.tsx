import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import type { RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import type { NewSessionContext } from "@rurove/api-client/resources/sessions";
import { useEffect, useLayoutEffect, useRef, useState } from "react";
import { useLocale } from "use-intl";
import type { FolderOption } from "../folder-choice/folder-choice";
import { translationSettingsProblem } from "../languages";
import { takeCutOffRecording } from "../lib/active-recording";
import { resumeRecordingPath, reviewPath } from "../lib/paths";
import { useSelected } from "../lib/store";
import { useReturn } from "../lib/use-return";
import { useTranslations } from "../messages";
import { navigateTo } from "../navigation/hash-router";
import { createCapturePreparation } from "../recording-engine/capture/create-capture-preparation";
import { startLiveRecording } from "../recording-engine/start-live-recording";
import { useToasts } from "../recording-parts/controls/use-toasts";
import { useLiveDisplayPrefs } from "../recording-parts/display-settings/use-live-display-prefs";
import { isContextTooLong } from "../recording-parts/start-form/meeting-context";
import { useMeetingDraft } from "../recording-parts/start-form/use-meeting-draft";
import { useMeetingLanguages } from "../recording-parts/translation/use-meeting-languages";
import { useDesktopAuth } from "../service/desktop-auth-provider";
import { getWholeClient } from "../service/registry";
import { createLiveTranscript } from "../transcript/live/create-live-transcript";
import { NewsActions } from "./errors/news-actions";
import { useLiveErrorText } from "./errors/use-live-error-text";
import type { LivePage } from "./live-page";
import { notifyPresenceCheck } from "./notify-presence-check";
import { createLiveRecorder } from "./recorder/create-live-recorder";
import { LIVE_LIMITS } from "./recorder/limits";
import type { LiveNews } from "./recorder/recorder-core";
import { useLiveSharing } from "./use-live-sharing";
import { useMeetingEdits } from "./use-meeting-edits";

const USUAL_LANGUAGE = "ja";

export interface LivePageOptions {
  projects: readonly FolderOption[];
  newContext: NewSessionContext;
  /** Names the member's place, for what this computer remembers; without it no folder is remembered */
  preferenceScope?: string;
  initialProjectId?: string;
  /** An interrupted recording that is taken up again */
  resumeSession?: RecordingRecoveryInfo;
}

/** Brings together what the page is made of. */
export function useLivePage(
  { projects, newContext, preferenceScope, initialProjectId, resumeSession }: LivePageOptions,
  openSettings: () => void,
): LivePage {
  const t = useTranslations("common.live");
  const locale = useLocale();
  const { session } = useDesktopAuth();
  const [client] = useState(getWholeClient);
  const toasts = useToasts();
  const display = useLiveDisplayPrefs();
  const errorText = useLiveErrorText();
  const resumed = resumeSession ?? null;

  const meeting = useMeetingDraft({
    projects,
    newContext,
    preferenceScope: preferenceScope ?? null,
    wantedFolderId: resumed?.project_id ?? initialProjectId ?? null,
    resumed,
  });

  const lastFailure = useRef(0);
  const tell = ({ text, failure, retry }: LiveNews) => {
    // By now it works, or there is another reason.
    toasts.dismiss(lastFailure.current);
    const code = failure?.code ?? "internal_error";
    const words = (failure && errorText.lifecycle(code)) ?? t(text, { code });
    if (!failure) return toasts.push(words);
    const id = toasts.push(
      words,
      "danger",
      <NewsActions recorder={recorder} code={code} retry={retry} onDone={() => toasts.dismiss(id)} />,
    );
    lastFailure.current = id;
  };
  const outside = useRef({ tell, t, locale });
  useLayoutEffect(() => {
    outside.current = { tell, t, locale };
  });
  const [words] = useState(createLiveTranscript);
  const [recorder] = useState(() =>
    createLiveRecorder({
      client,
      owner: session,
      resumed,
      transcript: words,
      limits: LIVE_LIMITS,
      startEngine: startLiveRecording,
      capture: createCapturePreparation(),
      tell: (news) => outside.current.tell(news),
      notifyPresenceCheck: () => notifyPresenceCheck(outside.current.t("presenceAsk")),
      openReview: (id) => navigateTo(reviewPath(outside.current.locale, id), "replace"),
    }),
  );
  useEffect(() => recorder.open(), [recorder]);
  useReturn(recorder.forgetMissingSeat);
  const resumedId = resumed?.session_id;
  useEffect(() => {
    if (!resumedId) return;
    getMinutesReview(client, resumedId).then(
      ({ transcript_state }) => words.onEarlierSpeakers(transcript_state.speaker_order),
      // The numbers begin anew, the recording doesn't wait for them.
      () => {},
    );
  }, [client, resumedId, words]);
  useEffect(() => words.present(display.cardMode, display.presentationEpoch), [words, display]);

  const isWithdrawn = useSelected(recorder.state, (state) => state.isTranslationWithdrawn);
  const { capabilities, translation_reason } = newContext;
  const translationEnabled = capabilities.translation === true && !isWithdrawn;
  const incident = useTranslations("common.incident");
  const meetingLanguages = useMeetingLanguages({
    initialSource: newContext.stt_language_default ?? USUAL_LANGUAGE,
    translationEnabled,
    onChange(languages) {
      if (!translationSettingsProblem(languages.translation)) recorder.reconfigure(languages);
    },
  });
  const languages = {
    t,
    locale,
    ...meetingLanguages,
    translationPaused:
      translation_reason === "incident"
        ? incident("paused")
        : isWithdrawn
          ? t("translationWithdrawn")
          : undefined,
  };
  const share = useLiveSharing(recorder, meeting.title);
  const edits = useMeetingEdits(client, recorder, meeting, toasts.push, resumed);

  useEffect(() => {
    // A page that gave way to something else while it recorded has lost the recording, but knows which one it was.
    const interrupted = resumed ? null : takeCutOffRecording(session);
    if (interrupted) navigateTo(resumeRecordingPath(locale, interrupted), "replace");
  }, [resumed, locale, session]);

  async function start(): Promise<void> {
    const { sourceLanguage, translation } = meetingLanguages;
    const problem = isContextTooLong(meeting.context)
      ? "background_too_long"
      : translationSettingsProblem(translation);
    if (problem) {
      recorder.reportError(problem);
      openSettings();
      return;
    }
    if (!resumed) edits.noteMeeting(meeting);
    await recorder.start({
      folderId: meeting.folderId,
      title: meeting.title,
      isTitleAutomatic: !meeting.titleText.trim(),
      context: meeting.context.trim() || null,
      linkedId: meeting.linkedId || null,
      sourceLanguage,
      translation,
      translationEnabled,
      saveAudio: capabilities.save_recording,
    });
    if (recorder.state.getState().phase !== "recording") return;
    meeting.settle();
    if (!resumed) return;
    // The meeting was there before, with the name and the background of then.
    if (meeting.titleText.trim()) await edits.rename(meeting.titleText);
    await edits.commitContext();
  }

  return {
    recorder,
    words,
    meeting,
    edits,
    languages,
    display,
    share,
    toasts,
    newContext,
    isResumed: resumed !== null,
    onStart: () => void start(),
    onSettings: openSettings,
  };
}
