import { clsx } from "clsx";
import { useState } from "react";
import { updateReminder } from "../../desktop/window-objects";
import { ChevronsLeftIcon, ChevronsRightIcon } from "../../icons";
import { localeOfPath } from "../../lib/locales";
import { useMediaQuery } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { usePageFrame } from "../../navigation/route-context";
import { useAppPathname } from "../../navigation/use-location";
import { UpdateReminderEntry } from "../updates/update-reminder-entry";
import { ItemsSubmenu } from "./items-submenu";
import { isActivePath, navItemHref, navItemLabelKey, primaryNavItems } from "./primary-nav-items";
import { SideNavLink, sideNavRow } from "./side-nav-link";

const WIDE_NAV_QUERY = "(min-width: 1280px)";
const ITEMS_ID = "app-nav-items";

/** The navigation beside the page. What the member chose holds on the path where it was chosen. */
export function SideNav() {
  const t = useTranslations("common");
  const pathname = useAppPathname();
  const locale = localeOfPath(pathname);
  const isWide = useMediaQuery(WIDE_NAV_QUERY);
  const [choice, setChoice] = useState<{ path: string; collapsed: boolean } | null>(null);
  const { needsWidth = false } = usePageFrame();
  const isIconOnly = choice?.path === pathname ? choice.collapsed : needsWidth || !isWide;
  const toggleLabel = t(isIconOnly ? "app.navExpand" : "app.navCollapse");

  return (
    <nav
      className={clsx(
        "hidden flex-none select-none flex-col pt-2 pb-3 pl-3 sm:flex",
        isIconOnly ? "w-nav-icons" : "w-nav",
      )}
    >
      <ul id={ITEMS_ID} className="grid grid-cols-1 gap-0.5">
        {primaryNavItems.map((item) => {
          const { key, icon: Icon } = item;
          const href = navItemHref(locale, item);
          const isActive = isActivePath(pathname, href);
          const hasSubmenu = key === "items";
          return (
            <li key={key} data-app-tour={hasSubmenu ? "nav-items-group" : undefined}>
              <SideNavLink
                href={href}
                label={t(navItemLabelKey(item))}
                icon={<Icon size={20} />}
                isIconOnly={isIconOnly}
                isActive={isActive}
                isCurrent={isActive && (!hasSubmenu || (isIconOnly && pathname === href))}
                tour={`nav-${key}`}
              />
              {hasSubmenu && isActive && (
                <ItemsSubmenu href={href} pathname={pathname} isIconOnly={isIconOnly} />
              )}
            </li>
          );
        })}
      </ul>
      <div className="mt-auto grid gap-0.5">
        <UpdateReminderEntry facade={updateReminder} iconOnly={isIconOnly} />
        <button
          type="button"
          title={toggleLabel}
          aria-label={toggleLabel}
          aria-expanded={!isIconOnly}
          aria-controls={ITEMS_ID}
          className={clsx(sideNavRow(isIconOnly), "hover:bg-ink-100 *:[svg]:text-ink-500")}
          onClick={() => setChoice({ path: pathname, collapsed: !isIconOnly })}
        >
          {isIconOnly ? <ChevronsRightIcon size={20} /> : <ChevronsLeftIcon size={20} />}
          {!isIconOnly && <span className="text-ink-600">{toggleLabel}</span>}
        </button>
      </div>
    </nav>
  );
}
