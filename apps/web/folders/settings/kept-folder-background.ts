import type { KeptPlace } from "../../kept-here/kept-place";
import { text } from "../../lib/complete";
import { completeKeptText } from "../../saving/complete-kept-text";
import type { KeptText } from "../../saving/create-saving";

export const keptFolderBackground = (id: string): KeptPlace<KeptText<string>> => ({
  kind: "folder background",
  of: id,
  sessionId: null,
  complete: completeKeptText(text),
});
