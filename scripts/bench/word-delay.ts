import type { Page } from "playwright-core";

const WATCHED_MS = 10_000;

/** From the arrival of new words until they are painted, in the median. */
export const measureWordDelay = (page: Page) =>
  page.evaluate(
    (duration) =>
      new Promise<number>((resolve) => {
        const delays: number[] = [];
        const { parse } = JSON;
        let arrived = 0;
        // The recorder reads each message as soon as it comes.
        JSON.parse = (text, reviver) => {
          if (text.includes('"tokens":[{')) arrived ||= performance.now();
          return parse(text, reviver);
        };
        const observer = new MutationObserver(() => {
          if (!arrived) return;
          const since = arrived;
          arrived = 0;
          requestAnimationFrame(() => setTimeout(() => delays.push(performance.now() - since)));
        });
        observer.observe(document.body, { subtree: true, childList: true, characterData: true });
        setTimeout(() => {
          observer.disconnect();
          JSON.parse = parse;
          resolve(delays.toSorted((one, other) => one - other)[Math.floor(delays.length / 2)] ?? Number.NaN);
        }, duration);
      }),
    WATCHED_MS,
  );
