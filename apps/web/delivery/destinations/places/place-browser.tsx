import type { ComponentProps, ReactNode } from "react";
import { PlaceList, SearchField, Skeleton } from "../../../ui";
import { DialogSection } from "../../controls/dialog-section";

interface PlaceBrowserProps {
  title: string;
  searchLabel: string;
  typed: string;
  onType: (text: string) => void;
  disabled: boolean;
  note: string | null;
  /** Where one is, above the places */
  head?: ReactNode;
  children: ReactNode;
}

/** Places that are too many for a menu: a search, and a list as high as its page has room for. */
export const PlaceBrowser = ({
  title,
  searchLabel,
  typed,
  onType,
  disabled,
  note,
  head,
  children,
}: PlaceBrowserProps) => (
  <DialogSection title={title}>
    <SearchField
      label={searchLabel}
      value={typed}
      disabled={disabled}
      wrapperClassName="w-full"
      onChange={(event) => onType(event.target.value)}
    />
    <div className="mt-2 flex h-77 flex-col overflow-hidden rounded-card border border-ink-200 max-sm:h-66">
      {head && <div className="flex-none border-ink-200 border-b px-2.5">{head}</div>}
      <div className="min-h-0 flex-1 overflow-y-auto overscroll-contain p-1.5">{children}</div>
    </div>
    {note && <p className="phrase mt-1.5 text-ink-600 text-xs">{note}</p>}
  </DialogSection>
);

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
