import { Fragment, type ReactNode, useId, useRef, useState } from "react";
import { MoreVerticalIcon } from "../../icons";
import { iconButtonLook } from "../controls/icon-button";
import { MenuItem, MenuSeparator } from "./menu-item";
import { MenuPanel } from "./menu-panel";

export interface PopoverMenuItem {
  key: string;
  label: ReactNode;
  /** Gets the button of the menu, for whatever opens in the menu's place */
  onSelect: (button: HTMLElement) => void;
  /** Makes the entry one of several choices */
  checked?: boolean;
  disabled?: boolean;
  danger?: boolean;
  lead?: ReactNode;
  hint?: ReactNode;
  /** A line parts it from the entries before it */
  separate?: boolean;
}

interface PopoverMenuProps {
  /** Names the menu, and its button when that shows only the three dots */
  label: string;
  items: readonly PopoverMenuItem[];
  /** What the button shows instead of the three dots */
  trigger?: ReactNode;
  /** The looks of that button: buttonLook(…), toolButtonLook() or iconButtonLook(…) */
  triggerLook?: { className?: string; [attribute: `data-${string}`]: string };
  triggerClassName?: string;
  disabled?: boolean;
  /** Gets ready what the entries need */
  onOpen?: () => void;
  align?: "right" | "left";
  itemClassName?: string;
  describedBy?: string;
  /** Stands under the entries */
  note?: ReactNode;
}

/** A button with a menu of actions or choices. */
export function PopoverMenu({
  label,
  items,
  trigger,
  triggerLook,
  triggerClassName,
  disabled = false,
  onOpen,
  align = "right",
  itemClassName,
  describedBy,
  note,
}: PopoverMenuProps) {
  const [isOpen, setOpen] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  const menuId = useId();
  const dots = iconButtonLook({ label, size: "sm", className: triggerClassName });

  return (
    <>
      <button
        ref={button}
        type="button"
        disabled={disabled}
        aria-haspopup="menu"
        aria-expanded={isOpen}
        aria-controls={isOpen ? menuId : undefined}
        aria-describedby={describedBy}
        {...(trigger ? { className: triggerClassName, ...triggerLook } : dots)}
        onClick={(event) => {
          event.stopPropagation();
          if (!isOpen) onOpen?.();
          setOpen(!isOpen);
        }}
      >
        {trigger ?? <MoreVerticalIcon size={18} />}
      </button>
      {isOpen && button.current && (
        <MenuPanel
          anchor={button.current}
          id={menuId}
          label={label}
          align={align === "right" ? "end" : "start"}
          width="max-content"
          followsButton
          onClose={() => setOpen(false)}
        >
          {items.map(({ key, label: text, onSelect, separate, ...item }) => (
            <Fragment key={key}>
              {separate && <MenuSeparator />}
              <MenuItem
                {...item}
                className={itemClassName}
                onClick={() => {
                  if (!button.current) return;
                  setOpen(false);
                  button.current.focus();
                  onSelect(button.current);
                }}
              >
                {text}
              </MenuItem>
            </Fragment>
          ))}
          {note && <p className="phrase max-w-56 px-2.5 pt-1 pb-2 text-ink-600 text-xs">{note}</p>}
        </MenuPanel>
      )}
    </>
  );
}
