import { type IpcRenderer, ipcRenderer } from "electron";
import type { Call, Message, PageEvent } from "../wire/channels";

/** Takes what must be undone when the document goes. */
export type Track = (unsubscribe: () => void) => void;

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
    let active = true;
    const receive = (_event: unknown, payload: unknown): void => {
      if (active && isPayload(payload)) listener(payload);
    };
    const unsubscribe = (): void => {
      if (!active) return;
      active = false;
      ipc.off(channel, receive);
    };
    ipc.on(channel, receive);
    track(unsubscribe);
    return unsubscribe;
  },
});

const argumentsOf = (input: unknown): unknown[] => (input === undefined ? [] : [input]);
