import { ITEM_FIELDS, type ItemField } from "@rurove/api-client/item-fields";
import type { FollowUpItem } from "@rurove/api-client/resources/items";
import { isolateWords } from "../../messages";

/** Who and when, as the minutes say it; each field has its text in the catalog. */
const PEOPLE = {
  owner_text: "owner",
  assignee_text: "assignee",
  due_text: "due",
  directed_to_text: "directedTo",
} as const satisfies Record<ItemField, string>;

export const peopleOf = (item: FollowUpItem) =>
  ITEM_FIELDS.flatMap((field) => {
    const value = item[field];
    return value ? [{ key: PEOPLE[field], value }] : [];
  });

/** Where in which minutes it stands */
export const sourceOf = ({ meeting_title, source_section }: FollowUpItem): string =>
  [meeting_title, source_section].flatMap((words) => (words ? isolateWords(words) : [])).join(" › ");

/** When the meeting took place, or at least when it was recorded */
export const meetingTimeOf = ({ meeting_at, recorded_at }: FollowUpItem): string | null =>
  meeting_at ?? recorded_at;
