import { DESKTOP_BRIDGE_VERSION } from "@rurove/desktop-contract/bridge";
import type { DesktopUpdateReminder } from "@rurove/desktop-contract/update-reminder";
import { CALLS, EVENTS } from "../wire/channels";
import type { ShellChannels } from "./shell-channels";

/** `window.ruroveUpdateReminder`. Whatever goes wrong, there is just nothing to remind of. */
export const createUpdateReminderFacade = ({ ask, hear }: ShellChannels): DesktopUpdateReminder =>
  Object.freeze({
    version: DESKTOP_BRIDGE_VERSION,
    onState: (listener) => hear(EVENTS.updateReminder, listener),
    read: () => ask(CALLS.readUpdateReminder, undefined),
    async act(action) {
      await ask(CALLS.answerUpdateReminder, action);
    },
  } satisfies DesktopUpdateReminder);
