import { among, type Guarded, isBoolean, recordOf } from "./record";

/** What the page shows while a new version waits, and what its user can do about it. */

export const isUpdateReminderState = recordOf(
  {
    /** The notice with its two buttons. */
    popup: isBoolean,
    /** The entry in the navigation. */
    entry: isBoolean,
  },
  {
    /** The new version comes from the product's site and is installed by hand. */
    optional: { download: among([true]) },
  },
);
export type UpdateReminderState = Guarded<typeof isUpdateReminderState>;

export const UPDATE_REMINDER_HIDDEN: UpdateReminderState = Object.freeze({ popup: false, entry: false });

export const isUpdateReminderAction = among(["restart", "later"]);
export type UpdateReminderAction = Guarded<typeof isUpdateReminderAction>;

/** The window object `ruroveUpdateReminder`. */
export interface DesktopUpdateReminder {
  readonly version: 1;
  onState(listener: (state: UpdateReminderState) => void): () => void;
  read(): Promise<UpdateReminderState>;
  act(action: UpdateReminderAction): Promise<void>;
}
