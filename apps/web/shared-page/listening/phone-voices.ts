import type { SpokenLanguage } from "./listen-language";

export type PhoneVoices = Readonly<Partial<Record<SpokenLanguage, SpeechSynthesisVoice>>>;

/** The voice that the listener's device has for each language: its own choice, or one that needs no network. */
export function pickPhoneVoices(voices: readonly SpeechSynthesisVoice[]): PhoneVoices {
  const voiceFor = (language: SpokenLanguage) => {
    const own = voices.filter(({ lang }) => lang.toLowerCase().split(/[-_]/)[0] === language);
    return own.find((voice) => voice.default) ?? own.find(({ localService }) => localService) ?? own[0];
  };
  return { vi: voiceFor("vi"), ja: voiceFor("ja") };
}
