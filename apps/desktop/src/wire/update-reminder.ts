/** Event from the shell: what to show about a new version has changed. */
export const UPDATE_REMINDER_STATE_CHANNEL = "rurove.desktop.updateReminder.state";

/** Calls with an answer: the state, and nothing. */
export const UPDATE_REMINDER_READ_CHANNEL = "rurove.desktop.updateReminder.read";
export const UPDATE_REMINDER_ACT_CHANNEL = "rurove.desktop.updateReminder.act";
