/** What the drawn pictures of the help show: screens of others, and an example that the application never has. */
export const pictures = {
  windowsMicrophone: {
    title: "マイク",
    access: "マイクへのアクセス",
    accessHint: "このデバイスを使うすべての人が、アプリに許可するかを選べます",
    apps: "アプリにマイクへのアクセスを許可する",
    appsHint: "マイクを使えるアプリを選びます",
    desktopApps: "デスクトップアプリにマイクへのアクセスを許可する",
    desktopAppsHint: "Microsoft Store以外から入れたアプリです",
    on: "オン",
  },
  sharing: {
    title: "共有する内容を選択",
    tab: "タブ",
    window: "ウィンドウ",
    screen: "画面全体",
    meeting: "週次の定例会議",
    calendar: "カレンダー",
    news: "社内ポータル",
    audio: "タブの音声も共有する",
    share: "共有",
    cancel: "キャンセル",
  },
  comparison: {
    task: "見積書を送る",
    person: "佐藤",
    due: "3月12日（木）",
    asker: "田中",
    question: "見積書はいつごろ届きますか。",
    answer: "3月10日の火曜日までに送ります。",
    thanks: "わかりました。お待ちしています。",
  },
  wrongAccount: {
    invited: "misaki.sato@komorebi.example",
    chosen: "misaki@home.example",
  },
} as const;
