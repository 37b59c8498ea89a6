import type { Page } from "playwright-core";
import { beforeAll, beforeEach, expect, test } from "vitest";
import { useApplication } from "../use-application";
import { movedButtons } from "./moved-buttons";

/** Below each other, each 20 px high, but for one in the corner; the list shows two of its five. */
const BUTTONS = `
  <style>
    body { margin: 0 }
    button { display: block; width: 100px; height: 20px; padding: 0; border: 0 }
    #list { height: 40px; overflow: auto }
    .slow { transition: height 300ms }
  </style>
  <button id="go">Go</button>
  <div id="gap" style="height: 0"></div>
  <button id="save">Save</button>
  <button id="remove">Delete</button>
  <div id="list">${[1, 2, 3, 4, 5].map((row) => `<button>Row ${row}</button>`).join("")}</div>
  <button style="position: fixed; right: 0; bottom: 0">Help</button>`;

const app = useApplication({ account: null });
beforeAll(() => app.page.locator("input[type=email]").waitFor());
beforeEach(() =>
  app.page.evaluate((html) => {
    document.body.innerHTML = html;
  }, BUTTONS),
);

type Act = (page: Page) => Promise<unknown>;

/** Each step once the page has shown the one before. */
const byItself =
  (...steps: string[]): Act =>
  async (page) => {
    for (const step of steps) {
      await page.evaluate(`{ ${step} }`);
      await page.evaluate(async () => {
        for (let frame = 0; frame < 5; frame++) await new Promise(requestAnimationFrame);
      });
    }
  };
const onPress =
  (script: string): Act =>
  async (page) => {
    await page.evaluate(`go.onclick = () => { ${script} }`);
    await page.mouse.click(50, 10);
  };

const widen = "gap.style.height = '20px';";
const widenSlowly = `gap.className = 'slow'; gap.offsetHeight; ${widen}`;
const SWAPPED = [
  'button "Delete", 0,40 → 0,20, where button "Save" was',
  'button "Save", 0,20 → 0,40, where button "Delete" was',
];
const WIDENED = [
  SWAPPED[1],
  'button "Delete", 0,40 → 0,60, where button "Row 1" was',
  'button "Row 1", 0,60 → 0,80, where button "Row 2" was',
  'button "Row 2", 0,80 → 0,100',
];

test.each<[string, Act, unknown[]]>([
  ["something comes above them", byItself(widen), WIDENED],
  ["two change places", byItself("save.before(remove)"), SWAPPED],
  [
    "two get each other's names",
    byItself("save.textContent = 'Delete'; remove.textContent = 'Save'"),
    SWAPPED,
  ],
  [
    "one goes, and later another of its name comes elsewhere",
    byItself(
      "gap.style.height = '20px'; save.remove()",
      `list.insertAdjacentHTML("afterend", "<button>Save</button>")`,
    ),
    ['button "Save", 0,20 → 0,100'],
  ],
  ["a press has asked for what comes", onPress(`setTimeout(() => { ${widen} })`), WIDENED],
  [
    "a press brings another one under the pointer",
    onPress("go.before(save)"),
    ['button "Save", 0,20 → 0,0, where button "Go" was', 'button "Go", 0,0 → 0,20, where button "Save" was'],
  ],
  ["an equal one takes the place of another", byItself("save.replaceWith(save.cloneNode(true))"), []],
  ["one grows where it stands", byItself("save.style.width = '150px'"), []],
  ["a part of a pixel", byItself("gap.style.height = '0.6px'"), []],
  ["a list grows at its end", byItself("list.append(save.cloneNode(true))"), []],
  [
    "the user scrolls",
    async (page) => {
      await page.mouse.move(50, 70);
      await page.mouse.wheel(0, 30);
      await page.waitForFunction("list.scrollTop === 30");
    },
    [],
  ],
  ["the window gets smaller", (page) => page.setViewportSize({ width: 800, height: 500 }), []],
  ["a press moves others", onPress(widen), []],
  ["a press moves others bit by bit", onPress(widenSlowly), []],
  [
    "meanwhile something else moves them",
    onPress(`${widenSlowly} setTimeout(() => remove.before(list))`),
    [
      'button "Row 1", 0,80 → 0,60, where button "Delete" was',
      'button "Row 2", 0,100 → 0,80, where button "Row 1" was',
      'button "Delete", 0,60 → 0,100, where button "Row 2" was',
    ],
  ],
])("%s", async (_, act, expected) => {
  const moved = await movedButtons(app, () => act(app.page));
  expect(moved.map((line) => line.replace(/^.*?: /, ""))).toEqual(expected);
});
