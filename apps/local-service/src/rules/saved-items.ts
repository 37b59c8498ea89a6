import type { Member } from "../store/records/people";
import type { Store } from "../store/store";

/** The items on the member's own list. */
export const savedItemIds = (store: Store, member: Member): Set<string> =>
  new Set(store.savedItems.where(({ member_id }) => member_id === member.id).map(({ item_id }) => item_id));
