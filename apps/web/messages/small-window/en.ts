import type { Translated } from "../catalog";
import { adminInteraction } from "../en/common/admin-interaction";
import { pageStatus } from "../en/common/app";
import { auth } from "../en/common/auth";
import { live } from "../en/common/live";
import { sttMinutes } from "../en/common/recording-extras";
import { transcriptMarks, transcriptSearch } from "../en/common/transcript";
import { consoleMessagesEn } from "../en/console";
import { desktopOverlayEn } from "../en/desktop-overlay";
import { navigation } from "../en/settings/account";
import { deepMergeMessages } from "../merge-messages";
import type { catalogs as ja } from "./ja";

const catalogs = {
  common: { adminInteraction, pageStatus, auth, live, sttMinutes, transcriptMarks, transcriptSearch },
  console: consoleMessagesEn,
  settings: { navigation },
} satisfies Translated<typeof ja>;

export const messages = deepMergeMessages(catalogs, desktopOverlayEn);
