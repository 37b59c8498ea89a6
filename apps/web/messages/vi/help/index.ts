import type { Translated } from "../../catalog";
import type * as ja from "../../ja/help/index";
import { categories, home, menu, search } from "./menu";

export const helpMessagesVi = {
  headerLabel: "Trợ giúp",
  opensInNewTab: "Mở ở tab mới",
  solveLink: "Xem cách khắc phục",
  menu,
  search,
  home,
  categories,
} satisfies Translated<typeof ja.helpMessagesJa>;
