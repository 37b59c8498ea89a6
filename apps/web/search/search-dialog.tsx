import { useRef } from "react";
import { useIsPhone } from "../lib/viewport";
import { SearchModal } from "./search-modal";
import { SearchScreen } from "./search-screen";
import type { SearchView } from "./search-view";
import { useFinder } from "./use-finder";

/** A search that was left for something it had found */
export interface LeftSearch extends SearchView {
  /** How far down it was read */
  top: number;
}

interface SearchDialogProps {
  returned: LeftSearch | null;
  onLeave: (left: LeftSearch) => void;
  onClose: () => void;
  returnFocus: HTMLElement | null;
}

export default function SearchDialog({ returned, onLeave, ...surface }: SearchDialogProps) {
  const isPhone = useIsPhone();
  const body = useRef<HTMLDivElement>(null);
  const finder = useFinder({
    returned,
    isPhone,
    onLeave: (view) => onLeave({ ...view, top: body.current?.scrollTop ?? 0 }),
  });
  return isPhone ? (
    <SearchScreen finder={finder} body={body} returnTop={returned?.top ?? null} {...surface} />
  ) : (
    <SearchModal finder={finder} {...surface} />
  );
}
