import type { MouseEvent } from "react";
import { useLocale } from "use-intl";
import { isPlainClick } from "../navigation/app-link";
import { foundPath } from "./found-path";
import type { Finder } from "./use-finder";
import type { Row } from "./use-rows";

/** What makes a link of a row: a click does what Enter does on it. */
export function useRowLink({ rowProps, open }: Finder) {
  const locale = useLocale();
  return (row: Row) => ({
    ...rowProps(row),
    href: "help" in row ? row.help.path : foundPath(locale, row.found),
    className: "block -outline-offset-2 sm:rounded-control",
    onClick(event: MouseEvent) {
      if (!isPlainClick(event)) return;
      event.preventDefault();
      open(row);
    },
  });
}
