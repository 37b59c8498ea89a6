import { type KeyboardEvent, type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { AnchoredPopover } from "./anchored-popover";
import { moveInMenu } from "./move-in-menu";
import { onAnchorMoved } from "./on-anchor-moved";

interface MenuPanelProps {
  /** The button that opened it */
  anchor: HTMLElement;
  id?: string;
  /** Names the menu */
  label: string;
  width?: number | string;
  align?: "start" | "end";
  /** Goes along when its button scrolls, instead of closing */
  followsButton?: boolean;
  onClose: () => void;
  /** Entries with the role of a menu item, and whatever else there is to say */
  children: ReactNode;
}

/** The one menu: entries may be links, and notes and failures may stand among them. Mounted is open. */
export function MenuPanel({
  anchor,
  id,
  label,
  width = 256,
  align = "end",
  followsButton = false,
  onClose,
  children,
}: MenuPanelProps) {
  const [side] = useState<"top" | "bottom">(() =>
    !followsButton && isInLowerHalf(anchor) ? "top" : "bottom",
  );
  const close = useEffectEvent(onClose);
  useEffect(
    () => (followsButton ? undefined : onAnchorMoved(anchor, () => close())),
    [anchor, followsButton],
  );

  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    if (event.key === "Tab") {
      // Tab goes on from the button, as if the menu had not been there.
      event.stopPropagation();
      anchor.focus();
      onClose();
      return;
    }
    moveInMenu(event);
  };

  return (
    <AnchoredPopover
      anchor={anchor}
      id={id}
      role="menu"
      label={label}
      width={width}
      side={side}
      align={align}
      onClose={onClose}
      onEscape={() => {
        onClose();
        anchor.focus();
      }}
    >
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the menu around it has the role */}
      <div onKeyDown={onKeyDown}>{children}</div>
    </AnchoredPopover>
  );
}

const isInLowerHalf = (element: Element): boolean =>
  element.getBoundingClientRect().bottom > element.ownerDocument.documentElement.clientHeight / 2;
