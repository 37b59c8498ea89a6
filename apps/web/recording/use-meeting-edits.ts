import type { ApiClient } from "@rurove/api-client/create-client";
import type { RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import { setSessionContext } from "@rurove/api-client/resources/sessions";
import { useRef, useState } from "react";
import { useRename } from "../meeting-actions/title/use-rename";
import { useTranslations } from "../messages";
import type { LiveToast } from "../recording-parts/controls/use-toasts";
import type { MeetingDraft } from "../recording-parts/start-form/use-meeting-draft";
import type { LiveRecorder } from "./recorder/create-live-recorder";
import { isBusyWith } from "./recorder/live-state";

/** Changes to name and background: before the start they are only noted, afterwards the service has to take them. */
export function useMeetingEdits(
  client: ApiClient,
  recorder: LiveRecorder,
  meeting: MeetingDraft,
  push: (text: string, tone?: LiveToast["tone"]) => void,
  resumed: RecordingRecoveryInfo | null,
) {
  const t = useTranslations("common.live");
  /** As the service knows them */
  const committed = useRef({ title: resumed?.title ?? "", context: resumed?.context ?? "" });

  const [newTitle, setNewTitle] = useState<string | null>(null);
  const rename = useRename(
    () => ({ id: recorder.state.getState().sessionId, title: committed.current.title }),
    (title) => {
      committed.current.title = title;
      setNewTitle(title);
      push(t("titleSaved"));
    },
    (failure) => push(failure, "danger"),
  );

  return {
    /** What the meeting was renamed to while it was recorded */
    newTitle,
    /** Answers whether the name was taken. */
    async rename(text: string): Promise<boolean> {
      // The meeting is being made with the name that it had.
      if (isBusyWith(recorder.state.getState(), "starting")) await startEnds(recorder);
      const isMade = recorder.state.getState().phase !== "setup";
      if (isMade && !text.trim()) {
        push(t("titleRequired"), "danger");
        return false;
      }
      if (isMade && !(await rename.run(text))) return false;
      meeting.setTitle(text);
      return true;
    },
    /** What a new meeting is made with */
    noteMeeting: ({ title, context }: Pick<MeetingDraft, "title" | "context">) => {
      committed.current = { title, context: context.trim() };
    },
    async commitContext(): Promise<void> {
      const { phase, sessionId } = recorder.state.getState();
      const context = meeting.context.trim();
      if (phase !== "recording" || context === committed.current.context) return;
      try {
        await setSessionContext(client, sessionId, context || null);
        committed.current.context = context;
        push(t("contextSaved"));
        recorder.reconfigure({ context: context || null });
      } catch {
        push(t("contextSaveFailed"), "danger");
      }
    },
  };
}

const startEnds = ({ state }: LiveRecorder): Promise<void> =>
  new Promise((resolve) => {
    const check = () => {
      if (isBusyWith(state.getState(), "starting")) return;
      end();
      resolve();
    };
    const end = state.subscribe(check);
    check();
  });
