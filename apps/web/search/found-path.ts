import type { SearchResultItem } from "@rurove/api-client/resources/search";
import { reviewPath } from "../lib/paths";

const TRANSCRIPT = "transcript:";

/** Where something that was found stands: the very item or sentence, in the version that it was found in. */
export const foundPath = (
  locale: string,
  { id, source, session_id, item_id, minutes_status, minutes_version }: SearchResultItem,
): string =>
  reviewPath(locale, session_id, {
    ...(minutes_status === "approved" && minutes_version !== null && { version: minutes_version }),
    ...(item_id && { item: item_id }),
    ...(source === "transcript" && { segment: id.replace(TRANSCRIPT, "") }),
  });
