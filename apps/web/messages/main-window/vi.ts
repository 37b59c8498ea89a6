import { deepMergeMessages } from "../merge-messages";
import { commonMessagesVi } from "../vi/common";
import { connectorsMessagesVi } from "../vi/connectors";
import { consoleMessagesVi } from "../vi/console";
import { desktopOverlayVi } from "../vi/desktop-overlay";
import { helpMessagesVi } from "../vi/help";
import { orgAdminMessagesVi } from "../vi/org-admin";
import { settingsMessagesVi } from "../vi/settings";
import { tourMessagesVi } from "../vi/tour";

const catalogs = {
  common: commonMessagesVi,
  settings: settingsMessagesVi,
  connectors: connectorsMessagesVi,
  help: helpMessagesVi,
  console: consoleMessagesVi,
  orgAdmin: orgAdminMessagesVi,
  tour: tourMessagesVi,
};

export const messages = deepMergeMessages(catalogs, desktopOverlayVi);
