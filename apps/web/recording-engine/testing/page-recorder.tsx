import { createSession } from "@rurove/api-client/resources/sessions";
import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import type { LocalApi } from "@rurove/desktop-contract/local-api";
import { useSyncExternalStore } from "react";
import { createRoot } from "react-dom/client";
import { AppIntlProvider } from "../../messages";
import { createLocalApiClient } from "../../service/create-local-api-client";
import { createLiveTranscript, interimOf } from "../../transcript/live/create-live-transcript";
import { LiveTranscriptView } from "../../transcript/view/live-transcript-view";
import type { LiveRecordingOptions, RecordingController } from "../live-recording";
import { startLiveRecording } from "../start-live-recording";

/** Runs in the page of the application: the recorder, with nothing but its transcript on show. */

declare const ruroveLocalApi: LocalApi;
declare const ruroveDesktop: DesktopBridge;

let recording: RecordingController;
/** What the member would be told. */
export const told: string[] = [];
/** When the words of each sentence came. */
export const heard: { text: string; startMs: number | null }[] = [];

const transcript = createLiveTranscript();

function Transcript() {
  const words = useSyncExternalStore(transcript.subscribe, transcript.read);
  return <LiveTranscriptView {...words} interim={interimOf(words)} translating={false} fontSize={16} />;
}

/** In place of the application's own page. */
export function showTranscript(): void {
  for (const part of document.body.children) part.setAttribute("hidden", "");
  const place = document.body.appendChild(document.createElement("main"));
  place.style.height = "100vh";
  createRoot(place).render(
    <AppIntlProvider locale="ja">
      <Transcript />
    </AppIntlProvider>,
  );
}

/** Goes on with a meeting, or begins one in this folder. Answers with its id. */
export async function start(folder: string, meeting?: string): Promise<string> {
  const session = await ruroveLocalApi.getSession();
  if (!session.ok || session.value.status !== "signed-in") throw new Error("Nobody is signed in.");
  const client = createLocalApiClient(ruroveLocalApi, session.value);
  const recorderId = crypto.randomUUID();
  const sessionId = meeting ?? (await createMeeting(folder, recorderId));
  const options: LiveRecordingOptions = {
    sessionId,
    recorderId,
    owner: session.value,
    mode: "mic-only",
    micProcessing: { echoCancellation: false, noiseSuppression: false, autoGainControl: false },
    sourceLanguage: "ja",
    saveAudio: true,
  };
  recording = await startLiveRecording(client, options, {
    ...transcript,
    onFinal(final, draftId) {
      heard.push({ text: final.text, startMs: final.tStartMs });
      transcript.onFinal(final, draftId);
    },
    onLevel() {},
    onStatus() {},
    onError: (code) => told.push(code),
    onLifecycle: (state) => told.push(state),
    onIncomplete: () => told.push("incomplete"),
  });
  ruroveDesktop.onPowerEvent((event) => recording.handlePowerEvent(event.kind));
  window.addEventListener("pagehide", () => recording.abort());
  return sessionId;

  async function createMeeting(project_id: string, recorder_id: string): Promise<string> {
    const { id } = await createSession(client, {
      recorder_id,
      project_id,
      title: "Sound check",
      title_auto: false,
      context: null,
      linked_session_id: null,
      stt_language: "ja",
    });
    return id;
  }
}

export const lifecycle = () => recording.lifecycle;
export const resume = () => recording.resume();

/** Ends it and waits until everything is saved. */
export async function stop(): Promise<void> {
  await recording.stop({ acceptIncomplete: true });
  await recording.finalizeAudio?.();
}
