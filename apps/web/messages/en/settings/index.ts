import type { Translated } from "../../catalog";
import type * as ja from "../../ja/settings/index";
import { account, locale, navigation, personalDesc, personalLabels, search, theme } from "./account";
import { audit, lifecycle, members, orgAdmin, sections, usage } from "./organization";
import { connectorAccess, minutesGeneration, recordingSettings } from "./organization-data";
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
  locale,
  preparing: "Getting ready…",
  sections,
  members,
  templateManager,
  comingSoon: "Coming soon",
  audit,
  discardGlossary: "The glossary has unsaved changes. Discard them and continue?",
  theme,
  account,
  navigation,
  search,
  recordingSettings,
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
  connectorAccess,
  templateWritingGuidance,
  minutesGeneration,
  lifecycle,
  usage,
  quota,
  redadoConsole: "Redado admin",
  templateOutline,
  templateScreens,
} as const satisfies Translated<typeof ja.settingsMessagesJa>;
