import { clsx } from "clsx";
import { BookmarkIcon, ListIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { SideNavLink } from "./side-nav-link";

interface Props {
  /** The page of all items. */
  href: string;
  pathname: string;
  isIconOnly: boolean;
}

export function ItemsSubmenu({ href, pathname, isIconOnly }: Props) {
  const t = useTranslations("common.savedItems");
  const links = [
    // The link above leads there, too, and looks the same without its words.
    ...(isIconOnly
      ? []
      : [{ href, label: t("allItems"), icon: <ListIcon size={20} />, tour: "nav-items-all" }]),
    { href: `${href}/saved`, label: t("title"), icon: <BookmarkIcon size={20} />, tour: "nav-items-saved" },
  ];
  return (
    <ul
      data-app-tour="nav-items-submenu"
      className={clsx("mt-0.5 grid grid-cols-1 gap-0.5", !isIconOnly && "pl-4")}
    >
      {links.map((link) => (
        <li key={link.href}>
          <SideNavLink {...link} isIconOnly={isIconOnly} isActive={pathname === link.href} />
        </li>
      ))}
    </ul>
  );
}
