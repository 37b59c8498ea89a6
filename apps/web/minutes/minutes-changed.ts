import { listItems } from "@rurove/api-client/resources/items";
import { listSessions } from "@rurove/api-client/resources/sessions";
import { changed } from "../service/changed";

/** The other screens that tell how the minutes of a meeting stand follow. */
export function minutesChanged(): void {
  changed(listSessions);
  changed(listItems);
}
