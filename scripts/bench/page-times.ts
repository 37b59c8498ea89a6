import { setTimeout as sleep } from "node:timers/promises";
import type { Locator, Page } from "playwright-core";
import type { Application } from "../../workbench/application/desk";

const SCROLL_STEPS = 60;
const SCROLL_STEP_PX = 60;
/** Until nobody is connected any more */
const LEAVE_MS = 1000;

declare global {
  /** What a measurement has begun in the page. */
  var measured: Promise<number>;
  var film: { isOn: boolean; frames: number[]; draw(now: number): void };
}

/** Acts once the page is watching, and gives what it saw. */
const measure = async (page: Page, act: () => Promise<unknown>): Promise<number> => {
  await act();
  return page.evaluate(() => globalThis.measured);
};

/** From the arrival of an answer, known by some of its text, until its first rows are painted. */
export const timeToFirstRows = async (
  page: Page,
  answer: string,
  rows: string,
  open: () => Promise<unknown>,
): Promise<number> => {
  await page.evaluate(
    ([answer, rows]) => {
      globalThis.measured = new Promise((resolve) => {
        const readText = Response.prototype.text;
        let arrived = 0;
        Response.prototype.text = async function () {
          const now = performance.now();
          const text = await readText.call(this);
          if (text.includes(answer)) arrived = now;
          return text;
        };
        const observer = new MutationObserver(() => {
          if (!document.querySelector(rows)) return;
          observer.disconnect();
          Response.prototype.text = readText;
          requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - arrived)));
        });
        observer.observe(document.body, { childList: true, subtree: true });
      });
    },
    [answer, rows] as const,
  );
  return measure(page, open);
};

/** From a key or a press until the page has painted what it changed. */
export const timeToPaint = async (
  page: Page,
  event: "input" | "click",
  act: () => Promise<unknown>,
): Promise<number> => {
  await page.evaluate((type) => {
    globalThis.measured = new Promise((resolve) => {
      document.addEventListener(
        type,
        ({ timeStamp }) =>
          requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - timeStamp))),
        { capture: true, once: true },
      );
    });
  }, event);
  return measure(page, act);
};

const beginFilm = (page: Page) =>
  page.evaluate(() => {
    globalThis.film = {
      isOn: true,
      frames: [],
      draw(now) {
        film.frames.push(now);
        if (film.isOn) requestAnimationFrame(film.draw);
      },
    };
    requestAnimationFrame(film.draw);
  });
const endFilm = (page: Page): Promise<number[]> =>
  page.evaluate(() => {
    film.isOn = false;
    return film.frames.slice(1).map((time, index) => time - (film.frames[index] ?? time));
  });

/** The times between the frames that the page draws while something is done with it, in ms. */
export const watchFrames = async (page: Page, act: () => Promise<unknown>): Promise<number[]> => {
  await beginFilm(page);
  await act();
  return endFilm(page);
};

/**
 * The same from a press until the page shows another address, with nobody connected to it: whoever looks on gets a copy of
 * all that the page sends. `follow` lasts until that has happened.
 */
export const watchFramesAlone = async (
  { page, findPage }: Application,
  button: Locator,
  follow: () => Promise<unknown>,
): Promise<number[]> => {
  await beginFilm(page);
  await button.evaluate((element: HTMLElement, delay) => {
    addEventListener("hashchange", () => {
      film.isOn = false;
    });
    setTimeout(() => element.click(), delay);
  }, LEAVE_MS);
  await page.context().browser()?.close();
  await follow();
  return endFilm(await findPage());
};

/** How evenly the page draws while the wheel turns. */
export const scroll = async (page: Page, rows: Locator) => {
  const row = await rows.first().boundingBox();
  await page.mouse.move((row?.x ?? 0) + 400, (row?.y ?? 0) + 20);
  const gaps = await watchFrames(page, async () => {
    for (let step = 0; step < SCROLL_STEPS; step += 1) {
      await page.mouse.wheel(0, step < SCROLL_STEPS / 2 ? SCROLL_STEP_PX : -SCROLL_STEP_PX);
      await sleep(16);
    }
  });
  const total = gaps.reduce((sum, gap) => sum + gap, 0);
  return { framesPerSecond: (gaps.length * 1000) / total, longestFrame: Math.max(...gaps) };
};

/** From a press or a key until the page has painted other rows than before. */
export const timeToOtherRows = async (
  page: Page,
  rows: string,
  act: () => Promise<unknown>,
): Promise<number> => {
  await page.evaluate((rows) => {
    const before = document.querySelector(rows)?.textContent;
    globalThis.measured = new Promise((resolve) => {
      let pressed = 0;
      for (const type of ["keydown", "click"])
        document.addEventListener(
          type,
          ({ timeStamp }) => {
            pressed ||= timeStamp;
          },
          { capture: true, once: true },
        );
      const observer = new MutationObserver(() => {
        const now = document.querySelector(rows)?.textContent;
        if (!pressed || now === undefined || now === before) return;
        observer.disconnect();
        requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - pressed)));
      });
      observer.observe(document.body, { childList: true, subtree: true, characterData: true });
    });
  }, rows);
  return measure(page, act);
};
