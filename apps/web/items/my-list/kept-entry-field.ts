import type { SavedItem } from "@rurove/api-client/resources/items";
import type { KeptPlace } from "../../kept-here/kept-place";
import { boolean, type Complete, text } from "../../lib/complete";
import { completeKeptText } from "../../saving/complete-kept-text";
import type { KeptText } from "../../saving/create-saving";

type Entry = Pick<SavedItem, "id" | "session_id">;

const keptField =
  <Kind extends "memo" | "due" | "done", Value>(complete: Complete<Value>) =>
  (kind: Kind, { id, session_id }: Entry): KeptPlace<KeptText<Value>> => ({
    kind,
    of: id,
    sessionId: session_id,
    complete: completeKeptText(complete),
  });

export const keptEntryField = keptField<"memo" | "due", string>(text);
export const keptEntryTick = keptField<"done", boolean>(boolean);
