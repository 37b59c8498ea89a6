import type { SavedItemPage } from "@rurove/api-client/resources/items";
import { clsx } from "clsx";
import { CloseIcon } from "../../../icons";
import { useTranslations } from "../../../messages";
import { Chip, StatusDot } from "../../../ui";
import { DUE_TONES } from "../groups";
import { DUE_FILTERS, type MyListView } from "../my-list-view";
import type { MyList } from "../use-my-list";

interface DueChipsProps extends Pick<MyList, "change"> {
  view: MyListView;
  counts: SavedItemPage["counts"] | undefined;
  small?: boolean;
}

/** How much is due when; pressed, only that is shown. */
export function DueChips({ view, change, counts, small }: DueChipsProps) {
  const t = useTranslations("common.myList.due");
  return DUE_FILTERS.map((due) => {
    const isOn = view.due === due;
    const n = counts?.[due] ?? 0;
    if (n === 0 && !isOn) return null;
    const label = t(due);
    return (
      <Chip
        key={due}
        small={small}
        className={clsx(
          small &&
            "3xl:h-10 3xl:gap-2.5 3xl:rounded-control 3xl:border-transparent 3xl:font-normal 3xl:text-sm",
          small && !isOn && "3xl:hover:bg-ink-50",
        )}
        aria-pressed={isOn}
        aria-label={isOn ? t("filterOn", { label }) : t("filterOff", { label, n })}
        onClick={() => change({ due: isOn ? "" : due })}
      >
        <StatusDot tone={DUE_TONES[due]} />
        {label}
        <span className={clsx("num font-semibold", small && "3xl:ml-auto")}>{n}</span>
        {isOn && <CloseIcon size={12} />}
      </Chip>
    );
  });
}
