import type { MouseEvent } from "react";
import { navigateTo } from "../../navigation/hash-router";
import { confirmNavigation } from "../../navigation/leaving/confirm-leaving";

/** For links that leave the page behind: the click goes on only when nothing is at stake there. */
export const guardedLink = (path: string) => (event: MouseEvent) => {
  if (!confirmNavigation(() => navigateTo(path))) event.preventDefault();
};
