import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import {
  type TranslationSetting,
  translationRequestFields,
  translationTargetLanguages,
} from "../../languages/translation-setting";
import { PCM_SAMPLE_RATE } from "../pcm/pcm-frame";
import { buildRecognitionContext, type RecognitionContext } from "./recognition-context";

export interface RecognitionConnectParams {
  /** For this one connection, from the service. */
  apiKey: string;
  websocketUrl: string;
  sourceLanguage?: string | null;
  translation?: TranslationSetting;
  translationEnabled?: boolean;
  /** What the meeting is about. */
  context?: string | null;
  glossary?: readonly GlossaryTerm[];
}

/** The first message of a connection. */
export interface RecognitionConfig {
  api_key: string;
  model: string;
  audio_format: string;
  sample_rate: number;
  num_channels: number;
  enable_endpoint_detection: boolean;
  enable_speaker_diarization: boolean;
  enable_language_identification: boolean;
  language_hints?: string[];
  translation?: RecognitionTranslation;
  context?: RecognitionContext;
}

export type RecognitionTranslation =
  { type: "one_way"; target_language: string } | { type: "two_way"; language_a: string; language_b: string };

/** Throws the problem's code when the setting can't be translated. */
export function buildConfigMessage({
  apiKey,
  sourceLanguage,
  translation = { mode: "off" },
  translationEnabled = false,
  context,
  glossary = [],
}: RecognitionConnectParams): RecognitionConfig {
  const translationFields = translationRequestFields(translation, translationEnabled);
  const background = buildRecognitionContext(
    context,
    glossary,
    translationTargetLanguages(translation, translationEnabled),
  );
  return {
    api_key: apiKey,
    model: "stt-rt-v5",
    audio_format: "pcm_s16le",
    sample_rate: PCM_SAMPLE_RATE,
    num_channels: 1,
    enable_endpoint_detection: false,
    enable_speaker_diarization: true,
    enable_language_identification: true,
    // A translation brings its own hints, or wants none.
    ...(sourceLanguage && !translationFields.translation && { language_hints: [sourceLanguage] }),
    ...translationFields,
    ...(background && { context: background }),
  };
}
