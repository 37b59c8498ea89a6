import { DESKTOP_BRIDGE_VERSION } from "@rurove/desktop-contract/bridge";
import {
  type DesktopUpdateReminder,
  isUpdateReminderAction,
  isUpdateReminderState,
  UPDATE_REMINDER_HIDDEN,
} from "@rurove/desktop-contract/update-reminder";
import {
  UPDATE_REMINDER_ACT_CHANNEL,
  UPDATE_REMINDER_READ_CHANNEL,
  UPDATE_REMINDER_STATE_CHANNEL,
} from "../wire/update-reminder";
import type { Track, Transport } from "./bridge-calls";

/** `window.ruroveUpdateReminder`. Whatever goes wrong, there is just nothing to remind of. */
export const createUpdateReminderFacade = (transport: Transport, track: Track): DesktopUpdateReminder =>
  Object.freeze({
    version: DESKTOP_BRIDGE_VERSION,
    onState(listener) {
      const receive = (_event: unknown, state: unknown) => {
        if (isUpdateReminderState(state)) listener(state);
      };
      const unsubscribe = () => void transport.off(UPDATE_REMINDER_STATE_CHANNEL, receive);
      transport.on(UPDATE_REMINDER_STATE_CHANNEL, receive);
      track(unsubscribe);
      return unsubscribe;
    },
    async read() {
      const state: unknown = await transport.invoke(UPDATE_REMINDER_READ_CHANNEL).catch(() => null);
      return isUpdateReminderState(state) ? state : UPDATE_REMINDER_HIDDEN;
    },
    async act(action) {
      if (isUpdateReminderAction(action)) {
        await transport.invoke(UPDATE_REMINDER_ACT_CHANNEL, action).catch(() => {});
      }
    },
  } satisfies DesktopUpdateReminder);
