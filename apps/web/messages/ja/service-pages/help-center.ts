export const publicHeader = {
  signIn: "ログイン",
  openApp: "RUROVEを開く",
} as const;

export const article = {
  helpCenter: "ヘルプセンター",
  contents: "目次",
  outcome: "できること",
  prerequisites: "始める前に",
  steps: "手順",
  result: "これで完了です",
  troubleshooting: "うまくいかないとき",
  related: "関連する記事",
  back: "戻る",
  audience: "対象：{audience}",
  minutes: "約{count}分で読めます",
  verified: "{date}に内容を確認",
  copyLink: "リンクをコピー",
  copied: "リンクをコピーしました",
  copyError: "リンクをコピーできませんでした",
  print: "印刷",
  next: "次に読む記事",
  captureUnavailable: "画面の画像を表示できません",
  zoom: "画像を拡大",
  closeImage: "画像を閉じる",
} as const;

export const walkthrough = {
  player: "手順の再生",
  play: "再生",
  pause: "一時停止",
  replay: "もう一度見る",
  previous: "前の手順",
  next: "次の手順",
  stepOf: "手順 {n} / {m}",
  why: "理由",
  warn: "ご注意",
  note: "補足",
  progress: "再生位置",
  textOnly: "文章だけで読む",
} as const;

export const symptoms = {
  ask: "どの表示や症状ですか？",
  shown: "<label>画面の表示：</label>「{message}」",
  quote: "「{message}」",
  more: "ほか{count}件",
  none: "当てはまるものがない",
  fixOf: "「{symptom}」の解決方法",
  others: "ほかの表示が出ているとき",
  othersCount: "ほかの表示 {count}件",
  desktop: "デスクトップアプリでは",
  browser: "ブラウザーでは",
  still: "それでも解決しないとき",
  all: "すべての症状",
  seeSymptom: "「{symptom}」を見る",
  seeArticle: "「{article}」を読む",
  askSomebody:
    "表示された文章、起きた時刻、試したことを控えて、組織のRUROVE担当者に相談してください。パスワードや会議の機密は伝えないでください。",
} as const;

export const video = {
  title: "RUROVEの紹介",
  description: "録音から議事録の承認までを、短い動画でご覧いただけます。",
  loadError: "動画を読み込めませんでした。",
  retry: "再試行",
  watch: "紹介動画を見る",
  play: "再生",
  sound: "音を出す",
  mute: "音を消す",
  close: "動画を閉じる",
} as const;

export const nav = {
  home: "ヘルプセンター",
  label: "ヘルプのメニュー",
  contents: "目次",
  top: "ページの先頭へ",
  guides: "使い方ガイド",
  trouble: "困ったとき",
  faq: "よくある質問",
} as const;

export const categoryDescriptions = {
  start: "最初の議事録ができるまでと、画面の見方。",
  record: "録音、ファイルのインポート、議事録ボット、ライブ翻訳。",
  minutes: "根拠の確認、編集、再生成、テンプレート。",
  deliver: "承認、ダウンロード、外部サービスへの送信。",
  find: "会議と項目の検索、フォルダでの共有。",
  settings: "言語、用語集、連携、利用状況、通知、パスワード。",
  trouble: "画面の表示や症状から、解決方法を探せます。",
  adopt: "組織で使い始めるための、動作環境と準備。",
} as const;

export const category = {
  articleList: "記事の一覧",
  empty: "記事はまだありません。",
} as const;

export const journey = {
  record: {
    title: "記録する",
    description: "会議を録音するか、ファイルをインポートします。",
  },
  review: {
    title: "確認する",
    description: "AIの下書きを、根拠の発言と見比べて直します。",
  },
  approve: {
    title: "承認する",
    description: "承認すると、正式な議事録になります。",
  },
  deliver: {
    title: "届ける",
    description: "ダウンロード、コピー、外部サービスへの送信ができます。",
  },
} as const;

export const faq = {
  audio: {
    question: "オンライン会議の相手の声も録音できますか？",
    answer: "はい。デスクトップアプリか、ChromeまたはEdgeなら、PC音声と自分の声を一緒に録音できます。",
  },
  screen: {
    question: "画面の映像も保存されますか？",
    answer: "いいえ。保存できるのは音声だけです。",
  },
  playback: {
    question: "会議の音声をあとで聞き直せますか？",
    answer: "音声の保存がオンの会議なら、保存期限まで議事録の画面で再生できます。",
  },
  access: {
    question: "議事録は誰が閲覧できますか？",
    answer: "会議があるフォルダのメンバーです。「自分の会議」は、通常あなただけが閲覧できます。",
  },
  revise: {
    question: "承認した議事録を直せますか？",
    answer:
      "はい。「{action}」を押して保存すると新しい下書きになり、もう一度承認できます。承認済みの版はそのまま残ります。",
  },
  evidence: {
    question: "AIが書いた内容が正しいかどうかは、どう確認できますか？",
    answer: "議事録の項目から、根拠になった発言を開けます。承認する前に見比べてください。",
  },
} as const;

export const news = {
  notetakerBot: "議事録ボットを、Teams・Google Meet・Zoom の会議に招待できるようになりました。",
  myList: "マイリストで、項目に自分用の期限とメモを付けられるようになりました。",
  regenerate: "テンプレートを選び直して、議事録を再生成できるようになりました。",
  display: "録音中の画面で、訳の並べ方と文字サイズを選べるようになりました。",
  send: "承認した議事録を、Slack・Google ドライブ・Notion などに送信できるようになりました。",
} as const;

export const audience = {
  member: "メンバー",
  "folder-owner": "フォルダのオーナー",
  "it-admin": "IT管理者",
} as const;

export const trouble = {
  search: "症状や表示で検索",
  all: "すべての記事",
  empty: "当てはまる記事はありません。",
} as const;
