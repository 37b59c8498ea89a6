import { type IpcRenderer, ipcRenderer } from "electron";
import type { Call, Message, PageEvent } from "../wire/channels";

/** Takes what must be undone when the document goes. The answer is for what was undone before: it lets go of it. */
export type Track = (unsubscribe: () => void) => () => void;

/** The page's end of the channels. What crosses them is checked here, in both directions. */
export interface ShellChannels {
  /** Never rejects: what goes wrong is an answer too. */
  ask<Input, Answer>(call: Call<Input, Answer>, input: Input): Promise<Answer>;
  /** Never throws. */
  tell<Input>(message: Message<Input>, input: Input): void;
  /** Hears an event until the returned function is called or the document goes. */
  hear<Payload>(event: PageEvent<Payload>, listener: (payload: Payload) => void): () => void;
}

export const createShellChannels = (
  track: Track,
  ipc: Pick<IpcRenderer, "invoke" | "send" | "on" | "off"> = ipcRenderer,
): ShellChannels => ({
  async ask({ channel, input: isInput, answer: isAnswer, failed }, input) {
    if (!isInput(input)) return failed("invalid_argument");
    try {
      const answer: unknown = await ipc.invoke(channel, ...argumentsOf(input));
      return isAnswer(answer) ? answer : failed("bridge_incompatible");
    } catch {
      return failed("transport_unavailable");
    }
  },

  tell({ channel, input: isInput }, input) {
    if (!isInput(input)) return;
    try {
      ipc.send(channel, ...argumentsOf(input));
    } catch {
      // Nobody waits for an answer; the shell has deadlines of its own.
    }
  },

  hear({ channel, payload: isPayload }, listener) {
    // Let go at the end: a listener that knows how to end itself would stay for as long as the document, with all that
    // its page has shown.
    let hearer: typeof listener | null = listener;
    const receive = (_event: unknown, payload: unknown): void => {
      if (hearer && isPayload(payload)) hearer(payload);
    };
    const unsubscribe = (): void => {
      if (!hearer) return;
      hearer = null;
      ipc.off(channel, receive);
      forget();
    };
    ipc.on(channel, receive);
    const forget = track(unsubscribe);
    return unsubscribe;
  },
});

const argumentsOf = (input: unknown): unknown[] => (input === undefined ? [] : [input]);
