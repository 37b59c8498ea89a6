/** One-way, when the user clicks a notification. */
export const BRING_FORWARD_CHANNEL = "rurove.desktop.notifications.bring-forward";
