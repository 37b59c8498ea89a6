import type { RecognitionKey } from "@rurove/api-client/resources/recording";
import { type TranslationSetting, translationRequestFields } from "../../languages/translation-setting";
import type { LiveRecordingOptions, ReconfigurationPatch } from "../live-recording";
import type { RecognitionConnectParams, RecognitionTranslation } from "../recognition/recognition-config";

/** What is translated in fact; the choice stays while translation is switched off. */
export const effectiveTranslation = ({
  translation = { mode: "off" },
  translationEnabled,
}: Pick<LiveRecordingOptions, "translation" | "translationEnabled">): TranslationSetting =>
  translationEnabled === true ? translation : { mode: "off" };

/** What the member has chosen for the recognition. */
export type RecognitionChoices = ReconfigurationPatch & Pick<LiveRecordingOptions, "glossary">;

/** What every connection of the recording is asked to do. */
export function createRecognitionSettings(
  { sourceLanguage, translation, translationEnabled, context, glossary }: RecognitionChoices,
  onRevoked: () => void,
) {
  const chosen: ReconfigurationPatch = { sourceLanguage, translation, translationEnabled, context };
  let isRevoked = false;
  let version = 0;

  return {
    get choices(): RecognitionChoices {
      return { ...chosen, glossary };
    },
    /** Another one after every change: a connection goes by the settings that it was opened with. */
    get version(): number {
      return version;
    },
    get isTranslating(): boolean {
      return effectiveTranslation(chosen).mode !== "off";
    },
    /** As the speech service is asked for it. */
    get translation(): RecognitionTranslation | undefined {
      return translationRequestFields(effectiveTranslation(chosen), true).translation;
    },
    /** What would be translated after the change. */
    translationAfter: (patch: ReconfigurationPatch) => effectiveTranslation({ ...chosen, ...patch }),
    change(patch: ReconfigurationPatch): void {
      version += 1;
      Object.assign(chosen, patch);
      if (isRevoked) chosen.translationEnabled = false;
    },
    /** The service translates no more for this recording, whatever is chosen later. */
    revokeTranslation(): void {
      if (isRevoked) return;
      isRevoked = true;
      version += 1;
      chosen.translationEnabled = false;
      onRevoked();
    },
    params: (key: Pick<RecognitionKey, "api_key" | "websocket_url">): RecognitionConnectParams => ({
      ...chosen,
      apiKey: key.api_key,
      websocketUrl: key.websocket_url,
      translation: effectiveTranslation(chosen),
      glossary,
    }),
  };
}

export type RecognitionSettings = ReturnType<typeof createRecognitionSettings>;
