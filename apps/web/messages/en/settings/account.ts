import type { Translated } from "../../catalog";
import type * as ja from "../../ja/settings/account";

export const locale = {
  ja: "日本語",
  en: "English",
  vi: "Tiếng Việt",
} satisfies Translated<typeof ja.locale>;

export const theme = {
  label: "⟦theme.label⟧",
  light: "⟦theme.light⟧",
  dark: "⟦theme.dark⟧",
  system: "⟦theme.system⟧",
} satisfies Translated<typeof ja.theme>;

export const account = {
  title: "⟦account.title⟧",
  switchOrganization: "⟦account.switchOrganization⟧",
  close: "⟦account.close⟧",
  name: "⟦account.name⟧",
  email: "⟦account.email⟧",
  organization: "⟦account.organization⟧",
  role: "⟦account.role⟧",
  admin: "⟦account.admin⟧",
  member: "⟦account.member⟧",
  noOrganization: "No active organization",
  loadFailed: "⟦account.loadFailed⟧",
  logoutFailed: "⟦account.logoutFailed⟧",
  retry: "⟦account.retry⟧",
  desktopApp: "⟦account.desktopApp⟧",
  opensInNewTab: "⟦account.opensInNewTab⟧",
  signOut: "⟦account.signOut⟧",
  signingOut: "⟦account.signingOut⟧",
  intro: "Check your account details and change your password.",
  introNoPassword: "Check your account details.",
  password: "⟦account.password⟧",
  passwordNotSet:
    "{provider, select, google {This account signs in with Google. } microsoft {This account signs in with Microsoft. } both {This account signs in with Google and Microsoft. } other {}}No password is set.",
  changePassword: "⟦account.changePassword⟧",
  currentPassword: "⟦account.currentPassword⟧",
  currentPasswordHint:
    "If you don't know your current password, sign out and reset it from “{forgot}” on the sign-in screen.",
  currentPasswordRequired: "Enter your current password.",
  currentPasswordIncorrect: "The current password is incorrect.",
  otherDevicesNotice: "Changing it signs you out on your other devices.",
  cancel: "⟦account.cancel⟧",
  passwordChanged: "Your password was changed.",
  passwordChangedOtherDevices: "Your other devices were signed out.",
  passwordChangedThisDevice: "This device stays signed in.",
  passwordChangeFailed: "Could not change the password. Please try again.",
  passwordLockedMinutes:
    "The current password was entered incorrectly too many times in a row, so it cannot be changed for now. Try again in about {minutes, plural, one {# minute} other {# minutes}}.",
  passwordLockedHours:
    "The current password was entered incorrectly too many times in a row, so it cannot be changed for now. Try again in about {hours, plural, one {# hour} other {# hours}}{minutes, plural, =0 {} one { # minute} other { # minutes}}.",
} satisfies Translated<typeof ja.account>;

export const navigation = {
  unsaved: "You have unsaved changes. Discard them and leave this page?",
  recording: "Recording is in progress. Stop and save the meeting before leaving or signing out.",
  busy: "The meeting is being saved or processed. Wait until it finishes before leaving or signing out.",
} satisfies Translated<typeof ja.navigation>;

export const search = {
  title: "⟦search.title⟧",
  close: "⟦search.close⟧",
  query: "⟦search.query⟧",
  placeholder: "⟦search.placeholder⟧",
  scope: "⟦search.scope⟧",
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
  loading: "⟦search.loading⟧",
  count: "⟦search.count {count}⟧",
  empty: "No results yet. Try fewer words or a different scope.",
  start: "Enter at least 2 characters to search meetings you can access.",
  failed: "⟦search.failed⟧",
  retry: "⟦search.retry⟧",
  draft: "Draft",
  approved: "Approved",
  previous: "⟦search.previous⟧",
  next: "⟦search.next⟧",
  at: "⟦search.at {time}⟧",
  speaker: "⟦search.speaker {name}⟧",
} satisfies Translated<typeof ja.search>;

export const personalDesc = {
  glossary:
    "Apply your terms to new meetings you create. Later changes do not alter the terms saved for existing meetings.",
  assistant: "⟦personalDesc.assistant⟧",
  connectors: "⟦personalDesc.connectors⟧",
  quota: "Your seat and this month’s usage.",
} satisfies Translated<typeof ja.personalDesc>;

export const personalLabels = {
  general: "General",
  glossary: "Glossary",
  templates: "Minutes",
  assistant: "AI Assistant",
  connectors: "Connectors",
  quota: "Usage",
} satisfies Translated<typeof ja.personalLabels>;
