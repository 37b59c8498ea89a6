import { LOCALE_FORM } from "./paths";
import { UUID_FORM } from "./record";

/** Pages that only the web application in the browser has. */

const BELOW_HELP = new RegExp(`^/${LOCALE_FORM}/help(?:/|$)`);
const HELP_PAGE = new RegExp(`^/${LOCALE_FORM}/help(?:/[a-z0-9-]+)*$`);
const HELP_SECTION = /^#[a-z0-9]+(?:-[a-z0-9]+)*$/;

/** Whether it belongs to the help, written properly or not. */
export const isHelpPath = (pathname: string): boolean => BELOW_HELP.test(pathname);

/** An article of the help or a place in one, written as the application links to it. */
export const isHelpArticle = ({
  pathname,
  search,
  hash,
}: Pick<URL, "pathname" | "search" | "hash">): boolean =>
  search === "" && HELP_PAGE.test(pathname) && (hash === "" || HELP_SECTION.test(hash));

const SHARE_KEY = "[A-Za-z0-9_-]{22}";
const SHARE_PAGE = new RegExp(
  `^/(?:s/${SHARE_KEY}|${LOCALE_FORM}/share/(?:${SHARE_KEY}|${UUID_FORM.replaceAll("a-f", "a-fA-F")}))$`,
);

/** A shared meeting, without the token that opens it. */
export const isSharePath = (pathname: string): boolean => SHARE_PAGE.test(pathname);
