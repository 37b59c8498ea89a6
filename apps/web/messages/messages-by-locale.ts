import { commonMessagesEn } from "./en/common";
import { connectorsMessagesEn } from "./en/connectors";
import { consoleMessagesEn } from "./en/console";
import { desktopOverlayEn } from "./en/desktop-overlay";
import { helpMessagesEn } from "./en/help";
import { orgAdminMessagesEn } from "./en/org-admin";
import { settingsMessagesEn } from "./en/settings";
import { commonMessagesJa } from "./ja/common";
import { connectorsMessagesJa } from "./ja/connectors";
import { consoleMessagesJa } from "./ja/console";
import { desktopOverlayJa } from "./ja/desktop-overlay";
import { helpMessagesJa } from "./ja/help";
import { orgAdminMessagesJa } from "./ja/org-admin";
import { settingsMessagesJa } from "./ja/settings";
import { deepMergeMessages } from "./merge-messages";
import { commonMessagesVi } from "./vi/common";
import { connectorsMessagesVi } from "./vi/connectors";
import { consoleMessagesVi } from "./vi/console";
import { desktopOverlayVi } from "./vi/desktop-overlay";
import { helpMessagesVi } from "./vi/help";
import { orgAdminMessagesVi } from "./vi/org-admin";
import { settingsMessagesVi } from "./vi/settings";

const catalogsJa = {
  common: commonMessagesJa,
  settings: settingsMessagesJa,
  connectors: connectorsMessagesJa,
  help: helpMessagesJa,
  console: consoleMessagesJa,
  orgAdmin: orgAdminMessagesJa,
};

/** Everything a page can say in one locale; the shape that message keys are checked against. */
export type Messages = typeof catalogsJa & Pick<typeof desktopOverlayJa, "desktop">;

/** Some texts need an argument in one language only, so arguments are read from both. */
export type EnglishMessages = {
  common: typeof commonMessagesEn;
  settings: typeof settingsMessagesEn;
  connectors: typeof connectorsMessagesEn;
  help: typeof helpMessagesEn;
  console: typeof consoleMessagesEn;
  orgAdmin: typeof orgAdminMessagesEn;
} & Pick<typeof desktopOverlayEn, "desktop">;

export const messagesByLocale = {
  ja: deepMergeMessages(catalogsJa, desktopOverlayJa),
  en: deepMergeMessages(
    {
      common: commonMessagesEn,
      settings: settingsMessagesEn,
      connectors: connectorsMessagesEn,
      help: helpMessagesEn,
      console: consoleMessagesEn,
      orgAdmin: orgAdminMessagesEn,
    },
    desktopOverlayEn,
  ),
  vi: deepMergeMessages(
    {
      common: commonMessagesVi,
      settings: settingsMessagesVi,
      connectors: connectorsMessagesVi,
      help: helpMessagesVi,
      console: consoleMessagesVi,
      orgAdmin: orgAdminMessagesVi,
    },
    desktopOverlayVi,
  ),
};

export type MessageLocale = keyof typeof messagesByLocale;
