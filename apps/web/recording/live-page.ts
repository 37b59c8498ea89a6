import type { NewSessionContext } from "@rurove/api-client/resources/sessions";
import type { useToasts } from "../recording-parts/controls/use-toasts";
import type { useLiveDisplayPrefs } from "../recording-parts/display-settings/use-live-display-prefs";
import type { MeetingDraft } from "../recording-parts/start-form/use-meeting-draft";
import type { LanguageChoices } from "../recording-parts/translation/use-language-choices";
import type { Share } from "../sharing/use-share";
import type { LiveTranscriptStore } from "../transcript/live/create-live-transcript";
import type { LiveRecorder } from "./recorder/create-live-recorder";
import type { useMeetingEdits } from "./use-meeting-edits";

/**
 * What the parts of the page share. None of it changes with what is heard: whoever shows that follows the recorder or
 * the words itself.
 */
export interface LivePage {
  recorder: LiveRecorder;
  words: LiveTranscriptStore;
  meeting: MeetingDraft;
  edits: ReturnType<typeof useMeetingEdits>;
  languages: LanguageChoices;
  display: ReturnType<typeof useLiveDisplayPrefs>;
  share: Share;
  toasts: ReturnType<typeof useToasts>;
  newContext: NewSessionContext;
  isResumed: boolean;
  onStart: () => void;
  onSettings: () => void;
}
