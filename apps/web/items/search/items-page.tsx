import { useRef } from "react";
import { useIsPhone } from "../../lib/viewport";
import { useKeptFocus } from "../../ui";
import { PhoneItems } from "./phone/phone-items";
import { type LoadedItems, useItemsSearch } from "./use-items-search";
import { useSearchForm } from "./use-search-form";
import { WideItems } from "./wide-items";

/** What was decided, asked for and left open in all meetings that the member may see */
export function ItemsPage(loaded: LoadedItems) {
  const search = useItemsSearch(loaded);
  // Words that were typed outlast a window that is narrow for a while.
  const form = useSearchForm(search);
  const area = useRef<HTMLDivElement>(null);
  useKeptFocus(area);
  return (
    <div ref={area}>
      {useIsPhone() ? <PhoneItems search={search} /> : <WideItems search={search} form={form} />}
    </div>
  );
}
