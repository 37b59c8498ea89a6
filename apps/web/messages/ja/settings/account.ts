export const locale = {
  ja: "日本語",
  en: "English",
  vi: "Tiếng Việt",
} as const;

export const theme = {
  label: "テーマ",
  light: "ライト",
  dark: "ダーク",
  system: "システムに合わせる",
} as const;

export const account = {
  title: "アカウント",
  switchOrganization: "組織を切り替え",
  close: "閉じる",
  name: "名前",
  email: "メールアドレス",
  organization: "組織",
  role: "役割",
  admin: "管理者",
  member: "メンバー",
  noOrganization: "利用中の組織はありません",
  loadFailed: "アカウントの情報を読み込めませんでした。",
  logoutFailed: "ログアウトできませんでした。もう一度お試しください。",
  retry: "再試行",
  desktopApp: "デスクトップアプリ",
  opensInNewTab: "新しいタブで開きます",
  signOut: "ログアウト",
  signingOut: "ログアウト中…",
  intro: "アカウントの情報の確認と、パスワードの変更ができます。",
  introNoPassword: "アカウントの情報を確認できます。",
  password: "パスワード",
  passwordNotSet:
    "{provider, select, google {Googleでログインするアカウントです。} microsoft {Microsoftでログインするアカウントです。} both {GoogleとMicrosoftでログインするアカウントです。} other {}}パスワードは設定されていません。",
  changePassword: "パスワードを変更",
  currentPassword: "現在のパスワード",
  currentPasswordHint:
    "現在のパスワードがわからないときは、ログアウトして、ログイン画面の「{forgot}」から再設定してください。",
  currentPasswordRequired: "現在のパスワードを入力してください。",
  currentPasswordIncorrect: "現在のパスワードが正しくありません。",
  otherDevicesNotice: "変更すると、ほかの端末ではログアウトされます。",
  cancel: "キャンセル",
  passwordChanged: "パスワードを変更しました。",
  passwordChangedOtherDevices: "ほかの端末ではログアウトしました。",
  passwordChangedThisDevice: "この端末はログインしたままです。",
  passwordChangeFailed: "パスワードを変更できませんでした。もう一度お試しください。",
  passwordChangeUnknown:
    "変更できたか確認できませんでした。新しいパスワードに変わっている可能性があります。もう一度お試しください。",
  passwordLockedMinutes:
    "現在のパスワードの入力に続けて失敗したため、一時的に変更できません。約 {minutes} 分後にもう一度お試しください。",
  passwordLockedHours:
    "現在のパスワードの入力に続けて失敗したため、一時的に変更できません。約 {hours} 時間{minutes, plural, =0 {} other { # 分}}後にもう一度お試しください。",
} as const;

export const navigation = {
  unsaved: "保存していない変更があります。破棄してこの画面を離れますか？",
  recording: "録音中です。録音を停止して会議を保存してから、移動またはログアウトしてください。",
  busy: "会議を保存または処理しています。終わるまで待ってから、移動またはログアウトしてください。",
  saving: "最後の変更を保存しています。保存が終わると、自動で続行します。",
  notSaved: "「{name}」を保存できませんでした。入力した内容は、個人設定の「{section}」に残っています。",
  notDeleted: "「{name}」を削除できませんでした。",
} as const;

export const search = {
  title: "検索",
  close: "検索を閉じる",
  query: "検索する言葉",
  placeholder: "会議・議事録・項目を検索",
  scope: "検索の対象",
  kind: {
    all: "すべて",
    meeting: "会議",
    content: "会議の内容",
    item: "承認済みの項目",
  },
  source: {
    meeting: "会議",
    minutes: "議事録",
    item: "項目",
  },
  hint: "語順の違いや、ちょっとした入力ミスがあっても見つかります。会議の内容には下書きも含まれます。項目は、承認済みの議事録のものだけです。",
  loading: "検索中…",
  count: "{count}件",
  empty: "見つかりませんでした。言葉を減らすか、検索の対象を変えてみてください。",
  start: "2文字以上入力すると、閲覧できる会議の中から検索します。",
  failed: "検索できませんでした。もう一度お試しください。",
  retry: "再試行",
  draft: "下書き",
  approved: "承認済み",
  previous: "前へ",
  next: "次へ",
  at: "開始から{time}",
  speaker: "{name}の発言",
} as const;

export const personalDesc = {
  glossary:
    "登録した用語は、これから作成する会議に使われます。あとで変更しても、作成済みの会議の用語は変わりません。",
  assistant: "AIアシスタントに表示する指示を選べます。自分の指示も追加できます。",
  connectors: "自分のアカウントを接続すると、議事録や項目を外部サービスに送信できます。",
  quota: "自分のシートと、今月の利用状況です。",
} as const;

export const personalLabels = {
  general: "一般設定",
  glossary: "用語集",
  templates: "議事録",
  assistant: "AIアシスタント",
  connectors: "外部サービス連携",
  quota: "利用状況",
} as const;

export const orgAdmin = {
  title: "組織管理",
  meetings: "会議一覧に戻る",
  navGroups: {
    people: "メンバーと利用状況",
    meetings: "会議の設定",
    records: "組織とデータ",
  },
  audioUnavailable: "この組織では、音声の保存を設定できません。",
} as const;
