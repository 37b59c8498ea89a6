export const assistant = {
  surfaceTabs: "指示を表示する場面",
  surface: {
    live: "録音中",
    review: "会議のあと",
  },
  pinnedCount: "最初から表示：{count}/{max}件",
  pinned: "最初から表示",
  pinnedFull: "最初から表示できる指示は{max}件までです。入れ替えるときは、どれかをオフにしてください。",
  add: "指示を追加",
  customFull: "自分の指示は{max}件まで保存できます。",
  mine: "自分の指示",
  moveUp: "「{name}」を上へ移動",
  moveDown: "「{name}」を下へ移動",
  edit: "「{name}」を編集",
  editShort: "編集",
  delete: "「{name}」を削除",
  deleteShort: "削除",
  deleteTitle: "「{name}」を削除しますか？",
  deleteBody: "この指示を使ったこれまでの会話は、そのまま残ります。",
  deleteFailed: "削除できませんでした。もう一度お試しください。",
  deleteYes: "削除する",
  cancel: "キャンセル",
  note: "オフにした指示は「ほかの指示」に入ります。はじめからある指示は、表示の切り替えと並べ替えだけができます。変更はすぐに保存されます。",
  saved: "保存しました",
  saveFailed: "保存できませんでした。もう一度お試しください。",
  loadFailed: "指示を読み込めませんでした。",
  reload: "再読み込み",
  form: {
    addTitle: "指示を追加",
    editTitle: "指示を編集",
    label: "ボタンの名前",
    labelHint: "例：お客様の要望",
    question: "AIへの指示",
    questionHint:
      "ボタンを押すと、このままAIに送られます。例：お客様からの要望と、こちらの対応を一覧にしてください。",
    count: "{count}/{max}文字",
    bothScreens: "録音中も会議のあとも使えます。",
    save: "保存",
  },
} as const;

export const notifications = {
  title: "通知",
  description: "議事録ができたときの、このブラウザーでのお知らせ方法です。",
  descriptionDesktop: "議事録ができたときの、このアプリでのお知らせ方法です。",
  enable: "通知をオンにする",
  granted: "このブラウザーでは、通知がオンになっています。",
  scope: "通知が届くのは、タブを開いている間だけです。閉じたときは、会議一覧で結果をご確認ください。",
  ask: "議事録ができたときに、このブラウザーで通知を受け取れます。",
  denied:
    "このブラウザーでは、このサイトの通知がブロックされています。アドレスバーの鍵マークかブラウザーの設定から、このサイトの通知を許可してください。組織が制限している場合は、変更できないことがあります。",
  unsupported: "このブラウザーは通知に対応していません。議事録ができたことは、タブのタイトルでわかります。",
  desktopAsk: "議事録ができたときに、パソコンの通知を受け取れます。",
  desktopGranted:
    "議事録ができると、パソコンの通知でお知らせします。止めるときは、WindowsやmacOSの通知設定でRUROVEをオフにしてください。",
  desktopScope:
    "通知が届くのは、アプリを開いている間だけです。閉じたときは、会議一覧で結果をご確認ください。",
} as const;

export const personalMinutes = {
  title: "議事録の言語",
  label: "議事録の言語",
  help: "元の文字起こしで、いちばん多く話されている言語で作成します。翻訳は含めません。判断できないときは日本語になります。",
  followTranscript: "文字起こしの言語に合わせる",
  saving: "保存中…",
  saved: "保存しました",
  loadFailed: "議事録の言語の設定を読み込めませんでした。",
  saveFailed: "保存できませんでした。前の設定に戻しました。",
  retry: "再試行",
  templatesTitle: "議事録のテンプレート",
  helpFixed: "自分が作成する議事録は、この言語で書かれます。",
} as const;

export const personalRecording = {
  title: "音声の保存",
  label: "録音した会議の音声を保存する",
  help: "オンにすると、自分が録音した会議の音声を保存し、議事録を確認しながら聞き直せます。オフにすると、文字起こしと議事録だけを作成します。変更は次の会議から反映されます。",
  lockedOrg:
    "組織の設定で音声の自動保存がオフになっているため、保存されません。必要なときは、組織の管理者にご相談ください。",
  lockedMember:
    "組織の管理者が音声の保存を許可していないため、保存されません。必要なときは、組織の管理者にご相談ください。",
  saving: "保存中…",
  saved: "保存しました",
  saveFailed: "保存できませんでした。前の設定に戻しました。",
  loadFailed: "音声の保存の設定を読み込めませんでした。",
  retry: "再試行",
} as const;

export const quota = {
  plan: "プラン",
  periodValue: "{start}から1か月",
  minutes: "文字起こし時間",
  credits: "AIクレジット",
  minutesValue: "{used} / {quota}分",
  creditsValue: "{used} / {quota}",
  noSeat:
    "シートがないため、会議の録音とAIの機能は使えません。議事録の閲覧・編集はできます。シートは、組織の管理者が「組織管理」の「メンバー」で割り当てられます。",
  monitorNote:
    "AIクレジットを使い切ると、議事録の作成などAIの機能が止まります。録音と文字起こしは使えます。使用量は毎月1日にリセットされます。",
  noOrg: "利用中の組織がないため、利用状況を表示できません。",
  loadError: "利用状況を読み込めませんでした。（エラーコード: {code}）",
  retry: "再試行",
} as const;
