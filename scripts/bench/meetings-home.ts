import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";

const ROWS = "[data-app-tour=meetings-list] tbody tr";
const TYPED = "品質会議";
const SCROLL_STEPS = 60;
const SCROLL_STEP_PX = 60;

const largest = (values: number[]): number => Math.max(...values);

/** From the arrival of the list in the page until its first meetings are painted. */
const timeToFirstRows = async (page: Page, openMeetings: () => Promise<void>): Promise<number> => {
  const measured = page.evaluate(
    (rows) =>
      new Promise<number>((resolve) => {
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
      }),
    ROWS,
  );
  await openMeetings();
  return measured;
};

/** From a key or a press until the page has painted what it changed. */
const timeToPaint = async (
  page: Page,
  event: "input" | "click",
  act: () => Promise<void>,
): Promise<number> => {
  const painted = page.evaluate(
    (type) =>
      new Promise<number>((resolve) => {
        document.addEventListener(
          type,
          ({ timeStamp }) =>
            requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - timeStamp))),
          { capture: true, once: true },
        );
      }),
    event,
  );
  await act();
  return painted;
};

/** How evenly the page draws while the wheel turns. */
const scroll = async (page: Page) => {
  const box = await page.locator(ROWS).first().boundingBox();
  await page.mouse.move((box?.x ?? 0) + 400, (box?.y ?? 0) + 20);
  await page.evaluate(() => {
    const film = {
      isOn: true,
      frames: [] as number[],
      draw(now: number) {
        film.frames.push(now);
        if (film.isOn) requestAnimationFrame(film.draw);
      },
    };
    Object.assign(globalThis, { film });
    requestAnimationFrame(film.draw);
  });
  for (let step = 0; step < SCROLL_STEPS; step += 1) {
    await page.mouse.wheel(0, step < SCROLL_STEPS / 2 ? SCROLL_STEP_PX : -SCROLL_STEP_PX);
    await sleep(16);
  }
  return page.evaluate(() => {
    const { film } = globalThis as unknown as { film: { isOn: boolean; frames: number[] } };
    const { frames } = film;
    film.isOn = false;
    const gaps = frames.slice(1).map((time, index) => time - (frames[index] ?? time));
    const seconds = ((frames.at(-1) ?? 0) - (frames[0] ?? 0)) / 1000;
    return { framesPerSecond: gaps.length / seconds, longestFrame: Math.max(...gaps) };
  });
};

/**
 * What the member feels on the meetings home, in ms, with as many meetings as the service holds. The page is signed in
 * and shows the application in Japanese.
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
  await page.getByLabel("会議名").focus();
  const keys: number[] = [];
  for (const letter of TYPED)
    keys.push(await timeToPaint(page, "input", () => page.keyboard.insertText(letter)));
  await button("絞り込みを解除").click();

  const calendar = await timeToPaint(page, "click", () => button("カレンダー").click());
  await button("リスト").click();
  return { firstRows, sort: largest(sorts), filter: largest(keys), calendar, ...scrolling };
};
