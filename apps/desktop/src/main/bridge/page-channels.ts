import { type IpcMain, ipcMain } from "electron";
import type { Call, Message } from "../../wire/channels";
import { type PageDocument, pageDocument } from "./page-document";
import type { Sender, TrustedWindowRegistry } from "./trusted-window-registry";

/** The shell's end of the channels. Nobody behind it sees a sender or a record that hasn't passed its test. */
export interface PageChannels {
  handle<Input, Answer>(
    call: Call<Input, Answer>,
    answer: (input: Input, document: PageDocument, sender: Sender) => NoInfer<Answer | Promise<Answer>>,
  ): void;
  listen<Input>(message: Message<Input>, receive: (input: Input, document: PageDocument) => void): void;
  /** Closes every channel. */
  dispose(): void;
}

export interface PageChannelsOptions {
  readonly registry: TrustedWindowRegistry;
  readonly isStatusPage: (sender: Sender) => boolean;
  readonly ipc?: Pick<IpcMain, "handle" | "removeHandler" | "on" | "off">;
}

export const createPageChannels = ({
  registry,
  isStatusPage,
  ipc = ipcMain,
}: PageChannelsOptions): PageChannels => {
  const closings: (() => void)[] = [];
  const mayUse = (sender: Sender, { right }: Pick<Message<unknown>, "right">): boolean =>
    right === "statusPage" ? isStatusPage(sender) : registry.trusts(sender, right);

  return {
    handle(call, answer) {
      ipc.handle(call.channel, (sender, input: unknown, ...rest: unknown[]) => {
        if (!mayUse(sender, call)) return call.failed("untrusted_sender");
        if (rest.length > 0 || !call.input(input)) return call.failed("invalid_argument");
        return answer(input, pageDocument(registry, sender), sender);
      });
      closings.push(() => ipc.removeHandler(call.channel));
    },

    listen(message, receive) {
      const hear = (sender: Sender, input: unknown, ...rest: unknown[]): void => {
        if (mayUse(sender, message) && rest.length === 0 && message.input(input)) {
          receive(input, pageDocument(registry, sender));
        }
      };
      ipc.on(message.channel, hear);
      closings.push(() => ipc.off(message.channel, hear));
    },

    dispose() {
      for (const close of closings.splice(0)) close();
    },
  };
};
