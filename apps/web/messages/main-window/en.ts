import { commonMessagesEn } from "../en/common";
import { connectorsMessagesEn } from "../en/connectors";
import { consoleMessagesEn } from "../en/console";
import { desktopOverlayEn } from "../en/desktop-overlay";
import { helpMessagesEn } from "../en/help";
import { orgAdminMessagesEn } from "../en/org-admin";
import { settingsMessagesEn } from "../en/settings";
import { tourMessagesEn } from "../en/tour";
import { deepMergeMessages } from "../merge-messages";

const catalogs = {
  common: commonMessagesEn,
  settings: settingsMessagesEn,
  connectors: connectorsMessagesEn,
  help: helpMessagesEn,
  console: consoleMessagesEn,
  orgAdmin: orgAdminMessagesEn,
  tour: tourMessagesEn,
};

/** Some texts need an argument in one language only, so arguments are read from both. */
export type EnglishMessages = typeof catalogs & Pick<typeof desktopOverlayEn, "desktop">;

export const messages = deepMergeMessages(catalogs, desktopOverlayEn);
