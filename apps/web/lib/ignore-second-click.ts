import type { MouseEvent } from "react";

/** For `onClickCapture` of a list whose rows go or move when they are pressed: a double click means one press. */
export const ignoreSecondClick = (event: MouseEvent) => {
  if (event.detail > 1) event.stopPropagation();
};
