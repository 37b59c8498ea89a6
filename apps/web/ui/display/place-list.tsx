import { type ReactNode, useId } from "react";
import { ChevronRightIcon } from "../../icons";
import { IconButton } from "../controls/icon-button";

export interface Place {
  id: string;
  label: string;
  /** Stands under the label */
  hint?: string;
  icon?: ReactNode;
  /** What kind of place it is */
  badge?: ReactNode;
  /** Names the button that shows what is inside; without it nothing is */
  openLabel?: string;
}

interface PlaceListProps {
  /** Names the group */
  label: string;
  places: readonly Place[];
  chosen: string | null;
  disabled?: boolean;
  onChoose: (id: string) => void;
  onOpen: (id: string) => void;
}

/** One level of nested places: a press chooses a place, the arrow at its end goes into it. */
export function PlaceList({ label, places, chosen, disabled, onChoose, onOpen }: PlaceListProps) {
  const group = useId();
  return (
    <fieldset aria-label={label} disabled={disabled} className="flex min-w-0 flex-col">
      {places.map(({ id, label: name, hint, icon, badge, openLabel }) => (
        <div
          key={id}
          className="flex items-center rounded-control hover:bg-ink-50 has-checked:bg-brand-soft has-checked:font-medium"
        >
          <label className="flex min-h-10 min-w-0 flex-1 cursor-pointer items-center gap-2.5 px-2 py-1.5 max-sm:min-h-touch">
            <input
              type="radio"
              name={group}
              checked={id === chosen}
              onChange={() => onChoose(id)}
              className="ui-check-input"
            />
            {icon && <span className="flex-none text-ink-500">{icon}</span>}
            <span className="wrap-anywhere min-w-0 flex-1">
              {name}
              {hint && <small className="block font-normal text-ink-600 text-xs">{hint}</small>}
            </span>
            {badge}
          </label>
          {openLabel ? (
            <IconButton label={openLabel} size="sm" className="max-sm:size-touch" onClick={() => onOpen(id)}>
              <ChevronRightIcon />
            </IconButton>
          ) : (
            <span className="w-8 flex-none max-sm:w-touch" />
          )}
        </div>
      ))}
    </fieldset>
  );
}
