import { getSavedItemsSummary, listItems, listSavedItems } from "@rurove/api-client/resources/items";
import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import { changed, changedPart } from "../service/changed";

/** For whoever has put items on the member's list or taken them off: everything on screen that tells it follows. */
export function savedChanged(ids: readonly string[], isSaved: boolean): void {
  const mark = <Item extends { id: string | null; saved: boolean }>(items: Item[]): Item[] =>
    items.map((item) => (item.id && ids.includes(item.id) ? { ...item, saved: isSaved } : item));
  changedPart(listItems, (page) => ({ ...page, items: mark(page.items) }));
  changedPart(getMinutesReview, (review) => {
    const { minutes } = review;
    return minutes ? { ...review, minutes: { ...minutes, items: mark(minutes.items) } } : review;
  });
  changed(listSavedItems);
  changed(getSavedItemsSummary);
}
