import { expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { connectorsMessagesJa as connectors } from "../apps/web/messages/ja/connectors";
import { openPage } from "../workbench/application/open-page";
import { useApplication } from "./use-application";

const { items, live, review, sessions } = commonMessagesJa;
const app = useApplication({ sound: true });

const focused = () => app.page.locator(":focus");
/** Nobody presses Tab more often to get anywhere. */
const STOPS = 30;

/** Presses the button of this name as soon as Tab has led there. */
const press = async (name: string) => {
  const button = app.page.getByRole("button", { name, exact: true });
  await button.first().waitFor();
  for (let stop = 0; stop < STOPS; stop++) {
    if (await focused().and(button).count()) return app.page.keyboard.press("Enter");
    await app.page.keyboard.press("Tab");
  }
  throw new Error(`Tab doesn't lead to "${name}", but to ${await focused().ariaSnapshot()}.`);
};

test("a meeting is recorded, written up and approved by keyboard alone", async () => {
  const { page } = app;
  await press(sessions.startLive);
  await expect.poll(() => focused().getAttribute("data-audio-start")).not.toBeNull();
  await page.keyboard.press("Enter");
  await page.locator("[data-live-transport=recording]").waitFor();
  await page.getByRole("article").first().waitFor();
  await press(live.stop);
  await press(review.postStop.create);
  await press(review.approve);
  // The question has its answer under the finger.
  await page.getByRole("alertdialog").locator(":focus").waitFor();
  await page.keyboard.press("Enter");
  await press(connectors.sendTo.chooseDestination);
  await expect.poll(() => focused().getAttribute("role")).toBe("menuitem");
  await page.keyboard.press("Escape");
});

test("Tab passes what was said in a few stops, however much it is", async () => {
  const { page } = app;
  await openPage(page, `meetings/${exampleId("meeting", 1)}/review`);
  const transcript = page.getByRole("region", { name: review.sentences, exact: true });
  await transcript.focus();
  let stops = 0;
  while (await transcript.locator(":focus").or(transcript.and(focused())).count()) {
    await page.keyboard.press("Tab");
    stops += 1;
  }
  // The first sentence with its buttons, and what was cut
  expect(stops).toBeLessThan(8);
});

test("whoever doesn't see that a search has found nothing hears it", async () => {
  await openPage(app.page, "items");
  const search = app.page.getByRole("searchbox", { name: items.searchLabel });
  await search.fill("どこにもない");
  await search.press("Enter");
  await app.page.getByRole("status").getByText(items.noResults.replace("{q}", "どこにもない")).waitFor();
});

test("the key that takes back a word of an input method leaves the words before it", async () => {
  const { page } = app;
  await openPage(page, "items");
  const search = page.getByRole("searchbox", { name: items.searchLabel });
  await search.fill("公開");
  const session = await page.context().newCDPSession(page);
  await session.send("Input.imeSetComposition", { text: "び", selectionStart: 1, selectionEnd: 1 });
  // As an input method passes it on
  const key = { key: "Escape", code: "Escape", windowsVirtualKeyCode: 229 };
  await session.send("Input.dispatchKeyEvent", { type: "rawKeyDown", ...key });
  await session.send("Input.imeSetComposition", { text: "", selectionStart: 0, selectionEnd: 0 });
  expect(await search.inputValue()).toBe("公開");
});
