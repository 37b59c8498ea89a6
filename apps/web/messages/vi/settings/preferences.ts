import type { Translated } from "../../catalog";
import type * as ja from "../../ja/settings/preferences";

export const assistant = {
  surfaceTabs: "⟦assistant.surfaceTabs⟧",
  surface: {
    live: "⟦assistant.surface.live⟧",
    review: "⟦assistant.surface.review⟧",
  },
  pinnedCount: "⟦assistant.pinnedCount {count} {max}⟧",
  pinned: "⟦assistant.pinned⟧",
  pinnedFull: "⟦assistant.pinnedFull {max}⟧",
  add: "⟦assistant.add⟧",
  customFull: "⟦assistant.customFull {max}⟧",
  mine: "⟦assistant.mine⟧",
  moveUp: "⟦assistant.moveUp {name}⟧",
  moveDown: "⟦assistant.moveDown {name}⟧",
  edit: "⟦assistant.edit {name}⟧",
  editShort: "⟦assistant.editShort⟧",
  delete: "⟦assistant.delete {name}⟧",
  deleteShort: "⟦assistant.deleteShort⟧",
  deleteTitle: "⟦assistant.deleteTitle {name}⟧",
  deleteBody: "⟦assistant.deleteBody⟧",
  deleteFailed: "⟦assistant.deleteFailed⟧",
  deleteYes: "⟦assistant.deleteYes⟧",
  cancel: "⟦assistant.cancel⟧",
  note: "⟦assistant.note⟧",
  saved: "⟦assistant.saved⟧",
  saveFailed: "⟦assistant.saveFailed⟧",
  loadFailed: "⟦assistant.loadFailed⟧",
  reload: "⟦assistant.reload⟧",
  form: {
    addTitle: "⟦assistant.form.addTitle⟧",
    editTitle: "⟦assistant.form.editTitle⟧",
    label: "⟦assistant.form.label⟧",
    labelHint: "⟦assistant.form.labelHint⟧",
    question: "⟦assistant.form.question⟧",
    questionHint: "⟦assistant.form.questionHint⟧",
    count: "⟦assistant.form.count {count} {max}⟧",
    bothScreens: "⟦assistant.form.bothScreens⟧",
    save: "⟦assistant.form.save⟧",
  },
} satisfies Translated<typeof ja.assistant>;

export const notifications = {
  title: "⟦notifications.title⟧",
  description: "⟦notifications.description⟧",
  descriptionDesktop: "⟦notifications.descriptionDesktop⟧",
  enable: "⟦notifications.enable⟧",
  granted: "⟦notifications.granted⟧",
  scope: "⟦notifications.scope⟧",
  ask: "⟦notifications.ask⟧",
  denied: "⟦notifications.denied⟧",
  unsupported: "⟦notifications.unsupported⟧",
  desktopAsk: "⟦notifications.desktopAsk⟧",
  desktopGranted: "⟦notifications.desktopGranted⟧",
  desktopScope: "⟦notifications.desktopScope⟧",
} satisfies Translated<typeof ja.notifications>;

export const personalMinutes = {
  title: "⟦personalMinutes.title⟧",
  label: "⟦personalMinutes.label⟧",
  help: "⟦personalMinutes.help⟧",
  followTranscript: "⟦personalMinutes.followTranscript⟧",
  saving: "⟦personalMinutes.saving⟧",
  saved: "⟦personalMinutes.saved⟧",
  loadFailed: "⟦personalMinutes.loadFailed⟧",
  saveFailed: "⟦personalMinutes.saveFailed⟧",
  retry: "⟦personalMinutes.retry⟧",
  templatesTitle: "⟦personalMinutes.templatesTitle⟧",
  helpFixed: "⟦personalMinutes.helpFixed⟧",
} satisfies Translated<typeof ja.personalMinutes>;

export const personalRecording = {
  title: "⟦personalRecording.title⟧",
  label: "⟦personalRecording.label⟧",
  help: "⟦personalRecording.help⟧",
  lockedOrg: "⟦personalRecording.lockedOrg⟧",
  lockedMember: "⟦personalRecording.lockedMember⟧",
  saving: "⟦personalRecording.saving⟧",
  saved: "⟦personalRecording.saved⟧",
  saveFailed: "⟦personalRecording.saveFailed⟧",
  loadFailed: "⟦personalRecording.loadFailed⟧",
  retry: "⟦personalRecording.retry⟧",
} satisfies Translated<typeof ja.personalRecording>;

export const quota = {
  plan: "⟦quota.plan⟧",
  periodValue: "⟦quota.periodValue {start}⟧",
  minutes: "⟦quota.minutes⟧",
  credits: "⟦quota.credits⟧",
  minutesValue: "⟦quota.minutesValue {quota} {used}⟧",
  creditsValue: "⟦quota.creditsValue {quota} {used}⟧",
  noSeat: "⟦quota.noSeat⟧",
  monitorNote: "⟦quota.monitorNote⟧",
  noOrg: "⟦quota.noOrg⟧",
  loadError: "⟦quota.loadError {code}⟧",
  retry: "⟦quota.retry⟧",
} satisfies Translated<typeof ja.quota>;
