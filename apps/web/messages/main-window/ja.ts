import { commonMessagesJa } from "../ja/common";
import { connectorsMessagesJa } from "../ja/connectors";
import { consoleMessagesJa } from "../ja/console";
import { desktopOverlayJa } from "../ja/desktop-overlay";
import { helpMessagesJa } from "../ja/help";
import { orgAdminMessagesJa } from "../ja/org-admin";
import { settingsMessagesJa } from "../ja/settings";
import { tourMessagesJa } from "../ja/tour";
import { deepMergeMessages } from "../merge-messages";

const catalogs = {
  common: commonMessagesJa,
  settings: settingsMessagesJa,
  connectors: connectorsMessagesJa,
  help: helpMessagesJa,
  console: consoleMessagesJa,
  orgAdmin: orgAdminMessagesJa,
  tour: tourMessagesJa,
};

/** What the main window can say; the shape that message keys are checked against. */
export type Messages = typeof catalogs & Pick<typeof desktopOverlayJa, "desktop">;

export const messages = deepMergeMessages(catalogs, desktopOverlayJa);
