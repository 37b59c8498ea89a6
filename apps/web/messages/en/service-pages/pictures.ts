import type { Translated } from "../../catalog";
import type * as ja from "../../ja/service-pages/pictures";

export const pictures = {
  windowsMicrophone: {
    title: "Microphone",
    access: "Microphone access",
    accessHint: "Everyone who uses this device can choose what their apps may do",
    apps: "Let apps access your microphone",
    appsHint: "Choose which apps can use it",
    desktopApps: "Let desktop apps access your microphone",
    desktopAppsHint: "Apps that don’t come from the Microsoft Store",
    on: "On",
  },
  sharing: {
    title: "Choose what to share",
    tab: "Tab",
    window: "Window",
    screen: "Entire screen",
    meeting: "Weekly team meeting",
    calendar: "Calendar",
    news: "Company news",
    audio: "Also share tab audio",
    share: "Share",
    cancel: "Cancel",
  },
  comparison: {
    task: "Send the quote",
    person: "Emma",
    due: "Thu, March 12",
    asker: "Tom",
    question: "When can we expect the quote?",
    answer: "I’ll send it by Tuesday, March 10.",
    thanks: "Great, thank you.",
  },
  wrongAccount: {
    invited: "emma.clarke@larkfield.example",
    chosen: "emma@home.example",
  },
} as const satisfies Translated<typeof ja.pictures>;
