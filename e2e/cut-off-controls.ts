import type { Page } from "playwright-core";

/**
 * What could be pressed if it weren't cut off by something that doesn't scroll. A click of the test wouldn't notice: it
 * moves also what no wheel and no finger can.
 */
export const cutOffControls = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    /** Wide enough to be hit */
    const SHOWN_PX = 12;

    const isCutOff = (control: Element): boolean => {
      let { left, right, top, bottom } = control.getBoundingClientRect();
      // For readers aloud only
      if (right - left < 2 || bottom - top < 2) return false;
      for (let at: Element | null = control; at && at !== document.body; at = at.parentElement) {
        const style = getComputedStyle(at);
        if (at !== control && style.display !== "contents") {
          const around = at.getBoundingClientRect();
          // Whatever scrolls can bring it to any place of its own.
          if (/auto|scroll/.test(style.overflowX)) ({ left, right } = around);
          else if (style.overflowX !== "visible") {
            left = Math.max(left, around.left);
            right = Math.min(right, around.right);
          }
          if (/auto|scroll/.test(style.overflowY)) ({ top, bottom } = around);
          else if (style.overflowY !== "visible") {
            top = Math.max(top, around.top);
            bottom = Math.min(bottom, around.bottom);
          }
          if (right - left < SHOWN_PX || bottom - top < SHOWN_PX) return true;
        }
        if (style.position === "fixed") break;
      }
      return (
        right < SHOWN_PX || bottom < SHOWN_PX || left > innerWidth - SHOWN_PX || top > innerHeight - SHOWN_PX
      );
    };

    return [...document.querySelectorAll("a[href], button, input, select, textarea")]
      .filter(
        (control) => control.checkVisibility({ visibilityProperty: true }) && !control.closest("[inert]"),
      )
      .filter(isCutOff)
      .map((control) => control.ariaLabel ?? control.textContent ?? control.tagName);
  });
