import type { FoundItem } from "@rurove/api-client/resources/items";
import { DocumentIcon } from "../../../icons";
import { spokenLanguage } from "../../../lib/spoken-language";
import { useTranslations } from "../../../messages";
import { SaveItemToggle } from "../../../saved-items/save-item-toggle";
import { Badge, ItemTypeTag } from "../../../ui";
import { peopleOf, sourceOf } from "../../list/item-facts";
import { useMeetingDay } from "../../list/use-meeting-day";

export type SavedChange = (item: FoundItem, isSaved: boolean, hasAgreed: boolean) => void;

interface ItemCardProps {
  item: FoundItem;
  isTyped: boolean;
  onOpen: (opener: HTMLElement) => void;
  onSaved: SavedChange;
}

/** It opens as a whole. */
export function ItemCard({ item, isTyped, onOpen, onSaved }: ItemCardProps) {
  const t = useTranslations("common.items");
  const day = useMeetingDay(item);
  const source = [day, sourceOf(item) || item.folder_name].filter(Boolean).join("・");
  const people = peopleOf(item);
  const noSource = item.no_source_flag && <Badge tone="warn">{t("noSource")}</Badge>;
  return (
    <li className="relative ml-4 border-ink-200 py-3 pr-4 not-first:border-t">
      {isTyped && (
        <div className="mb-1 flex items-center gap-2 pr-11">
          <ItemTypeTag type={item.type}>{t(`type.${item.type}`)}</ItemTypeTag>
          {noSource}
        </div>
      )}
      <h2 className={isTyped ? undefined : "pr-11"}>
        <button
          type="button"
          aria-haspopup="dialog"
          lang={spokenLanguage(item.title)}
          onClick={({ currentTarget }) => onOpen(currentTarget)}
          className="line-clamp-3 text-left font-medium text-[0.9375rem] leading-[1.5] outline-none after:absolute after:inset-0 after:-left-4 focus-visible:after:outline-2 focus-visible:after:-outline-offset-2 focus-visible:after:outline-brand-600"
        >
          {item.title}
        </button>
      </h2>
      {people.length > 0 && (
        <p className="num line-clamp-2 text-ink-600 text-xs">
          {people.map(({ key, value }, index) => (
            <span key={key}>
              {index > 0 && "・"}
              {t(key)} <span className="ml-0.5 text-ink-900">{value}</span>
            </span>
          ))}
        </p>
      )}
      <div className="num mt-0.5 flex items-center gap-1.5 text-ink-600 text-xs">
        {!isTyped && noSource}
        <DocumentIcon size={14} className="text-ink-500" />
        <span className="truncate">{source}</span>
      </div>
      <div className="absolute top-2.5 right-3">
        <SaveItemToggle
          look="icon"
          itemId={item.id}
          title={item.title}
          isSaved={item.saved}
          onChange={(isSaved, hasAgreed) => onSaved(item, isSaved, hasAgreed)}
        />
      </div>
    </li>
  );
}
