import type { Locator } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { exampleId } from "../../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../../apps/web/messages/ja/common";
import { connectorsMessagesJa as connectors } from "../../apps/web/messages/ja/connectors";
import { openPage } from "../../workbench/application/open-page";
import { movedButtons } from "../moved-buttons/moved-buttons";
import { useApplication } from "../use-application";

const { assistant, live, myList, projects, review, savedItems, sessions } = commonMessagesJa;
const app = useApplication();

interface Press {
  path: string;
  button: () => Locator;
  /** There once the press has done what it does */
  outcome: () => Locator;
}

const PRESSES: Record<string, Press> = {
  "the filters": {
    path: "meetings",
    button: () => app.page.getByRole("button", { name: sessions.filtersLabel, exact: true }),
    outcome: () => app.page.getByRole("button", { name: sessions.clearFilters }),
  },
  "the menu to send": {
    path: `meetings/${exampleId("meeting", 1)}/review`,
    button: () => app.page.getByRole("button", { name: connectors.sendTo.menu, exact: true }),
    outcome: () => app.page.getByText(connectors.execution.resultSummary.split(" ")[0] ?? ""),
  },
  "a star": {
    path: "meetings",
    button: () => app.page.getByRole("button", { name: sessions.favorite }).first(),
    outcome: () => app.page.getByText(sessions.favorited),
  },
  "a tab of a folder": {
    path: `folders/${exampleId("folder", 2)}`,
    button: () => app.page.getByRole("tab", { name: projects.tab.members }),
    outcome: () => app.page.getByRole("columnheader").first(),
  },
  "the assistant": {
    path: `meetings/${exampleId("meeting", 1)}/review`,
    button: () => app.page.getByRole("tab", { name: assistant.name }),
    outcome: () => app.page.getByText(assistant.lead),
  },
  "editing minutes": {
    path: `meetings/${exampleId("meeting", 2)}/review`,
    button: () => app.page.getByRole("button", { name: review.edit, exact: true }),
    outcome: () => app.page.getByRole("button", { name: review.editBar.cancel, exact: true }),
  },
  "a bookmark": {
    path: "items",
    button: () => app.page.getByRole("button", { name: savedItems.save }).first(),
    outcome: () => app.page.getByRole("button", { name: savedItems.savedName }).first(),
  },
  "a tick in the own list": {
    path: "items/saved",
    button: () => app.page.locator("[data-tick]").first(),
    outcome: () => app.page.getByRole("button", { name: myList.notice.undo }),
  },
  "the calendar": {
    path: "meetings",
    button: () => app.page.getByText(sessions.calendar.calendar, { exact: true }),
    outcome: () => app.page.getByRole("button", { name: sessions.calendar.nextMonth }),
  },
};

// The page of the test before may have a button of the same name.
beforeEach(async () => {
  await openPage(app.page, "folders");
  await app.page.getByRole("button", { name: projects.create }).waitFor();
});

test.each(Object.entries(PRESSES))("%s moves nothing else", async (_, { path, button, outcome }) => {
  await openPage(app.page, path);
  await button().waitFor();
  const press = async () => {
    await button().click();
    await outcome().waitFor();
  };
  expect(await movedButtons(app, press, 300)).toEqual([]);
});

test("the text is made larger at the same place while it is edited and once it is saved", async () => {
  const { page } = app;
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  const place = () => button(live.fontLarger).boundingBox();
  await openPage(page, `meetings/${exampleId("meeting", 2)}/review`);
  await button(review.edit).click();
  const whileEditing = await place();
  await page.locator("[data-edited-text] textarea").first().fill("10:00");
  await button(review.editBar.save).click();
  await button(review.edit).waitFor();
  expect(await place()).toEqual(whileEditing);
});
