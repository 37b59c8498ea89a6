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

export const settingsMessagesJa = {
  orgAdmin,
  templateNotes,
  open: "個人設定",
  title: "設定",
  close: "閉じる",
  localeLabel: "言語",
  locale,
  preparing: "準備しています…",
  sections,
  members,
  templateManager,
  comingSoon: "近日提供予定",
  audit,
  discardGlossary: "用語集に保存していない変更があります。破棄して続けますか？",
  theme,
  account,
  navigation,
  search,
  recordingSettings,
  templateWorkbench,
  templateLayoutV2,
  personalTitle: "個人設定",
  personalBack: "設定の一覧に戻る",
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
  redadoConsole: "Redado 管理",
  templateOutline,
  templateScreens,
} as const;
