import { ITEM_FIELDS } from "@rurove/api-client/item-fields";
import { fold } from "../../drafting/match-text";
import { itemSummary, type MinutesItem } from "../../drafting/minutes-item";
import { dayIn } from "../../store/clock";
import type { Meeting } from "../../store/records/meetings";
import type { Minutes } from "../../store/records/minutes";
import type { Member } from "../../store/records/people";
import type { Store } from "../../store/store";
import { latestMinutes, minutesOf } from "../meeting-state";
import { visibleMeetings } from "../rights";
import { timeZoneOf } from "../time-zone";

/** An item of the minutes with the meeting that it comes from. */
export interface FoundItem {
  item: MinutesItem;
  minutes: Minutes;
  meeting: Meeting;
}

/** Items of the approved minutes that the member may see, those of the newest meeting first. */
export function approvedItems(store: Store, member: Member): FoundItem[] {
  const visible = new Map(visibleMeetings(store, member).map((meeting) => [meeting.id, meeting]));
  return [...latestMinutes(store, "approved").values()]
    .flatMap((minutes) => {
      const meeting = visible.get(minutes.session_id);
      return meeting ? [{ minutes, meeting }] : [];
    })
    .sort((a, b) => b.meeting.created_at.localeCompare(a.meeting.created_at))
    .flatMap(({ minutes, meeting }) => minutes.items.map((item) => ({ item, minutes, meeting })));
}

export const itemView = (store: Store, { item, minutes, meeting }: FoundItem) => ({
  ...itemSummary(item),
  document_key: item.document_key,
  session_id: meeting.id,
  minutes_version: minutes.version,
  meeting_title: minutes.title,
  source_section: item.source_section,
  meeting_at: meeting.started_at,
  recorded_at: meeting.created_at,
  folder_name: store.folders.get(meeting.project_id)?.name ?? null,
});

export const hasNewerVersion = (store: Store, { minutes, meeting }: FoundItem): boolean =>
  (minutesOf(store, meeting)[0]?.version ?? 0) > minutes.version;

export const meetingDay = (store: Store, meeting: Meeting): string =>
  dayIn(timeZoneOf(store, meeting), meeting.started_at ?? meeting.created_at);

/** Whether the words stand literally in one of the texts; no words are in everything. */
export const mentions = (words: string, texts: (string | null)[]): boolean => {
  const wanted = fold(words.trim());
  return wanted === "" || texts.some((text) => text !== null && fold(text).includes(wanted));
};

export const itemTexts = (item: MinutesItem): (string | null)[] => [
  item.title,
  item.detail,
  ...ITEM_FIELDS.map((field) => item[field]),
];
