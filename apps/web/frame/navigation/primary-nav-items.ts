import { ChatsIcon, FolderIcon, ListIcon } from "../../icons";

/** Where everything is found, in the order of the navigation. */
export const primaryNavItems = [
  { key: "meetings", segment: "meetings", icon: ChatsIcon },
  { key: "items", segment: "items", icon: ListIcon },
  { key: "projects", segment: "folders", icon: FolderIcon },
] as const;

type PrimaryNavItem = (typeof primaryNavItems)[number];

export const navItemHref = (locale: string, { segment }: PrimaryNavItem) => `/${locale}/${segment}`;
export const navItemLabelKey = <Key extends PrimaryNavItem["key"]>({ key }: { key: Key }) =>
  `nav.${key}` as const;

/** A destination includes every page below it. */
export const isActivePath = (pathname: string, href: string): boolean =>
  pathname === href || pathname.startsWith(`${href}/`);
