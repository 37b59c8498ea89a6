import type { Translated } from "../../catalog";
import type * as ja from "../../ja/help/index";
import { categories, home, menu, search } from "./menu";

export const helpMessagesEn = {
  headerLabel: "Help",
  opensInNewTab: "Opens in a new tab",
  solveLink: "See how to fix it",
  menu,
  search,
  home,
  categories,
} as const satisfies Translated<typeof ja.helpMessagesJa>;
