import { type Complete, listOf, orElse, recordOf } from "../lib/complete";
import type { KeptText } from "./create-saving";

/** Without what it began with, a text can't be saved: it may undo what others have changed. */
export const completeKeptText = <Text>(text: Complete<Text>): Complete<KeptText<Text>> =>
  recordOf<KeptText<Text>>({ text, from: text, unanswered: orElse(listOf(text), []) });
