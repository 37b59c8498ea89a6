import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import type { Translator } from "../../messages";

/** Who made the meeting, and whether they are still here. */
export function creatorLabel(
  row: Pick<MeetingListRow, "created_by_name" | "created_by_left">,
  t: Translator<"common.sessions">,
): string {
  const name = row.created_by_name ?? t("unknownCreator");
  return row.created_by_left ? `${name} (${t("creatorLeft")})` : name;
}
