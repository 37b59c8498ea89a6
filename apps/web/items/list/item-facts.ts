import type { FollowUpItem } from "@rurove/api-client/resources/items";

/** Who and when, as the minutes say it; each key names its text in the catalog. */
const PEOPLE = [
  ["owner", "owner_text"],
  ["assignee", "assignee_text"],
  ["due", "due_text"],
  ["directedTo", "directed_to_text"],
] as const;

export const peopleOf = (item: FollowUpItem) =>
  PEOPLE.flatMap(([key, field]) => {
    const value = item[field];
    return value ? [{ key, value }] : [];
  });

/** Where in which minutes it stands */
export const sourceOf = ({ meeting_title, source_section }: FollowUpItem): string =>
  [meeting_title, source_section].filter(Boolean).join(" › ");

/** When the meeting took place, or at least when it was recorded */
export const meetingTimeOf = ({ meeting_at, recorded_at }: FollowUpItem): string | null =>
  meeting_at ?? recorded_at;
