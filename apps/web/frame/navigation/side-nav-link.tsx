import { clsx } from "clsx";
import type { ReactNode } from "react";
import { AppLink } from "../../navigation/app-link";

interface Props {
  href: string;
  label: string;
  icon: ReactNode;
  isIconOnly: boolean;
  /** The page on screen lies here. */
  isActive: boolean;
  /** The link names the very page on screen. */
  isCurrent?: boolean;
  /** Where the first-run tour finds it. */
  tour: string;
}

/** The look of everything that stands in the side navigation. */
export const sideNavRow = (isIconOnly: boolean) =>
  clsx(
    "flex h-10 items-center gap-2.5 whitespace-nowrap rounded-control text-ink-700",
    isIconOnly ? "w-10 justify-center" : "px-3",
  );

export function SideNavLink({ href, label, icon, isIconOnly, isActive, isCurrent = isActive, tour }: Props) {
  return (
    <AppLink
      href={href}
      title={label}
      aria-label={label}
      aria-current={isCurrent ? "page" : undefined}
      data-app-tour={tour}
      className={clsx(
        sideNavRow(isIconOnly),
        isActive ? "font-semibold text-ink-900 *:[svg]:text-brand-600" : "*:[svg]:text-ink-500",
        isCurrent ? "bg-surface shadow-card" : "hover:bg-ink-100",
      )}
    >
      {icon}
      {!isIconOnly && <span className="truncate">{label}</span>}
    </AppLink>
  );
}
