import { clsx } from "clsx";
import {
  type KeyboardEvent,
  type ReactNode,
  type RefObject,
  useEffect,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { MoreIcon } from "../../icons";
import { BodyLayer } from "../layers/body-layer";
import { useFloatingLayer } from "../layers/use-floating-layer";
import { MenuItem } from "./menu-item";
import { onViewChange } from "./on-view-change";
import { placeMenu } from "./place";

export interface PopoverMenuItem {
  key: string;
  label: ReactNode;
  onSelect: () => void;
  /** Makes the entry one of several choices */
  checked?: boolean;
  disabled?: boolean;
  danger?: boolean;
  lead?: ReactNode;
  hint?: ReactNode;
}

interface PopoverMenuProps {
  /** Names the menu, and its button when that shows only the three dots */
  label: string;
  items: readonly PopoverMenuItem[];
  /** What the button shows instead of the three dots */
  trigger?: ReactNode;
  triggerClassName?: string;
  disabled?: boolean;
  align?: "right" | "left";
  itemClassName?: string;
  describedBy?: string;
}

/** A button with a menu of actions or choices. */
export function PopoverMenu({
  label,
  items,
  trigger,
  triggerClassName,
  disabled = false,
  align = "right",
  itemClassName,
  describedBy,
}: PopoverMenuProps) {
  const [isOpen, setOpen] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  const menuId = useId();

  const closeToButton = () => {
    setOpen(false);
    button.current?.focus();
  };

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
        aria-label={trigger ? undefined : label}
        data-size="sm"
        className={trigger ? triggerClassName : clsx("ui-icon-button disabled:opacity-50", triggerClassName)}
        onClick={(event) => {
          event.stopPropagation();
          setOpen(!isOpen);
        }}
      >
        {trigger ?? <MoreIcon />}
      </button>
      {isOpen && (
        <OpenMenu
          id={menuId}
          label={label}
          button={button}
          align={align}
          onEscape={closeToButton}
          onPressOutside={() => setOpen(false)}
        >
          {items.map(({ key, label: text, onSelect, ...item }) => (
            <MenuItem
              key={key}
              {...item}
              className={itemClassName}
              onClick={() => {
                closeToButton();
                onSelect();
              }}
            >
              {text}
            </MenuItem>
          ))}
        </OpenMenu>
      )}
    </>
  );
}

interface OpenMenuProps {
  id: string;
  label: string;
  button: RefObject<HTMLButtonElement | null>;
  align: "right" | "left";
  onEscape: () => void;
  onPressOutside: () => void;
  children: ReactNode;
}

function OpenMenu({ id, label, button, align, onEscape, onPressOutside, children }: OpenMenuProps) {
  const menu = useRef<HTMLDivElement>(null);
  const placement = useMenuPlacement(menu, button, align);

  const onLayerKeyDown = useFloatingLayer(menu, { trigger: button, onEscape, onPressOutside });

  useEffect(() => {
    const entries = enabledEntries(menu.current);
    const checked = entries.find((entry) => entry.ariaChecked === "true");
    (checked ?? entries[0])?.focus({ preventScroll: true });
    const opener = button.current;
    return () => {
      // A press outside gives the focus to what it hits, or to nothing: then it must not be lost with the entry.
      if (document.activeElement === document.body) opener?.focus({ preventScroll: true });
    };
  }, [button]);

  const onKeyDown = (event: KeyboardEvent) => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (!step) return onLayerKeyDown(event);
    event.preventDefault();
    event.stopPropagation();
    const entries = enabledEntries(menu.current);
    const now = entries.indexOf(document.activeElement as HTMLButtonElement);
    entries.at((Math.max(now, 0) + step) % entries.length)?.focus();
  };

  return (
    <BodyLayer>
      <div
        ref={menu}
        id={id}
        role="menu"
        aria-label={label}
        tabIndex={-1}
        onKeyDown={onKeyDown}
        className="ui-menu fixed z-50"
        style={placement ?? { opacity: 0 }}
      >
        {children}
      </div>
    </BodyLayer>
  );
}

const enabledEntries = (menu: HTMLElement | null) => [
  ...(menu?.querySelectorAll<HTMLButtonElement>("button:enabled") ?? []),
];

function useMenuPlacement(
  menu: RefObject<HTMLElement | null>,
  button: RefObject<HTMLElement | null>,
  align: "right" | "left",
) {
  const [placement, setPlacement] = useState<ReturnType<typeof placeMenu> | null>(null);
  useLayoutEffect(() => {
    const place = () => {
      if (!menu.current || !button.current) return;
      const size = { width: menu.current.offsetWidth, height: menu.current.scrollHeight };
      const view = { width: window.innerWidth, height: window.innerHeight };
      setPlacement(placeMenu(button.current.getBoundingClientRect(), size, view, align));
    };
    place();
    // Fonts and icons may still change the menu's size.
    const frame = requestAnimationFrame(place);
    const stop = onViewChange(window, place);
    return () => {
      cancelAnimationFrame(frame);
      stop();
    };
  }, [menu, button, align]);
  return placement;
}
