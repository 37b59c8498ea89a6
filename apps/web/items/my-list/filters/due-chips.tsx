import type { SavedItemPage } from "@rurove/api-client/resources/items";
import { clsx } from "clsx";
import { useState } from "react";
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

/** How much is due when; pressed, only that is shown. One that was there stays, or the others would slip from under the pointer. */
export function DueChips({ view, change, counts, small }: DueChipsProps) {
  const t = useTranslations("common.myList.due");
  const [before, setBefore] = useState<readonly string[]>([]);
  const shown = DUE_FILTERS.filter((due) => counts?.[due] || view.due === due || before.includes(due));
  if (shown.length > before.length) setBefore(shown);
  return shown.map((due) => {
    const isOn = view.due === due;
    const n = counts?.[due] ?? 0;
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
