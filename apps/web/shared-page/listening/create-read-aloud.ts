import { createStore, type Store } from "../../lib/store";
import { createListening, type ShownWords } from "./create-listening";
import type { ReadItem } from "./create-read-aloud-tracker";
import { createSpeechQueue, type SpeechEntry } from "./create-speech-queue";
import type { ListenLanguage } from "./listen-language";
import { type PhoneVoices, pickPhoneVoices } from "./phone-voices";
import { playSound } from "./play-sound";
import { sayText } from "./say-text";
import { silentSound } from "./silent-sound";

const TICK_MS = 250;

interface ReadAloudState {
  isListening: boolean;
  /** The sentence whose translation is being read */
  readingKey: string | null;
  voices: PhoneVoices;
}

interface ReadAloud extends Store<ReadAloudState> {
  /** What is on the page now */
  follow(shown: ShownWords): void;
  /** Whether the listener's device reads what it has a voice for */
  letPhoneRead(isWanted: boolean): void;
  /** Only while somebody presses a button: browsers let no page speak by itself. */
  start(wanted: ListenLanguage): void;
  stop(): void;
  dispose(): void;
}

interface ReadAloudOptions {
  /** The translation in the service's voice */
  getSpeech: (item: ReadItem) => Promise<Blob>;
}

/** Reads translations aloud as they come. */
export function createReadAloud({ getSpeech }: ReadAloudOptions): ReadAloud {
  const synthesis = "SpeechSynthesisUtterance" in window ? window.speechSynthesis : undefined;
  const { getState, subscribe, set } = createStore<ReadAloudState>({
    isListening: false,
    readingKey: null,
    voices: {},
  });
  let shown: ShownWords = { segments: [], draft: null, isComplete: false };
  let usesPhone = true;
  let audio: HTMLAudioElement | null = null;
  let endRun = () => {};

  const readVoices = () => set({ voices: pickPhoneVoices(synthesis?.getVoices() ?? []) });
  readVoices();
  synthesis?.addEventListener?.("voiceschanged", readVoices);

  const quieten = () => {
    endRun();
    endRun = () => {};
    audio?.pause();
    synthesis?.cancel();
  };

  /** Sound is allowed from now on, on the element and by the device's voice. */
  function unlock(): HTMLAudioElement {
    audio ??= new Audio();
    void playSound(audio, silentSound());
    if (synthesis) {
      const nothing = new SpeechSynthesisUtterance(" ");
      nothing.volume = 0;
      synthesis.speak(nothing);
    }
    return audio;
  }

  function reader(item: ReadItem, output: HTMLAudioElement): SpeechEntry["read"] {
    const voice = usesPhone && getState().voices[item.language];
    if (synthesis && voice) return (rate) => sayText(item.text, { synthesis, voice, rate });
    // Fetched while others are still being read
    const sound = getSpeech(item).catch(() => null);
    return async (rate, signal) => {
      const speech = await sound;
      if (speech && !signal.aborted) await playSound(output, speech, rate);
    };
  }

  return {
    getState,
    subscribe,
    follow(next) {
      shown = next;
    },
    letPhoneRead(isWanted) {
      usesPhone = isWanted;
    },
    start(wanted) {
      quieten();
      const output = unlock();
      readVoices();
      const listening = createListening(wanted, shown);
      const queue = createSpeechQueue({ onPause: () => set({ readingKey: null }) });
      const timer = setInterval(() => {
        const items = listening.next(shown, Date.now());
        queue.add(
          items.map((item) => ({
            read: reader(item, output),
            onTurn: () => set({ readingKey: listening.idOf(item) }),
          })),
        );
      }, TICK_MS);
      endRun = () => {
        clearInterval(timer);
        queue.dispose();
      };
      set({ isListening: true, readingKey: null });
    },
    stop() {
      quieten();
      set({ isListening: false, readingKey: null });
    },
    dispose() {
      quieten();
      synthesis?.removeEventListener?.("voiceschanged", readVoices);
    },
  };
}
