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

export const settingsMessagesVi = {
  orgAdmin,
  templateNotes,
  open: "Cài đặt cá nhân",
  title: "Cài đặt",
  close: "Đóng",
  localeLabel: "Ngôn ngữ",
  localeFailed: "Chưa đổi được ngôn ngữ. Hãy thử lại vào lần mở RUROVE tiếp theo.",
  locale,
  preparing: "Đang chuẩn bị…",
  templateManager,
  comingSoon: "Sắp có",
  discardGlossary: "Từ điển thuật ngữ có thay đổi chưa lưu. Bỏ các thay đổi và tiếp tục?",
  theme,
  account,
  navigation,
  search,
  templateWorkbench,
  templateLayoutV2,
  personalTitle: "Cài đặt cá nhân",
  personalBack: "Quay lại cài đặt",
  personalDesc,
  assistant,
  notifications,
  personalMinutes,
  personalRecording,
  templatePicker,
  personalLabels,
  templateWritingGuidance,
  quota,
  redadoConsole: "Quản trị Redado",
  templateOutline,
  templateScreens,
} satisfies Translated<typeof ja.settingsMessagesJa>;
