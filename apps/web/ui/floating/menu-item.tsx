import { clsx } from "clsx";
import type { ComponentProps, ReactNode } from "react";
import { CheckIcon } from "../../icons";

interface MenuRowContentProps {
  /** An icon or a short text before the label */
  lead?: ReactNode;
  /** Stands under the label */
  hint?: ReactNode;
  children: ReactNode;
}

interface MenuRowProps extends MenuRowContentProps, Omit<ComponentProps<"button">, "children"> {
  danger?: boolean;
}

interface MenuItemProps extends MenuRowProps {
  /** Makes the entry one of several choices */
  checked?: boolean;
}

/** An entry of a menu. */
export function MenuItem({ checked, children, ...row }: MenuItemProps) {
  if (checked === undefined) {
    return (
      <MenuRow role="menuitem" {...row}>
        {children}
      </MenuRow>
    );
  }
  return (
    <MenuRow role="menuitemradio" aria-checked={checked} {...row}>
      {children}
    </MenuRow>
  );
}

/** The same line in a panel that is no menu. */
export function MenuRow({ lead, hint, danger, className, children, ...rest }: MenuRowProps) {
  return (
    <button type="button" {...menuRowLook({ danger, className })} {...rest}>
      <MenuRowContent lead={lead} hint={hint}>
        {children}
      </MenuRowContent>
      {"aria-checked" in rest && <CheckIcon className="ui-menu-check" />}
    </button>
  );
}

/** With menuRowLook, makes a line of a link: <AppLink {...menuRowLook()}><MenuRowContent … /></AppLink>. */
export const MenuRowContent = ({ lead, hint, children }: MenuRowContentProps) => (
  <>
    {lead && <span className={clsx("ui-menu-lead", typeof lead === "string" && "min-w-6")}>{lead}</span>}
    <span className="wrap-anywhere min-w-0 flex-1">
      {children}
      {hint && <small>{hint}</small>}
    </span>
  </>
);

export const menuRowLook = ({
  danger = false,
  className,
}: {
  danger?: boolean;
  className?: string;
} = {}) => ({
  className: clsx("ui-menu-row", className),
  "data-danger": danger || undefined,
});

export const MenuSeparator = () => <hr className="my-1.5 h-px border-0 bg-ink-200" />;
