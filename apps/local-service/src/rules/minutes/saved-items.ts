import type { MinutesItem } from "../../drafting/minutes-item";
import type { Member } from "../../store/records/people";
import type { SavedItem } from "../../store/records/saved-items";
import type { Store } from "../../store/store";

/** The member's own list by `document_key`: corrected minutes have the same items under new ids. */
export const savedItemsOf = (store: Store, member: Member): Map<string, SavedItem> =>
  new Map(
    store.savedItems
      .where(({ member_id }) => member_id === member.id)
      .flatMap((saved) => {
        const { items = [] } = store.minutes.get(saved.minutes_id) ?? {};
        return items.filter(({ id }) => id === saved.item_id).map((item) => [item.document_key, saved]);
      }),
  );

export const withSaved = (store: Store, member: Member, items: MinutesItem[]) => {
  const saved = savedItemsOf(store, member);
  return items.map((item) => ({ ...item, saved: saved.has(item.document_key) }));
};
