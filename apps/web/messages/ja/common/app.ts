export const app = {
  tabSaved: "マイリスト",
  createMeeting: "会議を作成",
  createLoading: "準備しています…",
  createLoadError: "会議の作成画面を開けませんでした。もう一度お試しください。",
  tabItems: "フォロー項目",
  tabRecord: "録音",
  back: "戻る",
  navCollapse: "たたむ",
  navExpand: "メニューを開く",
  desktopApp: {
    title: "デスクトップアプリ",
    body: "画面共有なしで、PC音声をそのまま録音できます。",
    download: "ダウンロード",
    close: "閉じる",
    tooltip: "デスクトップアプリをダウンロード",
  },
  name: "RUROVE",
  tagline: "会議を、行動へ。",
} as const;

export const legal = {
  label: "規約とプライバシー",
  terms: "利用規約",
  privacy: "プライバシーポリシー",
} as const;

export const linkPreview = {
  title: "RUROVE — 会議を、行動へ。",
  description: "会議の録音から、議事録の承認、次にやることまで。",
  imageAlt: "RUROVEのロゴ",
  pageTitle: "{page} | RUROVE",
  shareTitle: "会議の共有 | RUROVE",
  shareDescription: "RUROVEで共有された会議を開きます。",
} as const;

/** How two pieces of text become one */
export const punctuation = {
  bracketed: "{words}（{more}）",
  labelled: "{label}：{words}",
} as const;

export const nav = {
  meetings: "会議",
  items: "会議フォロー項目",
  projects: "フォルダ",
} as const;

export const home = {
  subtitle: "会議の記録から、次にやることまで。",
} as const;

export const pageStatus = {
  notFoundTitle: "ページが見つかりません",
  missingPageBody: "アドレスが変わったか、ページが削除された可能性があります。",
  notFoundBody: "会議が削除されたか、表示する権限がない可能性があります。会議一覧からお探しください。",
  errorTitle: "画面を表示できませんでした",
  errorBody: "一時的な問題の可能性があります。もう一度読み込むか、会議一覧に戻ってください。",
  errorCode: "エラーコード: {code}",
  retry: "もう一度読み込む",
  backToMeetings: "会議一覧に戻る",
} as const;
