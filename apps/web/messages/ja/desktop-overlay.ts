const micBlocked =
  "マイクの使用が許可されていません。Windowsでは「設定 → プライバシーとセキュリティ → マイク」、Macでは「システム設定 → プライバシーとセキュリティ → マイク」でRUROVEを許可してから、もう一度お試しください。";

export const desktopOverlayJa = {
  common: {
    live: {
      noSystemAudio:
        "このパソコンではPC音声を録音できません。マイクで録音する「対面会議」に自動的に切り替わります。",
      lifecycle: {
        errors: {
          audio_suspended: "音声処理が停止しました。RUROVEを開いたまま再開してください。",
          system_audio_missing:
            "PC音声を録音できません。もう一度お試しください。マイクだけで録音する場合は「対面会議」を選んでください。",
          source_ended: "PC音声またはマイクの接続が切れました。確認して「再開」を押してください。",
          display_ended: "PC音声の接続が切れました。「再開」を押すと、もう一度接続します。",
          mic_blocked: micBlocked,
        },
      },
      audioGuide: {
        next: "選んだら「{begin}」を押してください。",
        errors: {
          audio_suspended: "音声が中断されました。接続し直してください。",
          mic_blocked: micBlocked,
          system_audio_missing:
            "PC音声を取得できませんでした。もう一度接続してください。Macでは、先に「システム設定 → プライバシーとセキュリティ → 画面収録とシステムオーディオ録音」の「システムオーディオ録音のみ」でRUROVEを許可してください。",
          permission: "音声を接続できませんでした。マイクの使用を許可して、もう一度お試しください。",
        },
      },
      phone: {
        micBlocked: micBlocked,
      },
    },
    fileImport: {
      keepOpen: "完了するまでRUROVEを開いたままにしてください。ほかの画面で作業していても構いません。",
    },
  },
  desktop: {
    downloadNotice: {
      saved: "ファイルを保存しました",
      open: "開く",
      reveal: "保存先を開く",
      close: "閉じる",
      failed: "ファイルを保存できませんでした",
      failedInterrupted: "保存先の空き容量と書き込み権限を確認して、もう一度お試しください。",
      failedRefused: "もう一度お試しください。",
      missing: "ファイルが見つかりません",
      missingMore: "移動または削除された可能性があります。必要な場合は、もう一度保存してください。",
    },
    updateReminder: {
      title: "新しいバージョンの準備ができました",
      body: "RUROVE を再起動すると、新しいバージョンに切り替わります。",
      restart: "再起動してアップデート",
      later: "あとで",
      short: "アップデート",
      askTitle: "RUROVE を再起動しますか？",
      askBody: "再起動すると、新しいバージョンに切り替わります。",
      confirm: "再起動する",
      cancel: "キャンセル",
      close: "閉じる",
      downloadTitle: "新しいバージョンがあります",
      downloadBody:
        "先に録音を終えて RUROVE を閉じてから、ダウンロードページの新しいバージョンをインストールしてください。",
      download: "ダウンロードページを開く",
    },
  },
} as const;
