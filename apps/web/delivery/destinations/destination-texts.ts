import type { SendTexts } from "../sending/send-texts";

/** Of the places that take what belongs to the minutes, too */
export type DestinationTexts = Exclude<SendTexts, "slackModal">;
