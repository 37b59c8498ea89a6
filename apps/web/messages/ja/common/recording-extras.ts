import { SUPPORT_ADDRESS } from "@rurove/desktop-contract/settings";

export const meetingBackground = {
  tooLongStart: "会議の背景が{max}文字を超えています。「詳細設定」で短くしてから始めてください。",
  placeholder:
    "例：\n案件：みなと計器 新型流量計FX-2の量産\n参加者：高橋（進行）、中村（設計）、森（品質）\n用語：校正、検査治具、受け入れ検査",
  hint: "案件名・相手先・参加者と役割・よく出る用語を書くと、固有名詞の聞き取りと議事録が正確になります。",
  fromFolder: "フォルダの背景を入れてあります。この会議に合わせて書き足し・書き換えができます。",
  fromLinked: "前回の会議の背景を入れました。この会議に合わせて書き換えられます。",
  rewritten: "この会議用に書き換えています。",
  restore: "フォルダの背景に戻す",
  tooLong: "{max}文字を超えています。{max}文字以内に短くしてください。",
  count: "{count} / {max} 文字",
} as const;

export const fileImport = {
  audioLede: "録音済みの音声や動画を文字起こしして、議事録を作成します。",
  transcriptLede: "手元の文字起こしから、議事録を作成します。",
  audioFile: "音声・動画ファイル",
  transcriptFile: "文字起こしファイル",
  audioHint: "MP3・WAV・M4A・MP4 など。処理後、認識サービスの一時ファイルを削除します。",
  transcriptHint: "VTT・SRT・TXT・DOCX・Markdown。時刻がなくても、原文の行から根拠を確認できます。",
  create: "インポート",
  processing: "インポート中…",
  processingTitle: "文字起こしを準備しています",
  audioProgress: "音声を文字に変換しています",
  transcriptProgress: "文字起こしファイルを読み込んでいます",
  keepOpen: "完了するまで、このタブを開いたままにしてください。ほかのタブで作業していても構いません。",
  audioUploading:
    "音声ファイルをアップロードしています。アップロードが終わると文字起こしの画面に切り替わります。",
  uploadKeepOpen: "アップロードが終わるまで、このページを開いたままにしてください。",
  uploadSilent:
    "ネットワークの応答がありません。接続をご確認ください。送信できなかった場合も、ファイルと入力内容はこの画面に残ります。",
  transcribingKeepOpen:
    "この画面を離れても文字起こしは続きます。完了すると自動で表示され、会議一覧からも開けます。",
  transcriptionFailedTitle: "文字起こしできませんでした",
  transcriptionFailedBody:
    "この会議には文字起こしがないため、議事録を作成できません。音声ファイルをもう一度インポートしてください。",
  readyTab: "✅ 文字起こしができました",
  readyTitle: "文字起こしができました",
  generationFailed: "文字起こしはできましたが、議事録を作成できませんでした。",
  hintWithSize: "{max}MBまで。{hint}",
  tooLarge: "ファイルが大きすぎます。小さいファイルを選んでください。",
  notAvailable: "この機能またはフォルダを利用できません。権限をご確認ください。",
  audioOff:
    "音声ファイルのインポートは、現在この組織またはあなたのアカウントでは使えません。利用したい場合は、組織の管理者にご相談ください。",
  transcriptOff:
    "文字起こしのインポートは、この組織ではまだ使えません。利用したい場合は、組織の管理者にご相談ください。",
  signInAgain: "セッションの有効期限が切れました。再度ログインしてください。",
  invalidFile: "ファイルを読み込めません。空のファイルでないか、文字コードと形式をご確認ください。",
  tryLater: "ただいま混み合っています。しばらくしてからお試しください。",
  serviceError: "処理サービスに接続できません。管理者に設定をご確認ください。",
  connectionLost: "通信が途切れました。再送する前に、会議一覧に作成済みの会議がないかご確認ください。",
  lineError: "該当箇所：{line}行目。",
  back: "会議一覧に戻る",
  retry: "もう一度試す",
  done: "完了",
  chooseFile: "ファイルを選択",
  noFile: "選択されていません",
  contextHint: "目的や前提を補足すると、議事録の精度向上に役立ちます。",
} as const;

export const audioPlayback = {
  title: "録音の再生",
  play: "再生",
  pause: "一時停止",
  cancel: "読み込みを中止",
  speed: "再生速度",
  seek: "再生位置",
  loading: "音声の保存状態を確認中…",
  expired: "保存期限を過ぎたため、音声は再生できません。文字起こしは引き続き確認できます。",
  deleted: "音声は削除されました。文字起こしは引き続き確認できます。",
  failed: "音声を保存できませんでした。文字起こしは引き続き確認できます。",
  finalizing: "音声の保存を確認中です。文字起こしは先に確認できます。",
  saving: "録音を保存しています…",
  unavailable: "この会議には再生できる音声がありません。",
  loadFailed: "音声を読み込めませんでした。",
  playFailed: "音声を再生できませんでした。もう一度再生してください。",
  retry: "再試行",
  expiry: "保存期限：{date}",
  sources: "音声のある発言",
  gaps: "音声のない区間",
  missing: "{ranges}の音声はありません。",
  missingButWritten: "{ranges}の音声はありません。文字起こしはそろっています。",
  missingRange: "{from}〜{to}",
  cutSkipNote: "斜線の部分（カット済み）は再生時に飛ばします。",
  recordingLabel: "録音",
  recording: "録音 {index}",
  sourceAction: "この発言を選択",
} as const;

export const sttMinutes = {
  exhausted: `今月の文字起こし時間を使い切ったため、新しい録音を始められません。追加をご希望の場合は、組織の管理者から ${SUPPORT_ADDRESS} へご連絡ください。`,
  exhaustedBot: `今月の文字起こし時間を使い切ったため、議事録ボットを招待できません。追加をご希望の場合は、組織の管理者から ${SUPPORT_ADDRESS} へご連絡ください。`,
  exhaustedImport: `今月の文字起こし時間を使い切ったため、音声ファイルをインポートできません。追加をご希望の場合は、組織の管理者から ${SUPPORT_ADDRESS} へご連絡ください。`,
  insufficient: `このファイルの文字起こしには{needed}分必要ですが、今月の残りは{left}分のため、インポートしていません。追加をご希望の場合は、組織の管理者から ${SUPPORT_ADDRESS} へご連絡ください。`,
  graceActive:
    "今月の文字起こし時間を使い切りました。延長時間として{time}まで録音を続けられます。{time}になると自動で停止し、それまでの文字起こしは保存されます。",
  graceActiveBot:
    "今月の文字起こし時間を使い切りました。延長時間として{time}まで議事録ボットが記録を続け、その後自動で退出します。それまでの記録は保存されます。",
  graceEnded: "延長時間が終わったため、録音を自動で停止しました。ここまでの文字起こしは保存されています。",
  graceEndedBot: "延長時間が終わったため、議事録ボットは退出しました。ここまでの記録は保存されています。",
  botExhausted: `今月の議事録ボットの利用時間を使い切ったため、ボットは参加できません。マイクやPC音声での録音は使えます。追加をご希望の場合は、組織の管理者から ${SUPPORT_ADDRESS} へご連絡ください。`,
  botGraceActive:
    "今月の議事録ボットの利用時間を使い切りました。延長時間として{time}まで議事録ボットが記録を続け、その後自動で退出します。それまでの記録は保存されます。",
} as const;

export const incident = {
  paused: "現在一時的に停止しています。",
  blocked: "この機能は現在一時的に停止しています。しばらくしてからもう一度お試しください。",
} as const;
