import { readdir, readFile } from "node:fs/promises";
import { join } from "node:path";
import type { ExternalActionItem } from "@rurove/api-client/resources/external-actions";
import { beforeAll, expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { signInTo } from "../apps/local-service/src/testing";
import { createTranslator } from "../apps/web/messages/create-translator";
import { openPage } from "../workbench/application/open-page";
import "../apps/web/messages/testing/speak-every-language";
import { createSaveDialog } from "./save-dialog";
import { useApplication } from "./use-application";

const sendTo = createTranslator("ja", "connectors.sendTo");
const review = createTranslator("ja", "common.review");
const myList = createTranslator("ja", "common.myList");
const app = useApplication();
let saveDialog: Awaited<ReturnType<typeof createSaveDialog>>;

beforeAll(async () => {
  saveDialog = await createSaveDialog(app.folder);
});

const dialog = () => app.page.getByRole("dialog");
const choose = (name: string | RegExp) => app.page.getByRole("menuitem", { name }).click();

test("approved minutes go on at once: as a file that says what its preview shows", async () => {
  const { page } = app;
  await openPage(page, `meetings/${exampleId("meeting", 2)}/review`);
  await page.getByRole("button", { name: review("approve") }).click();
  await page
    .getByRole("alertdialog")
    .getByRole("button", { name: review("approve") })
    .click();
  await page.getByRole("button", { name: sendTo("chooseDestination") }).click();
  await choose(sendTo("groups.tasks"));
  await choose(/Jira/);

  await dialog()
    .getByRole("checkbox", { name: sendTo("csvModal.selectEverything") })
    .click();
  await dialog()
    .getByRole("button", { name: sendTo("csvModal.preview") })
    .click();
  const cells = await dialog().getByRole("cell").allInnerTexts();
  const words = cells.flatMap((cell) => cell.split("\n")).filter((line) => line !== "" && line !== "—");
  expect(words.length).toBeGreaterThan(2);

  const misaki = await signInTo(app.service, "misaki.sato");
  const marked = async () => {
    const { body } = await misaki("GET", `minutes/${exampleId("meeting", 2)}/external-actions?version=1`);
    return body.items.filter(({ csv_exported }: ExternalActionItem) => csv_exported?.includes("jira")).length;
  };
  const write = dialog().getByRole("button", { name: sendTo("csvModal.export", { count: 2 }) });
  const done = dialog().getByText(sendTo("csvModal.done", { count: 2, kind: "jira", provider: "Jira" }));
  await saveDialog.cancel();
  await write.click();
  await saveDialog.asked();
  expect([await done.count(), await marked()]).toEqual([0, 0]);
  await saveDialog.choose(saveDialog.saved);
  await write.click();
  await done.waitFor();
  await expect.poll(marked).toBe(2);
  const [name = ""] = await readdir(saveDialog.saved);
  expect(name).toMatch(/_Jira_\d{8}\.csv$/);
  const file = await readFile(join(saveDialog.saved, name), "utf8");
  for (const line of words) expect(file).toContain(line);
  await page.keyboard.press("Escape");
});

test("an entry of My list is copied with the words of its minutes", async () => {
  const { page } = app;
  await openPage(page, "items/saved");
  const entry = page.getByRole("listitem").filter({ hasText: "請求書を何年分まで出すか" });
  await entry.getByRole("button", { name: myList("menu.label") }).click();
  await choose(myList("menu.send"));
  await choose(sendTo("copy"));
  await dialog()
    .getByRole("button", { name: sendTo("copyModal.copy", { count: 1 }) })
    .click();
  await dialog()
    .getByText(sendTo("copyModal.done", { count: 1 }))
    .waitFor();
  await page.keyboard.press("Escape");
  // The focus is back where it all began.
  await expect
    .poll(() =>
      entry
        .getByRole("button", { name: myList("menu.label") })
        .evaluate((button) => button === document.activeElement),
    )
    .toBe(true);
});
