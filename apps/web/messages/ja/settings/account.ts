export const locale = {
  ja: "日本語",
  en: "English",
  vi: "Tiếng Việt",
};

export const theme = {
  label: "⟦theme.label⟧",
  light: "⟦theme.light⟧",
  dark: "⟦theme.dark⟧",
  system: "⟦theme.system⟧",
};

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
  noOrganization: "⟦account.noOrganization⟧",
  loadFailed: "⟦account.loadFailed⟧",
  logoutFailed: "⟦account.logoutFailed⟧",
  retry: "⟦account.retry⟧",
  desktopApp: "⟦account.desktopApp⟧",
  opensInNewTab: "⟦account.opensInNewTab⟧",
  signOut: "⟦account.signOut⟧",
  signingOut: "⟦account.signingOut⟧",
  intro: "⟦account.intro⟧",
  introNoPassword: "⟦account.introNoPassword⟧",
  password: "⟦account.password⟧",
  passwordNotSet: "⟦account.passwordNotSet {provider}⟧",
  changePassword: "⟦account.changePassword⟧",
  currentPassword: "⟦account.currentPassword⟧",
  currentPasswordHint: "⟦account.currentPasswordHint {forgot}⟧",
  currentPasswordRequired: "⟦account.currentPasswordRequired⟧",
  currentPasswordIncorrect: "⟦account.currentPasswordIncorrect⟧",
  otherDevicesNotice: "⟦account.otherDevicesNotice⟧",
  cancel: "⟦account.cancel⟧",
  passwordChanged: "⟦account.passwordChanged⟧",
  passwordChangedOtherDevices: "⟦account.passwordChangedOtherDevices⟧",
  passwordChangedThisDevice: "⟦account.passwordChangedThisDevice⟧",
  passwordChangeFailed: "⟦account.passwordChangeFailed⟧",
  passwordLockedMinutes:
    "現在のパスワードの入力に続けて失敗したため、一時的に変更できません。約 {minutes} 分後にもう一度お試しください。",
  passwordLockedHours:
    "現在のパスワードの入力に続けて失敗したため、一時的に変更できません。約 {hours} 時間{minutes, plural, =0 {} other { # 分}}後にもう一度お試しください。",
};

export const navigation = {
  unsaved: "⟦navigation.unsaved⟧",
  recording: "⟦navigation.recording⟧",
  busy: "⟦navigation.busy⟧",
};

export const search = {
  title: "⟦search.title⟧",
  close: "⟦search.close⟧",
  query: "⟦search.query⟧",
  placeholder: "⟦search.placeholder⟧",
  scope: "⟦search.scope⟧",
  kind: {
    all: "⟦search.kind.all⟧",
    meeting: "⟦search.kind.meeting⟧",
    content: "⟦search.kind.content⟧",
    item: "⟦search.kind.item⟧",
  },
  source: {
    meeting: "⟦search.source.meeting⟧",
    minutes: "⟦search.source.minutes⟧",
    item: "⟦search.source.item⟧",
  },
  hint: "⟦search.hint⟧",
  loading: "⟦search.loading⟧",
  count: "⟦search.count {count}⟧",
  empty: "⟦search.empty⟧",
  start: "⟦search.start⟧",
  failed: "⟦search.failed⟧",
  retry: "⟦search.retry⟧",
  draft: "⟦search.draft⟧",
  approved: "⟦search.approved⟧",
  previous: "⟦search.previous⟧",
  next: "⟦search.next⟧",
  at: "⟦search.at {time}⟧",
  speaker: "⟦search.speaker {name}⟧",
};

export const personalDesc = {
  glossary: "⟦personalDesc.glossary⟧",
  assistant: "⟦personalDesc.assistant⟧",
  connectors: "⟦personalDesc.connectors⟧",
  quota: "⟦personalDesc.quota⟧",
};

export const personalLabels = {
  general: "⟦personalLabels.general⟧",
  glossary: "⟦personalLabels.glossary⟧",
  templates: "⟦personalLabels.templates⟧",
  assistant: "⟦personalLabels.assistant⟧",
  connectors: "⟦personalLabels.connectors⟧",
  quota: "⟦personalLabels.quota⟧",
};
