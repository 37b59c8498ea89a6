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
  open: "⟦open⟧",
  title: "⟦title⟧",
  close: "⟦close⟧",
  localeLabel: "⟦localeLabel⟧",
  locale,
  preparing: "⟦preparing⟧",
  sections,
  members,
  templateManager,
  comingSoon: "⟦comingSoon⟧",
  audit,
  discardGlossary: "⟦discardGlossary⟧",
  theme,
  account,
  navigation,
  search,
  recordingSettings,
  templateWorkbench,
  templateLayoutV2,
  personalTitle: "⟦personalTitle⟧",
  personalBack: "⟦personalBack⟧",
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
  redadoConsole: "⟦redadoConsole⟧",
  templateOutline,
  templateScreens,
};
