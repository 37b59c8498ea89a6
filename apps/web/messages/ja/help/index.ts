import { categories, home, menu, search } from "./menu";

export const helpMessagesJa = {
  headerLabel: "ヘルプ",
  opensInNewTab: "新しいタブで開きます",
  solveLink: "解決方法を見る",
  menu,
  search,
  home,
  categories,
} as const;
