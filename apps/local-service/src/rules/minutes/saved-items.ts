import type { MinutesItem } from "../../drafting/minutes-item";
import type { Member } from "../../store/records/people";
import type { Store } from "../../store/store";

/** The items on the member's own list. */
export const savedItemIds = (store: Store, member: Member): Set<string> =>
  new Set(store.savedItems.where(({ member_id }) => member_id === member.id).map(({ item_id }) => item_id));

export const withSaved = (store: Store, member: Member, items: MinutesItem[]) => {
  const saved = savedItemIds(store, member);
  return items.map((item) => ({ ...item, saved: saved.has(item.id) }));
};
