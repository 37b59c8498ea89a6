import type { AppLocale } from "../lib/locales";

/** Every text that the shell itself shows. The help quotes some of them. */

const ja = {
  about: { title: "RUROVE について", ok: "OK" },
  menu: {
    file: "RUROVE",
    reload: "再読み込み",
    close: "ウィンドウを閉じる",
    edit: "編集",
    undo: "元に戻す",
    redo: "やり直す",
    cut: "切り取り",
    copy: "コピー",
    paste: "貼り付け",
    selectAll: "すべて選択",
    quit: "RUROVE を終了",
    window: "ウィンドウ",
    minimize: "しまう",
    zoom: "拡大／縮小",
    front: "すべてを手前に移動",
  },
  update: {
    check: "アップデートを確認…",
    checking: "アップデートを確認しています…",
    install: "再起動してアップデート",
    installing: "アップデートを適用しています…",
    ready: "RUROVE {version} の準備ができました",
    deferred: "今は更新できません。しばらくしてからお試しください",
    latest: "最新のバージョンです",
    checkFailed: "アップデートを確認できませんでした",
    installFailed: "アップデートを完了できませんでした",
  },
  /** On macOS, for an application that was opened from elsewhere. */
  place: {
    question: "RUROVE を「アプリケーション」フォルダーに移動しますか？",
    reason: "今の場所から開いていると、新しいバージョンに更新されません。",
    move: "移動して開き直す",
    later: "今はしない",
    failed: "移動できませんでした。RUROVE を終了し、「アプリケーション」フォルダーにドラッグしてください。",
  },
  download: { saveAs: "名前を付けて保存" },
  /** No browser opens. The address stands below. */
  link: {
    failed: "ブラウザを開けませんでした",
    advice: "次のアドレスをコピーして、ブラウザで開いてください。",
  },
  /** The page that stands in when the application's own cannot be loaded. */
  status: {
    heading: "画面を表示できませんでした",
    advice: "一時的な問題の可能性があります。もう一度お試しください。",
    retry: "もう一度試す",
    retrying: "読み込んでいます…",
  },
};

type ShellTexts = typeof ja;

const en: ShellTexts = {
  about: { title: "About RUROVE", ok: "OK" },
  menu: {
    file: "RUROVE",
    reload: "Reload",
    close: "Close window",
    edit: "Edit",
    undo: "Undo",
    redo: "Redo",
    cut: "Cut",
    copy: "Copy",
    paste: "Paste",
    selectAll: "Select all",
    quit: "Quit RUROVE",
    window: "Window",
    minimize: "Minimize",
    zoom: "Zoom",
    front: "Bring all to front",
  },
  update: {
    check: "Check for Updates…",
    checking: "Checking for Updates…",
    install: "Restart to Update",
    installing: "Applying Update…",
    ready: "RUROVE {version} is ready to install",
    deferred: "Can't update right now. Try again later.",
    latest: "RUROVE is up to date",
    checkFailed: "Couldn't check for updates",
    installFailed: "Couldn't finish the update",
  },
  place: {
    question: "Move RUROVE to the Applications folder?",
    reason: "Opened from anywhere else, it can't update itself.",
    move: "Move and Reopen",
    later: "Not Now",
    failed: "RUROVE couldn't be moved. Quit it and drag it into the Applications folder.",
  },
  download: { saveAs: "Save as" },
  link: { failed: "Couldn't open your browser", advice: "Copy this address and open it in a browser:" },
  status: {
    heading: "This page could not be shown",
    advice: "This may be a temporary problem. Try again.",
    retry: "Try again",
    retrying: "Loading…",
  },
};

const vi: ShellTexts = {
  about: { title: "Giới thiệu RUROVE", ok: "OK" },
  menu: {
    file: "RUROVE",
    reload: "Tải lại",
    close: "Đóng cửa sổ",
    edit: "Chỉnh sửa",
    undo: "Hoàn tác",
    redo: "Làm lại",
    cut: "Cắt",
    copy: "Sao chép",
    paste: "Dán",
    selectAll: "Chọn tất cả",
    quit: "Thoát RUROVE",
    window: "Cửa sổ",
    minimize: "Thu nhỏ",
    zoom: "Phóng to",
    front: "Đưa tất cả lên trước",
  },
  update: {
    check: "Kiểm tra bản cập nhật…",
    checking: "Đang kiểm tra bản cập nhật…",
    install: "Khởi động lại để cập nhật",
    installing: "Đang áp dụng bản cập nhật…",
    ready: "RUROVE {version} đã sẵn sàng để cài",
    deferred: "Hiện chưa thể cập nhật. Vui lòng thử lại sau.",
    latest: "RUROVE đang là phiên bản mới nhất",
    checkFailed: "Không thể kiểm tra bản cập nhật",
    installFailed: "Không thể hoàn tất bản cập nhật",
  },
  place: {
    question: "Chuyển RUROVE vào thư mục Ứng dụng?",
    reason: "Khi được mở từ nơi khác, RUROVE không thể tự cập nhật.",
    move: "Chuyển và mở lại",
    later: "Để sau",
    failed: "Không chuyển được. Hãy thoát RUROVE rồi kéo ứng dụng vào thư mục Ứng dụng.",
  },
  download: { saveAs: "Lưu thành" },
  link: { failed: "Không mở được trình duyệt", advice: "Hãy sao chép địa chỉ này và mở trong trình duyệt:" },
  status: {
    heading: "Không hiển thị được màn hình này",
    advice: "Có thể đây chỉ là sự cố tạm thời. Hãy thử lại.",
    retry: "Thử lại",
    retrying: "Đang tải…",
  },
};

export const SHELL_TEXTS: Readonly<Record<AppLocale, ShellTexts>> = { ja, en, vi };

/** Said before the language is known. */
export const CANNOT_START = "RUROVE cannot start";
