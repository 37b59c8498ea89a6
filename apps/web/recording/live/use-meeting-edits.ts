import type { ApiClient } from "@rurove/api-client/create-client";
import { renameSession, setSessionContext } from "@rurove/api-client/resources/sessions";
import { useRef } from "react";
import { useTranslations } from "../../messages";
import type { LiveToast } from "../controls/use-toasts";
import type { MeetingDraft } from "../start-form/use-meeting-draft";
import type { LiveRecorder } from "./recorder/create-live-recorder";

/** Changes to name and background: before the start they are only noted, afterwards the service has to take them. */
export function useMeetingEdits(
  client: ApiClient,
  recorder: LiveRecorder,
  meeting: MeetingDraft,
  push: (text: string, tone?: LiveToast["tone"]) => void,
) {
  const t = useTranslations("common.live");
  const committedContext = useRef<string | null>(null);
  const running = () => {
    const { phase, sessionId } = recorder.state.getState();
    return phase === "recording" ? sessionId : null;
  };

  return {
    /** Answers whether the name was taken. */
    async rename(text: string): Promise<boolean> {
      const sessionId = running();
      const title = text.trim();
      if (sessionId && !title) {
        push(t("titleRequired"), "danger");
        return false;
      }
      if (sessionId && title !== meeting.title) {
        try {
          await renameSession(client, sessionId, title);
          push(t("titleSaved"));
        } catch {
          push(t("titleSaveFailed"), "danger");
          return false;
        }
      }
      meeting.setTitle(text);
      return true;
    },
    /** The background that the recording began with */
    noteContext: (context: string) => {
      committedContext.current = context.trim();
    },
    async commitContext(): Promise<void> {
      const sessionId = running();
      const context = meeting.context.trim();
      if (!sessionId || context === committedContext.current) return;
      try {
        await setSessionContext(client, sessionId, context || null);
        committedContext.current = context;
        push(t("contextSaved"));
        recorder.reconfigure({ context: context || null });
      } catch {
        push(t("contextSaveFailed"), "danger");
      }
    },
  };
}
