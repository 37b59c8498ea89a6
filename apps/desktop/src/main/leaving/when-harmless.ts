import type { Protection } from "../protection";

export interface WhenHarmless {
  request(): void;
  forget(): void;
}

/**
 * Holds back one action that ends the page until that harms nothing. A file that is needed later and can't be read must
 * not take a recording away, nor what of it is still being saved.
 */
export const createWhenHarmless = (protection: Protection, run: () => void): WhenHarmless => {
  let waiting = false;
  const settle = (): void => {
    // A page that has said nothing yet may be unable to.
    const { reason } = protection.current() ?? { reason: null };
    if (!waiting || reason !== null) return;
    waiting = false;
    run();
  };
  protection.onChange(() => {
    // A page that is being left has not reported the end of its work.
    if (protection.current()) settle();
  });
  return {
    request() {
      waiting = true;
      settle();
    },
    forget() {
      waiting = false;
    },
  };
};
