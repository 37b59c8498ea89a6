import { useRef } from "react";
import { CloseIcon, SearchIcon } from "../../../icons";
import { useStaysOpen } from "../../../lib/use-stays-open";
import { useTranslations } from "../../../messages";
import { IconButton, isEscape, SearchField } from "../../../ui";
import { useSearchText } from "../../list/use-search-text";

interface SearchBoxProps {
  q: string;
  onSearch: (q: string) => void;
}

/** An icon until somebody searches */
export function SearchBox({ q, onSearch }: SearchBoxProps) {
  const t = useTranslations("common.myList.search");
  /** The icon comes in the place of the field and takes the focus over. */
  const isClosing = useRef(false);
  const [isOpen, setOpen] = useStaysOpen(q !== "");
  const words = useSearchText(q, onSearch);
  const close = () => {
    isClosing.current = true;
    setOpen(false);
    words.clear();
    if (q) onSearch("");
  };
  if (!isOpen)
    return (
      <IconButton
        label={t("open")}
        autoFocus={isClosing.current}
        onFocus={() => {
          isClosing.current = false;
        }}
        onClick={() => setOpen(true)}
      >
        <SearchIcon />
      </IconButton>
    );
  return (
    <span className="flex items-center gap-1">
      <SearchField
        label={t("open")}
        placeholder={t("placeholder")}
        wrapperClassName="w-56"
        autoFocus={!q}
        {...words.field}
        onKeyDown={(event) => {
          words.field.onKeyDown(event);
          if (isEscape(event.nativeEvent) && words.text === "") close();
        }}
      />
      <IconButton label={t("close")} onClick={close}>
        <CloseIcon />
      </IconButton>
    </span>
  );
}
