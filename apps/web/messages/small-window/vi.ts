import type { Translated } from "../catalog";
import { deepMergeMessages } from "../merge-messages";
import { adminInteraction } from "../vi/common/admin-interaction";
import { pageStatus } from "../vi/common/app";
import { auth } from "../vi/common/auth";
import { live } from "../vi/common/live";
import { sttMinutes } from "../vi/common/recording-extras";
import { transcriptMarks, transcriptSearch } from "../vi/common/transcript";
import { consoleMessagesVi } from "../vi/console";
import { desktopOverlayVi } from "../vi/desktop-overlay";
import { navigation } from "../vi/settings/account";
import type { catalogs as ja } from "./ja";

const catalogs = {
  common: { adminInteraction, pageStatus, auth, live, sttMinutes, transcriptMarks, transcriptSearch },
  console: consoleMessagesVi,
  settings: { navigation },
} satisfies Translated<typeof ja>;

export const messages = deepMergeMessages(catalogs, desktopOverlayVi);
