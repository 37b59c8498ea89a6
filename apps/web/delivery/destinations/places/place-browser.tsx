import type { ComponentProps, ReactNode } from "react";
import { useTranslations } from "../../../messages";
import { PlaceList, SearchField, Skeleton } from "../../../ui";
import { DialogSection } from "../../controls/dialog-section";
import type { TextsWith } from "../destination-texts";
import type { PlacesProps } from "./places-props";
import type { PlaceSearch } from "./use-place-search";

interface PlaceBrowserProps extends Pick<PlacesProps, "note" | "disabled"> {
  /** Whose words it speaks */
  texts: TextsWith<"search">;
  search: PlaceSearch;
  /** Where one is, above the places */
  head?: ReactNode;
  children: ReactNode;
}

/** Places that are too many for a menu: a search, and a list as high as its page has room for. */
export function PlaceBrowser({ texts, search, disabled, note, head, children }: PlaceBrowserProps) {
  const t = useTranslations(`connectors.sendTo.${texts}`);
  return (
    <DialogSection title={t("folder")}>
      <SearchField
        label={t("search")}
        value={search.typed}
        disabled={disabled}
        wrapperClassName="w-full"
        onChange={(event) => search.type(event.target.value)}
      />
      <div className="mt-2 flex h-77 flex-col overflow-hidden rounded-card border border-ink-200 max-sm:h-66">
        {head && <div className="flex-none border-ink-200 border-b px-2.5">{head}</div>}
        <div className="scroller-1.5 min-h-0 flex-1 overscroll-contain py-1.5">{children}</div>
      </div>
      {note && <p className="phrase mt-1.5 text-ink-600 text-xs">{note}</p>}
    </DialogSection>
  );
}

export const FoundHeading = ({ children }: { children: ReactNode }) => (
  <p className="flex min-h-9 items-center px-1.5 font-semibold text-xs">{children}</p>
);

interface AskedPlacesProps extends ComponentProps<typeof PlaceList> {
  isLoading: boolean;
  /** Why there is nothing to see */
  failure: string | null;
  /** Stands below the places */
  note: string | null;
}

/** Places of the service as soon as they are there. */
export function AskedPlaces({ isLoading, failure, note, ...list }: AskedPlacesProps) {
  if (failure)
    return (
      <p role="alert" className="phrase p-2 text-danger-600">
        {failure}
      </p>
    );
  if (isLoading) return ["first", "second"].map((row) => <Skeleton key={row} className="mx-1 my-1.5 h-8" />);
  return (
    <>
      {list.places.length > 0 && <PlaceList {...list} />}
      {note && <p className="phrase p-2 text-ink-600">{note}</p>}
    </>
  );
}
