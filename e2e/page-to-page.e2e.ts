import { expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { openPage } from "../workbench/application/open-page";
import { useApplication } from "./use-application";

const { nav, review } = commonMessagesJa;
const app = useApplication();

const path = () => app.page.url().split("#")[1];

test("Alt with the arrows goes back and forth", async () => {
  const open = (name: string) =>
    app.page.getByRole("navigation").getByRole("link", { name, exact: true }).first().click();
  await open(nav.items);
  await expect.poll(path).toBe("/ja/items");
  await open(nav.projects);
  await expect.poll(path).toBe("/ja/folders");
  for (const [key, place] of [
    ["alt+Left", "/ja/items"],
    ["alt+Left", "/ja/meetings"],
    ["alt+Right", "/ja/items"],
  ] as const) {
    await app.xdotool("key", key);
    await expect.poll(path).toBe(place);
  }
});

test("a meeting that is slow to load shows its shape meanwhile", async () => {
  await app.lever("fault", { path: "minutes/*/review", times: 1, delay_ms: 3000 });
  await openPage(app.page, `meetings/${exampleId("meeting", 2)}/review`);
  const shape = app.page.locator("[aria-busy=true]").getByRole("heading", { name: review.tabMinutes });
  await shape.waitFor();
  await app.page.getByRole("button", { name: review.edit, exact: true }).waitFor();
  expect(await shape.count()).toBe(0);
});

test("Alt with the arrows doesn't leave what is being typed", async () => {
  const here = path();
  await app.page.getByRole("button", { name: review.renameTitle, exact: true }).click();
  const field = app.page.getByRole("textbox", { name: review.renameTitle });
  await field.fill("");
  await app.xdotool("key", "alt+Left", "x");
  await expect.poll(() => field.inputValue()).toBe("x");
  expect(path()).toBe(here);
});
