export const lifecycle = {
  leaveTitle: "録音を停止して移動しますか？",
  leaveBody: "この画面を離れると録音は終了します。音声の送信を止め、文字起こしを保存してから移動します。",
  leaveMinutes: "議事録はまだ作成されません。会議一覧からこの会議を開いて作成できます。",
  leaveBy: {
    close: "アプリを閉じようとしています。",
    reload: "画面を再読み込みしようとしています。",
    update: "アップデートをインストールしようとしています。",
    signOut: "ログアウトしようとしています。",
    organization: "組織を切り替えようとしています。",
  },
  languageTitle: "録音を停止して言語を変更しますか？",
  languageBody:
    "表示言語を<name>{language}</name>に変更すると、録音は終了します。音声の送信を止め、文字起こしを保存してから変更します。",
  stopForLanguage: "停止して変更",
  stay: "録音を続ける",
  stopLeave: "停止して移動",
  finishSaved: "保存済みの内容で終了",
  incomplete: "中断により、認識できなかった音声がある可能性があります。保存済みの文章は保持されています。",
  incompleteSince:
    "中断により、{time}より後の発言が残っていない可能性があります。保存済みの文章は保持されています。",
  saving: "{count}件を保存しています…",
  saveError:
    "{count} 件がまだ保存されていません。この画面を開いたままにしてください。自動で再試行しています。",
  saved: "{time} に保存しました",
  savedCount: "保存済みの発言：{count}件",
  statusUnavailable: "最新の状態を確認できません。接続が戻ると再確認します。",
  recoveryTitle: "中断した録音",
  otherTab: "別の画面で操作されています。録音を開始した画面に戻って操作してください。",
  leaseWait: "以前の画面を閉じた場合、最大30秒で操作できるようになります。",
  recoveryBody:
    "この画面では音声を送信していません。以前の録音画面が開いている場合は閉じてください。保存済みの内容から再開・終了できます。",
  lastSeen: "最後に確認できた時刻：{time}",
  neverConfirmed: "録音画面との接続は、まだ確認できていません。",
  resumeRecording: "録音を再開",
  retryGeneration: "議事録の処理を再試行",
  generationFailed: "音声の録音は終了しています。議事録の処理に失敗しました。再試行できます。",
  alreadyRunning: "ほかの録音画面、または議事録の処理が動いています。状態を再確認します。",
  completionUnconfirmed:
    "終了処理の結果を確認できません。保存済みの状態を再確認してから、処理を再試行できます。",
  creatorOnly: "録音を開始したユーザーが再開・終了できます。",
  back: "会議一覧に戻る",
  cancel: "キャンセル",
  finishBody:
    "以前の録音画面を閉じたことを確認してください。保存済みの文章で議事録を作成します。中断中の音声や未保存の文章は含まれない可能性があります。",
  resumeNotice: "同じ会議に追記します。音声の入力元を確認して開始してください。",
  state: {
    connecting: "接続準備中",
    recording: "録音中",
    pausing: "一時停止の処理中",
    paused: "一時停止中",
    reconnecting: "再接続中",
    interrupted: "録音が中断しました",
    stopped: "録音停止",
  },
  capture: {
    connecting: "音声を接続しています。",
    recording: "録音して、音声を送信しています。",
    pausing: "最後の発言を認識しています。",
    paused: "音声は送信していません。",
    reconnecting: "ネットワークに再接続しています。この画面を開いたままお待ちください。",
    interrupted: "録音が中断しています。",
    stopped: "録音と送信は停止しています。",
  },
  heldAudio: {
    holdingMic:
      "ネットワークに再接続しています。マイクで話した内容は、切断から最大{minutes}分間、再接続後に文字に起こします。この画面を開いたままお待ちください。",
    holding:
      "ネットワークに再接続しています。この間に取り込めた音声は、切断から最大{minutes}分間、再接続後に文字に起こします。この画面を開いたままお待ちください。",
    catchingUp:
      "再接続しました。接続が切れていた間の音声を文字にしています。準備ができた部分から、話した位置に表示されます。",
    finishingMinutes:
      "接続が切れていた間の音声を文字にしています。あと約{minutes}分かかります。文字になった部分から、順に文字起こしへ表示されます。",
    finishingSeconds:
      "接続が切れていた間の音声を文字にしています。あと約{seconds}秒かかります。文字になった部分から、順に文字起こしへ表示されます。",
  },
  outage: {
    state: "オフラインで録音中",
    here: "このパソコン",
    hereOnPhone: "この端末",
    recording:
      "{time}からネットワークに接続できません。話した内容はすべて{here}に保存され、接続が戻ると文字起こしされます。",
    ending:
      "{time}からネットワークに接続できません。{end}までに接続が戻らないと、その間の発言は文字になりません。音声は{here}に保存しています。",
    tooLate:
      "{time}からネットワークに接続できず、それ以降の発言は文字にできなくなりました。音声は{here}に保存していて、接続が戻ると送信します。",
    unkept:
      "ネットワークに接続できず、{here}の空き容量もありません。このまま保持できるのは{minutes}分までです。空き容量を増やしてください。",
    full: "{here}の空き容量がなくなり、{time}から録音できていません。それまでの音声は残っています。空き容量を増やして「再開」を押してください。",
    catchingUp:
      "再接続しました。接続が切れていた間の音声を文字にしています。残りの音声は{minutes}分です。録音は続いています。",
    stopped:
      "録音を停止しました。{time}からネットワークに接続できません。それ以降の発言は{here}に保存され、接続が戻ると文字起こしされます。",
    coming: "文字にしています",
  },
  recoveryState: {
    unknown: "録音の状態を確認できません",
    starting: "録音の準備中です",
    recording: "録音中です",
    paused: "一時停止中です",
    interrupted: "録音が中断しています",
    stopped: "録音は停止しています",
    saving: "録音を停止し、保存しています",
  },
  pipeline: {
    recording: "録音中です",
    generating: "議事録を処理しています…",
    ready: "議事録ができています",
    failed: "処理を再試行できます",
  },
  errors: {
    system_audio_missing:
      "共有する音声が選択されていません。共有画面で音声を有効にするか、マイクだけで録音する場合は「対面会議」を選んでください。",
    source_ended: "音声入力の共有またはマイクが終了しました。音声入力を確認して再開してください。",
    source_mute: "音声入力が10秒以上途切れました。音声入力を確認して再開してください。",
    display_ended: "画面共有が停止されました。「再開」で共有先を選び直します。",
    mic_ended: "マイクが切断されました。接続を確認して「再開」を押してください。",
    audio_suspended: "ブラウザーの音声処理が停止しました。画面を開いたまま再開してください。",
    transcript_save_failed: "文字起こしを保存できません。未保存の文章を保持して再試行します。",
    transcript_buffer_full:
      "保存できない文章が増えたため録音を停止しました。この画面を開いたままにしてください。接続が戻ると自動で保存を再試行します。",
    recording_lease_expired:
      "PCのスリープなどで接続が途切れました。その間の音声は記録されていません。「再開」を押すと続きから録音します。",
    recording_lease_reconnecting:
      "PCのスリープなどで接続が途切れたため、再接続しています。この間の音声は記録されません。",
    recording_server_unreachable:
      "サーバーへの接続を確認できません。確認できない状態が続くと音声送信を停止します。",
    service_unreachable: "サーバーに接続できません。ネットワークを確認して、もう一度お試しください。",
    recognition_reconnecting: "音声認識への接続が切れたため、再接続しています。",
    recognition_interrupted:
      "音声認識が中断しました。接続を確認して再開するか、保存済みの内容で終了してください。",
    forbidden:
      "この組織を利用できなくなったため、録音を続けられません。組織の管理者にご確認ください。ここまでの内容は残っています。",
    recording_interrupted: "録音を停止しました。保存の状態を確認して再開・終了してください。",
    capture_stopped: "録音の開始を取り消しました。",
    recording_other_active: "ほかの画面で録音中です。会議一覧からその会議を開いてください。",
    recording_control_conflict:
      "この会議は、ほかの画面で操作されたか、すでに終了しています。会議一覧で状態を確認してください。",
    mic_blocked:
      "マイクの使用が許可されていません。アドレスバー左のサイト情報アイコンからマイクを「許可」にして、もう一度お試しください。許可済みの場合は、Windowsの設定（プライバシーとセキュリティ → マイク）でブラウザーのアクセスを確認してください。",
    mic_not_found:
      "マイクが見つかりません。マイクを接続するか、パソコンのマイクが有効になっているか確認して、もう一度お試しください。",
    mic_device_missing:
      "前回選んだマイクが見つかりません。マイクを接続し直すか、「詳細設定」でほかのマイクを選んでください。",
    mic_busy:
      "マイクを使用できませんでした。ほかのアプリ（Teamsなど）がマイクを使用中か、マイクの接続に問題がある可能性があります。そのアプリを閉じるかマイクを接続し直して、もう一度お試しください。",
  },
  legacyResumeBody:
    "以前の録音画面を閉じたことを確認してください。新しい接続で同じ会議に追記します。中断した区間の音声は復元できません。",
  stayHere: "この画面に残る",
  transcriptSavingTitle: "文字起こしを保存しています",
  transcriptSavingBody: "会議の最後の発言を保存しています。保存が終わるまでお待ちください。",
  transcriptLaterBody:
    "保存に時間がかかっています。このまま移動しても、残りの発言は{here}に保存されていて、あとで文字起こしに追加されます。",
  transcriptKeptBody:
    "このまま移動しても、保存できていない発言は{here}に残っていて、あとで文字起こしに追加されます。",
  audioKeptBody: "このまま移動しても、まだ送信していない音声は{here}に保存されていて、あとで送信されます。",
  audioSendingTitle: "音声を送信しています",
  audioSendingBody:
    "音声データをサーバーへ送信しています。送信が終われば、この画面を離れても音声は保存されます。",
  audioSendingProgress: "{percent}% 送信済み",
  audioDiscardWarning:
    "今すぐ移動すると、この会議の音声はすべて保存されません。文字起こしと議事録は残ります。",
  leaveWithoutAudio: "音声を保存せずに移動",
  transcriptFailedTitle: "文字起こしを保存できませんでした",
  transcriptFailedBody:
    "移動すると、まだ保存されていない発言（{count}件）は失われます。保存済みの発言は残り、会議一覧からこの会議を開いて議事録を作成できます。",
  transcriptFailedBodyNone: "保存済みの発言は残ります。会議一覧からこの会議を開いて、議事録を作成できます。",
  leaveWithoutTranscript: "保存せずに移動",
  audioSentTitle: "音声の送信が終わりました",
  audioSentBody: "音声ファイルの仕上げはサーバーで続きます。この画面を離れても保存されます。",
  leaveNow: "移動する",
  audioFailedTitle: "音声の保存を完了できませんでした",
  savedTitle: "すべて保存しました",
  savedBody: "この画面を離れても、文字起こしと音声は残ります。",
} as const;

export const completion = {
  title: "議事録を作成しています",
  duration: "所要時間の目安",
  estimate: "{label}　{time}",
  seconds: "約 {value} 秒",
  minutes: "約 {value} 分",
  progress: "進み具合",
  done: "完了",
  processing: "処理中",
  notifyAsk: "完了したら通知を受け取る",
  notifyOn: "完了したらお知らせします。",
  readyTab: "✅ 議事録ができました",
  readyTitle: "議事録ができました",
  longer: "目安より時間がかかっています。この画面を離れても作成は続きます。",
  stepRead: "文字起こしを読んでいます",
  stepAnalyze: "要点と項目を整理しています",
  stepFinish: "議事録にまとめています",
  readyItems: "会議フォロー項目 {n}件を整理しました",
  slow: "通常より時間がかかっていますが、作成は続いています。",
  overtaken:
    "ほかの画面で先に作成が始まったため、その設定で作成しています。ここで入力した背景は残り、再生成のときに使えます。",
  footnote: "文字起こしは保存済みです。画面を離れても作成は続き、完了後は会議一覧から開けます。",
  failedTitle: "議事録を作成できませんでした",
  retryCreate: "もう一度作成",
  panelTranscript: "文字起こし",
  panelMinutes: "議事録",
} as const;
