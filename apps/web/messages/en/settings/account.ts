import type { Translated } from "../../catalog";
import type * as ja from "../../ja/settings/account";

export const locale = {
  ja: "日本語",
  en: "English",
  vi: "Tiếng Việt",
} as const satisfies Translated<typeof ja.locale>;

export const theme = {
  label: "Theme",
  light: "Light",
  dark: "Dark",
  system: "System",
} as const satisfies Translated<typeof ja.theme>;

export const account = {
  title: "Account",
  switchOrganization: "Switch organization",
  close: "Close",
  name: "Name",
  email: "Email address",
  organization: "Organization",
  role: "Role",
  admin: "Admin",
  member: "Member",
  noOrganization: "No active organization",
  loadFailed: "Your account details could not be loaded.",
  logoutFailed: "Could not sign out. Please try again.",
  retry: "Retry",
  desktopApp: "Desktop app",
  opensInNewTab: "Opens in a new tab",
  signOut: "Sign out",
  signingOut: "Signing out…",
  intro: "Check your account details and change your password.",
  introNoPassword: "Check your account details.",
  password: "Password",
  passwordNotSet:
    "{provider, select, google {This account signs in with Google. } microsoft {This account signs in with Microsoft. } both {This account signs in with Google and Microsoft. } other {}}No password is set.",
  changePassword: "Change password",
  currentPassword: "Current password",
  currentPasswordHint:
    "If you don't know your current password, sign out and reset it from “{forgot}” on the sign-in screen.",
  currentPasswordRequired: "Enter your current password.",
  currentPasswordIncorrect: "The current password is incorrect.",
  otherDevicesNotice: "Changing it signs you out on your other devices.",
  cancel: "Cancel",
  passwordChanged: "Your password was changed.",
  passwordChangedOtherDevices: "Your other devices were signed out.",
  passwordChangedThisDevice: "This device stays signed in.",
  passwordChangeFailed: "Could not change the password. Please try again.",
  passwordChangeUnknown:
    "We could not confirm whether your password was changed. It may already be the new one. Please try again.",
  passwordLockedMinutes:
    "The current password was entered incorrectly too many times in a row, so it cannot be changed for now. Try again in about {minutes, plural, one {# minute} other {# minutes}}.",
  passwordLockedHours:
    "The current password was entered incorrectly too many times in a row, so it cannot be changed for now. Try again in about {hours, plural, one {# hour} other {# hours}}{minutes, plural, =0 {} one { # minute} other { # minutes}}.",
} as const satisfies Translated<typeof ja.account>;

export const navigation = {
  unsaved: "You have unsaved changes. Discard them and leave this page?",
  recording: "Recording is in progress. Stop and save the meeting before leaving or signing out.",
  busy: "The meeting is being saved or processed. Wait until it finishes before leaving or signing out.",
  saving: "Your last change is still being saved. As soon as that is done, this goes on by itself.",
  notSaved:
    "“{name}” could not be saved. What you typed is still there, under “{section}” in your personal settings.",
  notDeleted: "“{name}” could not be deleted.",
} as const satisfies Translated<typeof ja.navigation>;

export const search = {
  title: "Search",
  close: "Close search",
  query: "Search words",
  placeholder: "Search meetings, minutes and items",
  scope: "What to search",
  kind: {
    all: "Everything",
    meeting: "Meetings",
    content: "Meeting content",
    item: "Approved items",
  },
  source: {
    meeting: "Meeting",
    minutes: "Minutes",
    item: "Item",
  },
  hint: "Accents, word order and minor spelling mistakes are tolerated. Content includes drafts; items come only from approved minutes.",
  loading: "Searching…",
  count: "{count, plural, one {# result} other {# results}}",
  empty: "No results yet. Try fewer words or a different scope.",
  start: "Enter at least 2 characters to search meetings you can access.",
  failed: "The search didn’t work. Please try again.",
  retry: "Retry",
  draft: "Draft",
  approved: "Approved",
  previous: "Previous",
  next: "Next",
  at: "{time} into the meeting",
  speaker: "Said by {name}",
} as const satisfies Translated<typeof ja.search>;

export const personalDesc = {
  glossary:
    "Apply your terms to new meetings you create. Later changes do not alter the terms saved for existing meetings.",
  assistant: "Choose the prompts that AI Assistant offers, and add your own.",
  connectors: "Connect your own accounts to send minutes and items to other services.",
  quota: "Your seat and this month’s usage.",
} as const satisfies Translated<typeof ja.personalDesc>;

export const personalLabels = {
  general: "General",
  glossary: "Glossary",
  templates: "Minutes",
  assistant: "AI Assistant",
  connectors: "Connectors",
  quota: "Usage",
} as const satisfies Translated<typeof ja.personalLabels>;

export const orgAdmin = {
  title: "Organization administration",
  meetings: "Back to meetings",
  navGroups: {
    people: "Members and usage",
    meetings: "Meeting settings",
    records: "Organization and data",
  },
  audioUnavailable: "Audio storage settings are not available for this organization.",
} as const satisfies Translated<typeof ja.orgAdmin>;
