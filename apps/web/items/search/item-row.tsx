import type { FoundItem } from "@rurove/api-client/resources/items";
import { clsx } from "clsx";
import { memo, useId } from "react";
import { useLocale } from "use-intl";
import { DocumentIcon } from "../../icons";
import { reviewPath } from "../../lib/paths";
import { spokenLanguage } from "../../lib/spoken-language";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { SaveItemToggle } from "../../saved-items/save-item-toggle";
import { Badge, ItemTypeTag } from "../../ui";
import { peopleOf, sourceOf } from "../list/item-facts";
import { useMeetingDay } from "../list/use-meeting-day";

interface ItemRowProps {
  item: FoundItem;
  /** Names its type: there are others in the list. */
  isTyped: boolean;
}

/** It leads as a whole to the item in its minutes. */
export const ItemRow = memo(function ItemRow({ item, isTyped }: ItemRowProps) {
  const t = useTranslations("common.items");
  const locale = useLocale();
  const id = useId();
  const { id: item_id, session_id, minutes_version: version, detail } = item;
  return (
    <li className="relative col-span-full grid grid-cols-subgrid gap-x-5 py-2.75 pr-4 pl-6 hover:bg-ink-50">
      {isTyped && (
        <span className="max-md:col-span-full max-md:mb-1.5">
          <ItemTypeTag type={item.type}>{t(`type.${item.type}`)}</ItemTypeTag>
        </span>
      )}
      <div className="min-w-0 2xl:contents">
        <div className="min-w-0">
          <h2 className="flex items-center gap-2 font-medium">
            <AppLink
              href={reviewPath(locale, session_id, { version, item: item_id })}
              aria-describedby={clsx(detail && `${id}-detail`, `${id}-facts`)}
              lang={spokenLanguage(item.title)}
              className="line-clamp-2 outline-none after:absolute after:inset-0 focus-visible:after:outline-2 focus-visible:after:-outline-offset-2 focus-visible:after:outline-brand-600"
            >
              {item.title}
            </AppLink>
            {item.no_source_flag && <Badge tone="warn">{t("noSource")}</Badge>}
          </h2>
          {detail && (
            <p id={`${id}-detail`} className="truncate text-ink-600">
              {detail}
            </p>
          )}
        </div>
        <Facts item={item} id={`${id}-facts`} />
      </div>
      <div className="relative contents *:relative *:self-center">
        <SaveItemToggle itemId={item_id} title={item.title} isSaved={item.saved} />
      </div>
    </li>
  );
});

/** One line below the item; in wide windows who and where have columns of their own. */
function Facts({ item, id }: { item: FoundItem; id: string }) {
  const t = useTranslations("common.items");
  const day = useMeetingDay(item);
  const people = peopleOf(item);
  const source = sourceOf(item);
  const place = [item.folder_name, day].filter((text): text is string => Boolean(text));
  return (
    <p id={id} className="num mt-0.75 overflow-hidden text-ink-600 text-xs 2xl:contents">
      {/* What parts the facts stands before them, and at the beginning of a line outside of it. */}
      <span className="-ml-3 flex flex-wrap items-center 2xl:contents">
        <span className="contents 2xl:grid 2xl:grid-cols-[minmax(4em,max-content)_minmax(0,1fr)] 2xl:content-start 2xl:gap-x-1.5 2xl:leading-5.5">
          {people.map(({ key, value }, index) => (
            <span
              key={key}
              className={clsx("relative pl-3 2xl:contents", index === people.length - 1 && "pr-2.25")}
            >
              {index > 0 && <Dot className="2xl:hidden" />}
              <span>{t(key)}</span> <span className="ml-0.5 text-ink-900">{value}</span>
            </span>
          ))}
        </span>
        <span className="contents 2xl:block 2xl:min-w-0 2xl:leading-5.5">
          {source && (
            <span className="relative inline-flex min-w-0 max-w-full items-center pl-3 2xl:flex 2xl:pl-0 2xl:text-ink-900">
              {people.length > 0 && <Line />}
              <DocumentIcon size={14} className="mr-1.25 text-ink-500" />
              <span className="truncate">{source}</span>
            </span>
          )}
          <span className="contents 2xl:flex 2xl:pl-4.75">
            {place.map((text, index) => (
              <span
                key={text}
                className="relative inline-flex min-w-0 max-w-full items-center pl-3 2xl:first:pl-0"
              >
                {index > 0 && <Dot />}
                {index === 0 && source && <Dot className="2xl:hidden" />}
                {index === 0 && !source && people.length > 0 && <Line />}
                <span className="truncate">{text}</span>
              </span>
            ))}
          </span>
        </span>
      </span>
    </p>
  );
}

const Line = () => <span aria-hidden="true" className="absolute left-px h-3 w-px bg-ink-300 2xl:hidden" />;

const Dot = ({ className }: { className?: string }) => (
  <span aria-hidden="true" className={clsx("absolute left-0", className)}>
    ・
  </span>
);
