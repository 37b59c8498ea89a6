/** The first look around; names of controls come from where the screens have them. */
export const tourMessagesJa = {
  inviteLabel: "はじめての方へ",
  inviteTitle: "3つのメニューと{myList}を見てみませんか？",
  inviteTitlePhone: "4つのタブと「{record}」を見てみませんか？",
  inviteBody: "録音・項目の検索・保存した項目・フォルダの場所を、画面上でご案内します。",
  start: "ツアーを開始",
  notNow: "今回は見ない",
  progress: "{step} / {count}",
  back: "戻る",
  next: "次へ",
  skip: "スキップ",
  done: "完了",
  meetings: "ハイライトされたボタンから録音やインポートを始め、下の一覧から過去の会議を開けます。",
  meetingsPhone:
    "中央の「{record}」から会議を始められます。議事録ボットとインポートは、その画面の「{otherWays}」から選べます。過去の会議は「{meetings}」タブから開けます。",
  items:
    "「{allItems}」では承認済みの項目を種類・検索・絞り込みで探せます。「{myList}」では保存した項目を、自分用に対応済み・期限・メモで管理できます。",
  itemsPhone:
    "「{items}」で承認済みの項目を探せます。「{myList}」では保存した項目に、自分用の対応済み・期限・メモを付けられます。",
  folders:
    "表示中のボタンでフォルダを作るか、下のカードから開きます。「{personal}」は自分だけ、共有フォルダは参加メンバーが閲覧できます。",
  welcomeTitle: "RUROVEへようこそ",
  welcomeBody: "ご案内は以上です。オンライン会議の録音の始め方は、ヘルプで手順を追ってご覧いただけます。",
  welcomeBodyNoSeat: "ご案内は以上です。会議一覧をご覧ください。",
  guide: "録音の始め方を見る",
  opensInBrowser: "ヘルプはブラウザで開きます。",
  home: "会議一覧へ",
} as const;
