import type { Translated } from "../../catalog";
import type * as ja from "../../ja/settings/preferences";

export const assistant = {
  surfaceTabs: "When prompts are shown",
  surface: {
    live: "While recording",
    review: "After the meeting",
  },
  pinnedCount: "Shown from the start: {count}/{max}",
  pinned: "Show from the start",
  pinnedFull: "Up to {max} prompts can be shown from the start. Turn one off to swap.",
  add: "Add prompt",
  customFull: "You can save up to {max} prompts of your own.",
  mine: "Your prompt",
  moveUp: "Move “{name}” up",
  moveDown: "Move “{name}” down",
  edit: "Edit “{name}”",
  editShort: "Edit",
  delete: "Delete “{name}”",
  deleteShort: "Delete",
  deleteTitle: "Delete “{name}”?",
  deleteBody: "The chats you already had with this prompt stay as they are.",
  deleteFailed: "The prompt could not be deleted. Please try again.",
  deleteYes: "Delete",
  cancel: "Cancel",
  note: "Prompts that are off are under “More prompts”. Built-in prompts can only be shown, hidden and reordered. Changes are saved right away.",
  saved: "Saved",
  saveFailed: "Could not save. Please try again.",
  loadFailed: "The prompts could not be loaded.",
  reload: "Reload",
  form: {
    addTitle: "Add prompt",
    editTitle: "Edit prompt",
    label: "Button name",
    labelHint: "Example: Customer requests",
    question: "Prompt",
    questionHint:
      "Sent to the AI as written when you press the button. Example: List what the customer asked for and how we will respond.",
    count: "{count}/{max} characters",
    bothScreens: "Available both while recording and after the meeting.",
    save: "Save",
  },
} as const satisfies Translated<typeof ja.assistant>;

export const notifications = {
  title: "Notifications",
  description: "Choose how this browser tells you that a set of minutes has finished.",
  descriptionDesktop: "How this app tells you that a set of minutes has finished.",
  enable: "Turn on notifications",
  granted: "This browser is set to notify you.",
  scope:
    "Notices arrive only while the tab is open. If you close it, check your meetings list for the result.",
  ask: "Get a notice in this browser when a set of minutes is finished.",
  denied:
    "Notifications are blocked for this site in this browser. Change this site's notification setting to Allow from the padlock in the address bar, or from your browser settings. If your organization blocks them, you may not be able to change it.",
  unsupported:
    "This browser does not support notifications. The tab title still tells you when the minutes are ready.",
  desktopAsk: "Get a computer notification when a set of minutes is finished.",
  desktopGranted:
    "You get a computer notification when a set of minutes is finished. To stop them, turn RUROVE off in the Windows or macOS notification settings.",
  desktopScope:
    "Notifications arrive only while the app is open. If you close it, check your meetings list for the result.",
} as const satisfies Translated<typeof ja.notifications>;

export const personalMinutes = {
  title: "Minutes language",
  label: "Minutes language",
  help: "Written in the language spoken most in the original transcript, not counting translations. If that cannot be determined, Japanese is used.",
  followTranscript: "Follow transcript language",
  saving: "Saving…",
  saved: "Saved",
  loadFailed: "The minutes language setting could not be loaded.",
  saveFailed: "Could not save. The previous setting was restored.",
  retry: "Retry",
  templatesTitle: "Minutes templates",
  helpFixed: "Minutes you create are written in this language.",
} as const satisfies Translated<typeof ja.personalMinutes>;

export const personalRecording = {
  title: "Save audio",
  label: "Save the audio of meetings I record",
  help: "When on, the audio of meetings you record is saved so you can listen again while reviewing minutes. When off, only the transcript and minutes are created. Changes apply from the next meeting.",
  lockedOrg:
    "Not saved: audio auto-save is off for your organization. If you need it, ask your organization admin.",
  lockedMember:
    "Not saved: your organization admin has not allowed audio saving for you. If you need it, ask your organization admin.",
  saving: "Saving…",
  saved: "Saved",
  saveFailed: "Could not save. Your previous setting is restored.",
  loadFailed: "The audio saving setting could not be loaded.",
  retry: "Retry",
} as const satisfies Translated<typeof ja.personalRecording>;

export const quota = {
  plan: "Plan",
  periodValue: "One month from {start}",
  minutes: "Transcription time",
  credits: "AI credits",
  minutesValue: "{used} / {quota} min",
  creditsValue: "{used} / {quota}",
  noSeat:
    "Without a seat you cannot record meetings or use AI. You can still read and edit minutes. An organization admin can assign a seat under Organization administration › Members.",
  monitorNote:
    "Once AI credits are used up, AI features such as creating minutes stop. Recording and transcription still work. Limits reset on the 1st of each month.",
  noOrg: "You have no active organization, so there is no usage to show.",
  loadError: "Your usage could not be loaded. (error code: {code})",
  retry: "Retry",
} as const satisfies Translated<typeof ja.quota>;
