import type { MessageKey } from "../../messages";
import type { SendTexts } from "../sending/send-texts";

/** Of the places that take what belongs to the minutes, too */
export type DestinationTexts = Exclude<SendTexts, "slackModal">;

/** Of those among them that have a text of this name */
export type TextsWith<Key extends string, Texts = DestinationTexts> = Texts extends DestinationTexts
  ? `connectors.sendTo.${Texts}.${Key}` extends MessageKey<"">
    ? Texts
    : never
  : never;

/** Of those that take files: they speak of all that can be chosen. */
export type FileTexts = TextsWith<
  | "contents"
  | "format"
  | "formatDocx"
  | "formatMd"
  | "withMinutes"
  | "withTranscript"
  | "transcriptNote"
  | "rowTranscript"
  | "withAudio"
  | "audioCutNote"
  | "rowAudio"
>;
