import type { RecognitionKey } from "@rurove/api-client/resources/recording";
import type { RecognitionConnectParams } from "../recognition/recognition-config";
import type { Engine } from "../session/engine";

/** What every connection of the recording is asked to do. */
export const recognitionParams = (
  { options, translation }: Engine,
  key: Pick<RecognitionKey, "api_key" | "websocket_url">,
): RecognitionConnectParams => ({
  apiKey: key.api_key,
  websocketUrl: key.websocket_url,
  sourceLanguage: options.sourceLanguage,
  translation,
  translationEnabled: options.translationEnabled,
  context: options.context,
  glossary: options.glossary,
});
