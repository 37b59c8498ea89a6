import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import { openPage } from "../../workbench/application/open-page";

const LIST = 'section[aria-label="文字起こし"]';
const WATCHED_MS = 6000;

/** What shares of one core the page's own thread uses, in percent. */
const measureLoad = async (page: Page): Promise<number> => {
  const devtools = await page.context().newCDPSession(page);
  await devtools.send("Performance.enable", { timeDomain: "threadTicks" });
  const busy = async () => {
    const { metrics } = await devtools.send("Performance.getMetrics");
    return metrics.find(({ name }) => name === "TaskDuration")?.value ?? 0;
  };
  const before = await busy();
  await sleep(WATCHED_MS);
  const share = ((await busy()) - before) / (WATCHED_MS / 1000);
  await devtools.detach();
  return share * 100;
};

/** How evenly the page draws while words arrive, and how long each takes to be drawn. */
const watchWords = (page: Page) =>
  page.evaluate(
    ([list, duration]) =>
      new Promise<{ framesPerSecond: number; longestFrame: number; slowestWord: number }>((resolve) => {
        const frames: number[] = [];
        const words: number[] = [];
        const observer = new MutationObserver(() => {
          const arrived = performance.now();
          requestAnimationFrame(() => setTimeout(() => words.push(performance.now() - arrived)));
        });
        observer.observe(document.querySelector(list) as Element, {
          ...{ subtree: true, childList: true, characterData: true },
        });
        const end = performance.now() + duration;
        const film = {
          draw(now: number) {
            frames.push(now);
            if (now < end) {
              requestAnimationFrame(film.draw);
              return;
            }
            observer.disconnect();
            const gaps = frames.slice(1).map((time, index) => time - (frames[index] ?? time));
            resolve({
              framesPerSecond: (gaps.length * 1000) / duration,
              longestFrame: Math.max(...gaps),
              slowestWord: Math.max(...words),
            });
          },
        };
        requestAnimationFrame(film.draw);
      }),
    [LIST, WATCHED_MS] as const,
  );

/** The transcript of three hours, on the page that shows the kit, while somebody goes on talking. */
export const measureLiveTranscript = async (page: Page) => {
  await openPage(page, "kit");
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  await button("5000文にする").waitFor();
  // Whatever else moves on that page isn't meant.
  await page.addStyleTag({ content: `main section:not(:has(${LIST}), ${LIST}) { display: none }` });
  const opening = await page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        [...document.querySelectorAll("button")].find((each) => each.textContent === "5000文にする")?.click();
        requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - start)));
      }),
  );
  await sleep(2000);
  const rest = await measureLoad(page);
  await button("話し始める").click();
  const talking = await measureLoad(page);
  const words = await watchWords(page);
  await button("話を止める").click();
  return { opening, load: talking - rest, ...words };
};
