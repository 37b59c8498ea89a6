import type { Locale } from "@rurove/desktop-contract/paths";

/** What macOS shows when it asks whether the application may hear. Without a text it ends the application instead. */
export const USAGE_TEXTS = {
  en: {
    NSMicrophoneUsageDescription: "RUROVE records and transcribes what is said in your meetings.",
    NSAudioCaptureUsageDescription: "RUROVE records what the others say in online meetings.",
  },
  ja: {
    NSMicrophoneUsageDescription: "会議の音声を録音し、文字に起こすために使います。",
    NSAudioCaptureUsageDescription: "オンライン会議の相手の声を録音するために使います。",
  },
  vi: {
    NSMicrophoneUsageDescription: "RUROVE ghi âm và chép lại lời nói trong cuộc họp.",
    NSAudioCaptureUsageDescription: "RUROVE ghi lại lời của những người khác trong cuộc họp trực tuyến.",
  },
} satisfies Record<Locale, Record<string, string>>;
