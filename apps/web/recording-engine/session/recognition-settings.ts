import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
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
export interface RecognitionChoices extends ReconfigurationPatch {
  glossary?: readonly GlossaryTerm[];
}

/** What every connection of the recording is asked to do. */
export function createRecognitionSettings(
  {
    sourceLanguage,
    translation,
    translationEnabled,
    context,
    glossary,
  }: ReconfigurationPatch & Pick<LiveRecordingOptions, "glossary">,
  onRevoked: () => void,
) {
  const chosen: ReconfigurationPatch = { sourceLanguage, translation, translationEnabled, context };
  let isRevoked = false;
  let version = 0;
  let terms: readonly GlossaryTerm[] | undefined;
  const complete = Promise.resolve(glossary).then((found) => {
    terms = found;
  });

  return {
    /** Settles when the glossary is there. */
    complete,
    get choices(): RecognitionChoices {
      return { ...chosen, glossary: terms };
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
      glossary: terms,
    }),
  };
}

export type RecognitionSettings = ReturnType<typeof createRecognitionSettings>;
