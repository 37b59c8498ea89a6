import { adminInteraction } from "../ja/common/admin-interaction";
import { pageStatus } from "../ja/common/app";
import { auth } from "../ja/common/auth";
import { live } from "../ja/common/live";
import { sttMinutes } from "../ja/common/recording-extras";
import { transcriptMarks, transcriptSearch } from "../ja/common/transcript";
import { consoleMessagesJa } from "../ja/console";
import { desktopOverlayJa } from "../ja/desktop-overlay";
import { navigation } from "../ja/settings/account";
import { deepMergeMessages } from "../merge-messages";

export const catalogs = {
  common: { adminInteraction, pageStatus, auth, live, sttMinutes, transcriptMarks, transcriptSearch },
  console: consoleMessagesJa,
  settings: { navigation },
};

export const messages = deepMergeMessages(catalogs, desktopOverlayJa);
