import type { SavedItem } from "@rurove/api-client/resources/items";
import type { KeptPlace } from "../../kept-here/kept-place";
import { text } from "../../lib/complete";
import { completeKeptText } from "../../saving/complete-kept-text";
import type { KeptText } from "../../saving/create-saving";

export const keptEntryField = (
  kind: "memo" | "due",
  { id, session_id }: Pick<SavedItem, "id" | "session_id">,
): KeptPlace<KeptText<string>> => ({
  kind,
  of: id,
  sessionId: session_id,
  complete: completeKeptText(text),
});
