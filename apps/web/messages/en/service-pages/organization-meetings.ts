import type { Translated } from "../../catalog";
import type * as ja from "../../ja/service-pages/organization-meetings";

export const recordingSettings = {
  title: "Audio storage",
  description: "Save meeting audio to listen again while reviewing minutes. Screen video is not saved.",
  yours: "Set by your organization",
  managed: "Managed by Redado",
  managedHelp: "Set by Redado. Your organization cannot change these.",
  autoSaveLabel: "Save audio automatically",
  autoSaveHelp: "When enabled, new meetings and imported audio files are saved automatically.",
  downloadLabel: "Allow audio downloads",
  downloadHelp:
    "When on, members who can open a meeting can save its audio as a file. When off, saved audio can no longer be downloaded, starting now. Playback works as before.",
  downloadKept:
    "Downloaded files are not deleted when the audio's retention period ends or when the meeting is deleted.",
  notProvided: "Redado does not provide audio saving to this organization, so no audio is saved now.",
  retentionLabel: "Audio retention period",
  retentionHelp: "Audio cannot be played after it expires. Transcripts, minutes and items remain available.",
  days: "{days} days",
  futureOnly: "Changes apply to new meetings. Expiry dates for previously saved audio stay the same.",
  save: "Save",
  cancel: "Cancel",
  saving: "Saving…",
  saved: "Settings saved. They apply to new meetings.",
  close: "Close",
  loading: "Loading the audio storage settings…",
  loadFailed: "The audio storage settings could not be loaded.",
  saveFailed: "Settings could not be saved. Your changes are still here; please try saving again.",
  conflict:
    "Another administrator changed these settings. Your changes have not been saved. Load the latest settings to replace this draft, then review your changes.",
  unavailable:
    "You do not have permission to change audio storage settings. Contact your company administrator if needed.",
  retry: "Retry",
  reload: "Load the latest settings",
  discard: "Audio storage settings have unsaved changes. Discard them and continue?",
  systemRetentionTitle: "Data retention",
  systemRetentionDescription:
    "Set how long this organization keeps audio and how long a deleted meeting can be restored. Deadlines of data already stored do not change.",
  restoreWindowLabel: "Time to restore meetings",
  restoreWindowHelp:
    "A deleted meeting can be restored within this period. Its audio stops playing earlier if the audio retention ends first.",
  retentionLoading: "Loading the retention settings…",
  retentionSave: "Save",
  retentionSaving: "Saving…",
  retentionSaved: "Saved",
  retentionUnsaved: "Unsaved changes",
  retentionCancel: "Cancel",
  retentionClose: "Close",
  retentionLoadFailed: "The retention settings could not be loaded.",
  retentionSaveFailed:
    "Could not save the retention settings. Your changes are still here; please try again.",
  retentionConflict:
    "Someone else changed these settings first. Your changes have not been saved. Load the latest settings, then review your changes.",
  retentionUnavailable: "Your role cannot view or change the retention settings.",
  retentionReload: "Load the latest settings",
  retentionRetry: "Retry",
  contactRedado: "To use it, please contact Redado.",
  membersTitle: "Members whose audio is saved",
  membersDescription:
    "Choose whose audio is saved. Those members can still turn saving off for their own meetings in personal settings. Changes apply from the next meeting.",
  membersAutoSaveOff: "Audio auto-save is off, so no member's audio is saved right now.",
  membersRedadoLimited:
    "Redado provides audio saving to {count} {count, plural, one {member} other {members}}. Members outside that list are not saved, even if chosen here.",
  membersLoadFailed: "The members could not be loaded.",
  membersRetry: "Retry",
} as const satisfies Translated<typeof ja.recordingSettings>;

export const connectorAccess = {
  title: "Who can use connectors",
  description:
    "Choose who can use connectors. Each member manages their own accounts and credentials in personal Settings.",
  companyOff:
    "Connectors are disabled for this company. A system administrator must enable them before you can grant access.",
  search: "Search members",
  empty: "No matching members.",
  loadFailed: "The members could not be loaded.",
  saveFailed: "Could not change access. Check your connection and try again.",
  enabled: "Allowed",
  disabled: "Not allowed",
  retry: "Retry",
} as const satisfies Translated<typeof ja.connectorAccess>;

export const minutesGeneration = {
  title: "How often AI can create minutes",
  platformLimit: "Limit per meeting (including the first generation)",
  platformPrefix: "Redado’s limit:",
  rowHelp:
    "The most times AI can create the minutes of one meeting; the first creation counts as one. The organization’s admin can set a lower number.",
  orgValue:
    "The most times AI can create the minutes of one meeting, the first creation included. The organization’s admin has set {value}; {effective} is in effect now.",
  save: "Save",
  saveRow: "Save this row",
  unsavedBadge: "Not saved",
  saved: "Saved",
  unsaved: "Unsaved changes",
  cancel: "Cancel",
  saving: "Saving…",
  close: "Close",
  error: "The number could not be saved. Please try again.",
  retry: "Retry",
  orgHelp:
    "The number of times AI can generate minutes for one meeting, including the first. Redado has set a maximum of {limit}.",
  orgFollowOption: "Use the ceiling (currently {limit})",
  orgCustomOption: "Set a number",
  orgCustomLabel: "Number of times",
  orgOnceHint: "With 1, members cannot regenerate the minutes.",
  perMeeting: "per meeting",
  orgRange: "Enter a whole number from 1 to {limit}.",
  sectionTitle: "Minutes creation",
  positiveInteger: "Enter a whole number of at least 1.",
  tooLarge: "This number is too large. Enter a smaller number.",
} as const satisfies Translated<typeof ja.minutesGeneration>;
