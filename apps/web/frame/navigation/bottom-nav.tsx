import { clsx } from "clsx";
import type { ReactNode } from "react";
import { useFolderScope } from "../../folder-choice/folder-scope";
import { BookmarkIcon, MicrophoneIcon } from "../../icons";
import { localeOfPath } from "../../lib/locales";
import { newMeetingPath } from "../../lib/paths";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { usePhoneFrame } from "../../navigation/route-context";
import { useAppPathname } from "../../navigation/use-location";
import { isActivePath, navItemHref, navItemLabelKey, primaryNavItems } from "./primary-nav-items";

/** The navigation of phones, with the record button in its middle. */
export function BottomNav() {
  const t = useTranslations("common");
  const pathname = useAppPathname();
  const frame = usePhoneFrame();
  const folderId = useFolderScope();
  const locale = localeOfPath(pathname);
  const [meetings, items, folders] = primaryNavItems;

  if (frame === "header") return null;
  if (frame === "back")
    return <div data-app-bottom-inset className="pb-[env(safe-area-inset-bottom)] sm:hidden" />;

  const tabFor = (item: typeof meetings | typeof folders) => (
    <Tab
      href={navItemHref(locale, item)}
      label={t(navItemLabelKey(item))}
      isActive={isActivePath(pathname, navItemHref(locale, item))}
      tour={`nav-${item.key}`}
    >
      <item.icon size={22} />
    </Tab>
  );
  const itemsHref = navItemHref(locale, items);
  const savedHref = `${itemsHref}/saved`;
  const isSaved = isActivePath(pathname, savedHref);

  return (
    <nav
      data-app-bottom-nav
      className="relative z-12 grid flex-none select-none grid-cols-5 items-end border-ink-200 border-t bg-surface pb-[env(safe-area-inset-bottom)] sm:hidden"
    >
      {tabFor(meetings)}
      <Tab
        href={itemsHref}
        label={t("app.tabItems")}
        isActive={isActivePath(pathname, itemsHref) && !isSaved}
        tour="nav-items"
      >
        <items.icon size={22} />
      </Tab>
      <Tab href={newMeetingPath(locale, { folderId })} label={t("app.tabRecord")} tour="nav-record">
        <span
          data-record-pill
          className="-mt-5.5 grid size-13 place-items-center rounded-full bg-brand-gradient text-white shadow-[0_0_0_4px_var(--color-surface),var(--shadow-card)]"
        >
          <MicrophoneIcon size={22} />
        </span>
      </Tab>
      <Tab href={savedHref} label={t("app.tabSaved")} isActive={isSaved} tour="nav-items-saved">
        <BookmarkIcon size={22} />
      </Tab>
      {tabFor(folders)}
    </nav>
  );
}

interface TabProps {
  href: string;
  label: string;
  isActive?: boolean;
  tour: string;
  children: ReactNode;
}

function Tab({ href, label, isActive = false, tour, children }: TabProps) {
  return (
    <AppLink
      href={href}
      aria-current={isActive ? "page" : undefined}
      data-app-tour={tour}
      className={clsx(
        "flex h-16 flex-col items-center justify-end gap-[3px] whitespace-nowrap pb-[9px] text-2xs leading-[14px]",
        isActive ? "font-semibold text-brand-700" : "text-ink-600",
      )}
    >
      {children}
      {label}
    </AppLink>
  );
}
