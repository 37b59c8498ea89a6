import type { Translated } from "../../catalog";
import type * as ja from "../../ja/settings/index";
import {
  account,
  locale,
  navigation,
  orgAdmin,
  personalDesc,
  personalLabels,
  search,
  theme,
} from "./account";
import { assistant, notifications, personalMinutes, personalRecording, quota } from "./preferences";
import { templateLayoutV2, templateOutline } from "./template-editors";
import { templateScreens } from "./template-screens";
import {
  templateManager,
  templateNotes,
  templatePicker,
  templateWorkbench,
  templateWritingGuidance,
} from "./templates";

export const settingsMessagesEn = {
  orgAdmin,
  templateNotes,
  open: "Personal settings",
  title: "Settings",
  close: "Close",
  localeLabel: "Language",
  localeFailed: "Couldn’t change the language. Try again the next time you start RUROVE.",
  locale,
  preparing: "Getting ready…",
  templateManager,
  comingSoon: "Coming soon",
  discardGlossary: "The glossary has unsaved changes. Discard them and continue?",
  theme,
  account,
  navigation,
  search,
  templateWorkbench,
  templateLayoutV2,
  personalTitle: "Personal settings",
  personalBack: "Back to settings",
  personalDesc,
  assistant,
  notifications,
  personalMinutes,
  personalRecording,
  templatePicker,
  personalLabels,
  templateWritingGuidance,
  quota,
  redadoConsole: "Redado admin",
  templateOutline,
  templateScreens,
} as const satisfies Translated<typeof ja.settingsMessagesJa>;
