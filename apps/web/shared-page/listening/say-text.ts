/** Some devices never tell that they have finished. */
const patienceMs = (text: string): number => 2000 + 200 * text.length;

interface SayOptions {
  synthesis: SpeechSynthesis;
  voice: SpeechSynthesisVoice;
  rate: number;
}

/** Has the device say a text, and ends when it has, or should have. */
export const sayText = (text: string, { synthesis, voice, rate }: SayOptions): Promise<void> =>
  new Promise((resolve) => {
    const utterance = new SpeechSynthesisUtterance(text);
    const timer = setTimeout(() => {
      // What hangs would hold up everything that is to be said after it.
      synthesis.cancel();
      resolve();
    }, patienceMs(text));
    const end = () => {
      clearTimeout(timer);
      resolve();
    };
    utterance.voice = voice;
    utterance.lang = voice.lang;
    utterance.rate = rate;
    utterance.addEventListener("end", end);
    utterance.addEventListener("error", end);
    synthesis.speak(utterance);
  });
