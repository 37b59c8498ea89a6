import type { ApiClient } from "@rurove/api-client/create-client";
import { useState } from "react";
import { useLocale } from "use-intl";
import { storedOption, storedSwitch } from "../../lib/stored-choice";
import { useBriefly } from "../../lib/use-briefly";
import { useStoredState } from "../../lib/use-stored-state";
import type { ShownWords } from "./create-listening";
import { LISTEN_LANGUAGES, type ListenLanguage } from "./listen-language";
import { useReadAloud } from "./use-read-aloud";

const HINT_MS = 5000;

export const listenLanguage = storedOption("dk.share.listenLanguage", LISTEN_LANGUAGES, null);
export const phoneVoice = storedSwitch("dk.share.listenVoice", true, { on: "phone", off: "server" });

interface ListeningOptions {
  client: ApiClient;
  shareId: string;
  words: ShownWords;
  /** The share allows it. */
  enabled: boolean;
}

/** What a listener hears, and what he has chosen for the next time, too. */
export function useListening({ client, shareId, words, enabled }: ListeningOptions) {
  const locale = useLocale();
  const [chosenLanguage, storeLanguage] = useStoredState<ListenLanguage | null>(listenLanguage);
  const language = chosenLanguage ?? (locale === "ja" ? "ja" : "vi");
  const [usesPhone, setUsesPhone] = useStoredState(phoneVoice);
  const { isListening, readingKey, voices, start, stop } = useReadAloud({
    ...words,
    client,
    shareId,
    enabled,
    usesPhone,
  });
  const [hint, showHint] = useBriefly<ListenLanguage>(HINT_MS);
  const [wasHinted, setHinted] = useState(false);
  const explain = (next: ListenLanguage) => {
    showHint(next);
    setHinted(true);
  };

  return {
    isListening,
    readingKey,
    voice: { usesPhone, onChange: setUsesPhone, voices, language },
    language,
    /** Tells for a moment what is read. */
    hint: isListening ? hint : null,
    toggle() {
      if (isListening) return stop();
      start(language);
      if (!wasHinted) explain(language);
    },
    choose(next: ListenLanguage) {
      storeLanguage(next);
      if (!isListening || next === language) return;
      start(next);
      explain(next);
    },
  };
}
