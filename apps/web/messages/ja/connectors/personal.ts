export const personal = {
  help: "接続したアカウントを使えるのは自分だけです。送信できるのは、閲覧できるフォルダの承認済みの内容だけです。",
  addAccount: "接続",
  reconnect: "再接続",
  disconnect: "接続を解除",
  disconnectHelp:
    "このアカウントの接続を解除しますか？連携先として選べなくなります。作成済みの課題と連携履歴は残ります。",
  accountLimit:
    "このサービスには、すでにアカウントが接続されています。別のアカウントを使うには、先に今の接続を解除してください。",
  noCrmOrganization:
    "このZohoアカウントはZoho CRMの組織に入っていないため、CRMへのアクセスが許可されませんでした。Zoho CRMを設定するか組織に参加してから、もう一度接続してください。",
  backlogAddress: "BacklogのURL",
  notDisconnected: "「{name}」の接続を解除できませんでした。",
  failed: "接続を解除できませんでした。少し待ってから、もう一度お試しください。",
  chooseDestination: "連携先を選択",
  disabled: "利用できません",
  userDisabled: "外部サービス連携は、現在ご利用いただけません。接続済みのアカウントは、接続を解除できます。",
  consentBacklog: "Backlogで許可する",
  consentJira: "Jiraで許可する",
  consentSlack: "Slackで許可する",
  consentDrive: "Google ドライブで許可する",
  consentWaiting:
    "ブラウザーで{provider}の許可を進めてください。完了すると、この画面は自動で切り替わります。",
  consentReopen: "ブラウザーをもう一度開く",
  consentConnected: "接続しました。承認済みの議事録の「送信」から使えます。",
  consentAddressFirst: "先にURLを入力してください。",
  consentErrorTitle: "接続できませんでした",
  consentCancelled: "許可が取り消されました。もう一度お試しください。",
  consentExpired: "時間切れになりました。もう一度始めてください。",
  consentMismatch: "許可された内容に、入力したURLが含まれていません。URLと、許可した内容をご確認ください。",
  consentGeneric: "少し待ってから、もう一度お試しください。続くときは、管理者にご連絡ください。",
  consentCode: "エラーコード: {code}",
  providerHelp:
    "{kind, select, google_drive {承認済みの議事録をGoogle ドライブのフォルダに保存します} notion {承認済みの議事録をNotionのデータベースやページに保存します} zoho_crm {承認済みの議事録をZoho CRMのメモに保存します} dropbox {承認済みの議事録をDropboxのフォルダに保存します} slack {承認済みの議事録をチャンネルに投稿します} jira {承認済みの項目から作業項目を作成します} other {承認済みの項目から課題を作成します}}",
  oneAccountRule:
    "接続できるアカウントは、サービスごとに1つです。切り替えるときは、接続を解除してからもう一度接続してください。",
  causeExpired:
    "{kind, select, google_drive {ログインの有効期限が切れました。再接続すると、議事録を保存できます。} notion {ログインの有効期限が切れました。再接続すると、議事録を保存できます。} zoho_crm {ログインの有効期限が切れました。再接続すると、議事録を保存できます。} dropbox {ログインの有効期限が切れました。再接続すると、議事録を保存できます。} slack {ログインの有効期限が切れました。再接続すると、議事録を投稿できます。} jira {ログインの有効期限が切れました。再接続すると、作業項目を作成できます。} other {ログインの有効期限が切れました。再接続すると、課題を作成できます。}}",
  causeNotConnected:
    "{kind, select, google_drive {接続を確認できませんでした。再接続すると、議事録を保存できます。} notion {接続を確認できませんでした。再接続すると、議事録を保存できます。} zoho_crm {接続を確認できませんでした。再接続すると、議事録を保存できます。} dropbox {接続を確認できませんでした。再接続すると、議事録を保存できます。} slack {接続を確認できませんでした。再接続すると、議事録を投稿できます。} jira {接続を確認できませんでした。再接続すると、作業項目を作成できます。} other {接続を確認できませんでした。再接続すると、課題を作成できます。}}",
  consentUnavailable: "{provider}には、まだ接続できません。",
  jiraChooseSite: "このJiraアカウントには複数のサイトがあります。接続するサイトを選んでください。",
  backlogDialog: {
    title: "Backlogに接続",
    reconnectTitle: "Backlogに再接続",
    close: "キャンセル",
    step1: "ブラウザーでBacklogを開きます。",
    step2: "アドレスバーのURLをコピーします。どのページでも構いません。",
    copyHere: "ここをコピー",
    step3: "下に貼り付けて、「Backlogで許可する」を押します。",
    placeholder: "例：https://example.backlog.com/dashboard",
    detected: "接続先：{space}",
    notBacklog: "BacklogのURLではないようです。「backlog.com」か「backlog.jp」を含むURLを入力してください。",
    dismiss: "閉じる",
  },
} as const;
