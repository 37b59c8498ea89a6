import { expect, test } from "vitest";
import { SETTINGS_OPEN_EVENT } from "../../apps/web/lib/settings-events";
import { SETTINGS_SECTIONS } from "../../apps/web/settings/section-keys";
import { openPage } from "../../workbench/application/open-page";
import { reloadPage } from "../../workbench/application/reload-page";
import { MAIN_PAGES } from "../main-pages";
import { movedButtons } from "../moved-buttons/moved-buttons";
import { useApplication } from "../use-application";

interface Circumstances {
  width: number;
  height: number;
  /** How late every answer comes */
  lateMs: number;
}

/** Opens each main page, and each section of the settings, as if for the first time. */
export function tryEveryPage({ lateMs, ...size }: Circumstances): void {
  const app = useApplication();
  const beginElsewhere = async (path: string) => {
    await app.page.setViewportSize(size);
    await openPage(app.page, path === "folders" ? "items" : "folders");
    // Forgets all answers.
    await reloadPage(app.page);
    await app.page.getByRole("heading", { level: 1 }).waitFor();
  };

  test.each(MAIN_PAGES)("nothing that can be pressed moves on %s", async (path) => {
    await beginElsewhere(path);
    expect(await movedButtons(app, () => openPage(app.page, path), lateMs)).toEqual([]);
  });

  test.each(SETTINGS_SECTIONS)("nothing that can be pressed moves in the settings' %s", async (section) => {
    await beginElsewhere("meetings");
    const open = async () => {
      await app.page.evaluate((name) => window.dispatchEvent(new Event(name)), SETTINGS_OPEN_EVENT);
      await app.page.locator(`[data-app-tour-section=${section}]`).click();
    };
    expect(await movedButtons(app, open, lateMs)).toEqual([]);
  });
}
