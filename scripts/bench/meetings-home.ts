import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";

const ROWS = "[data-app-tour=meetings-list] tbody tr";
const TYPED = "品質会議";
const SCROLL_STEPS = 60;
const SCROLL_STEP_PX = 60;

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

/** From the arrival of the list in the page until its first meetings are painted. */
const timeToFirstRows = async (page: Page, openMeetings: () => Promise<unknown>): Promise<number> => {
  await page.evaluate((rows) => {
    globalThis.measured = new Promise((resolve) => {
      const readText = Response.prototype.text;
      let arrived = 0;
      Response.prototype.text = async function () {
        const now = performance.now();
        const text = await readText.call(this);
        if (text.includes('"sessions":[{')) arrived = now;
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
  }, ROWS);
  return measure(page, openMeetings);
};

/** From a key or a press until the page has painted what it changed. */
const timeToPaint = async (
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

/** How evenly the page draws while the wheel turns. */
const scroll = async (page: Page) => {
  const row = await page.locator(ROWS).first().boundingBox();
  await page.mouse.move((row?.x ?? 0) + 400, (row?.y ?? 0) + 20);
  await page.evaluate(() => {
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
  for (let step = 0; step < SCROLL_STEPS; step += 1) {
    await page.mouse.wheel(0, step < SCROLL_STEPS / 2 ? SCROLL_STEP_PX : -SCROLL_STEP_PX);
    await sleep(16);
  }
  return page.evaluate(() => {
    film.isOn = false;
    const gaps = film.frames.slice(1).map((time, index) => time - (film.frames[index] ?? time));
    const total = gaps.reduce((sum, gap) => sum + gap, 0);
    return { framesPerSecond: (gaps.length * 1000) / total, longestFrame: Math.max(...gaps) };
  });
};

/**
 * What the member feels on the meetings home, in ms, with as many meetings as the service holds. The page is signed in
 * and speaks Japanese.
 */
export const measureMeetingsHome = async (page: Page) => {
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  await page.getByRole("link", { name: "フォルダ", exact: true }).click();
  const firstRows = await timeToFirstRows(page, () =>
    page.getByRole("link", { name: "会議", exact: true }).click(),
  );

  const sorts: number[] = [];
  for (const column of ["会議", "フォルダ", "状態"])
    sorts.push(await timeToPaint(page, "click", () => button(column).click()));

  await page.getByLabel("1ページの会議数").selectOption("50");
  const scrolling = await scroll(page);

  await button("絞り込み").click();
  await page.getByRole("searchbox", { name: "会議名" }).focus();
  const keys: number[] = [];
  for (const letter of TYPED)
    keys.push(await timeToPaint(page, "input", () => page.keyboard.insertText(letter)));
  await button("絞り込みを解除").click();
  await button("絞り込み").click();

  const calendar = await timeToPaint(page, "click", () => button("カレンダー").click());
  await button("リスト").click();
  return { firstRows, sort: Math.max(...sorts), filter: Math.max(...keys), calendar, ...scrolling };
};
