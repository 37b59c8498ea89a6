import type { Locator } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import type { AppLocale } from "../apps/web/lib/locales";
import { createTranslator } from "../apps/web/messages/create-translator";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { loadMessages } from "../apps/web/messages/load-messages";
import { openPage } from "../workbench/application/open-page";
import { useApplication } from "./use-application";

const { live, nav } = commonMessagesJa;

const app = useApplication({ sound: true });

beforeEach(() =>
  app.page.evaluate(() => {
    localStorage.setItem("dk.live.translationOn", "on");
  }),
);

const inState = (state: string) => app.page.locator(`[data-live-transport=${state}]`).waitFor();

type Spot = [x: number, y: number];

const spotIn = async (button: Locator, across = 0.5): Promise<Spot> => {
  await button.click({ trial: true });
  const { x, y, width, height } = (await button.boundingBox()) as NonNullable<
    Awaited<ReturnType<Locator["boundingBox"]>>
  >;
  return [x + width * across, y + height / 2];
};

/** Whatever comes there after the first press. */
const pressSpotTwice = async (spot: Spot, apartMs: number) => {
  await app.page.mouse.click(...spot);
  await app.page.waitForTimeout(apartMs);
  await app.page.mouse.click(...spot);
};

const pressTwice = async (button: Locator, apartMs: number, across?: number) =>
  pressSpotTwice(await spotIn(button, across), apartMs);

/** Every place that clock and buttons of the recording have had, in each frame since. */
const watchPlaces = async () => {
  const places = await app.page.evaluateHandle(() => {
    const seen = new Set<string>();
    const look = () => {
      const controls = document.querySelectorAll(
        "[data-live-transport] :is(.mono, button), [data-phone-live-bar] button:nth-child(-n + 4)",
      );
      const place = [...controls].map((control) => {
        const { x, y, width, height } = control.getBoundingClientRect();
        return [x, y, width, height].map(Math.round).join(" ");
      });
      if (place.length > 0) seen.add(place.join(", "));
      requestAnimationFrame(look);
    };
    look();
    return seen;
  });
  return () => places.evaluate((seen) => [...seen]);
};

test.each<[AppLocale, width: number, apartMs: number]>([
  ["ja", 1280, 1000],
  ["en", 1280, 200],
  ["vi", 1280, 1000],
  ["ja", 390, 200],
  ["en", 390, 1000],
  ["vi", 390, 200],
])(
  "a second press does nothing else than the first: %s, %i px, after %i ms",
  async (locale, width, apartMs) => {
    const { page } = app;
    await loadMessages(locale);
    const t = createTranslator(locale, "common.live");
    const ended = createTranslator(locale, "common.review.postStop");
    const button = (name: string) =>
      page.locator("[data-live-transport], [data-phone-live-bar]").getByRole("button", { name, exact: true });
    const open = (path: string) => page.goto(page.url().replace(/#.*/, `#/${locale}/${path}`));
    await page.setViewportSize({ width, height: 800 });
    await open("meetings/new");
    const placesSeen = await watchPlaces();

    await pressTwice(page.locator("[role=dialog] [data-audio-start]:enabled"), apartMs);
    await inState("recording");
    for (const wait of [apartMs, 1200 - apartMs]) {
      // At their edge, where the button beside them would come first
      await pressTwice(button(t("pause")), wait, 0.9);
      await inState("paused");
      await pressTwice(button(t("resume")), wait, 0.9);
      await inState("recording");
    }
    const [, ...others] = await placesSeen();
    expect(others).toEqual([]);

    if (width > 390) await pressTwice(button(t("stop")), apartMs);
    else {
      await pressTwice(button(t("phone.stopShort")), apartMs);
      await pressTwice(page.getByRole("button", { name: t("phone.stopToMinutes") }), apartMs);
    }
    await page.waitForURL(/\/review$/);
    // Until then the page asks before it is left.
    await page.getByText(ended("savingAudio")).waitFor({ state: "hidden" });
    // Nobody has ordered minutes.
    await page.getByRole("button", { name: ended("create"), exact: true }).waitFor();
    await open("meetings");
  },
);

test("a second press on a found meeting doesn't end the one that is recorded", async () => {
  const { page } = app;
  await page.setViewportSize({ width: 1280, height: 800 });
  await openPage(page, "meetings/new");
  await page.locator("[role=dialog] [data-audio-start]").click();
  await inState("recording");
  const leave = page.getByRole("button", { name: live.lifecycle.stopLeave, exact: true });
  await page.getByRole("link", { name: nav.meetings, exact: true }).click();
  const spot = await spotIn(leave);
  await page.keyboard.press("Escape");

  await page.keyboard.press("Control+k");
  await page.keyboard.type("会議");
  await page.getByRole("dialog").getByRole("option").nth(5).waitFor();
  await pressSpotTwice(spot, 1000);
  // Another press, on what has been seen by now
  await page.waitForTimeout(1000);
  await leave.click();
  await leave.waitFor({ state: "hidden" });
});
