import type { AppLocale } from "../lib/locales";

const ja = {
  checking: "ログイン状態を確認しています…",
  unreachableTitle: "サービスに接続できません",
  unreachableBody: "ネットワーク接続を確認してから、もう一度お試しください。",
  retry: "再試行",
  invalidCredentials: "メールアドレスまたはパスワードが正しくありません。",
  missingFields: "メールアドレスとパスワードを入力してください。",
  orgDenied: "この組織は選択できません。所属状況を組織の管理者にご確認ください。",
  offline: "サービスに接続できませんでした。ネットワーク接続を確認してください。",
  timeout: "応答がありませんでした。もう一度お試しください。",
  busy: "別のサインイン処理を終了しています。少し待ってからもう一度お試しください。",
  logoutFailedTitle: "ログアウトできませんでした",
  operatorTitle: "Redado 管理画面はブラウザで開きます",
  operatorBody: "このアカウントはお客様の組織に所属していないため、アプリ内で開ける画面はありません。",
  openAdmin: "ブラウザで管理画面を開く",
  openAdminFailed: "ブラウザを開けませんでした。もう一度お試しください。",
  signedInAs: "{email} でログイン中",
  browserPending: "ブラウザでサインインを続けてください。完了すると、この画面は自動で切り替わります。",
  browserPendingHint: "うまく進まない場合は、もう一度ボタンを押すとやり直せます。",
};

type DesktopSignInMessages = typeof ja;

const en: DesktopSignInMessages = {
  checking: "Checking your sign-in…",
  unreachableTitle: "Can't reach the service",
  unreachableBody: "Check your network connection, then try again.",
  retry: "Try again",
  invalidCredentials: "The email address or password is incorrect.",
  missingFields: "Enter your email address and password.",
  orgDenied: "This organization can't be selected. Ask your organization admin about your membership.",
  offline: "Couldn't reach the service. Check your network connection.",
  timeout: "There was no response. Please try again.",
  busy: "Another sign-in is finishing. Wait a moment and try again.",
  logoutFailedTitle: "Couldn't sign out",
  operatorTitle: "The Redado console opens in your browser",
  operatorBody:
    "This account doesn't belong to a customer organization, so there are no screens to open in the app.",
  openAdmin: "Open the console in your browser",
  openAdminFailed: "Couldn't open your browser. Please try again.",
  signedInAs: "Signed in as {email}",
  browserPending:
    "Continue signing in in your browser. This screen will update automatically when you finish.",
  browserPendingHint: "If it doesn't go through, press the button again to start over.",
};

const vi: DesktopSignInMessages = {
  checking: "Đang kiểm tra trạng thái đăng nhập…",
  unreachableTitle: "Không kết nối được dịch vụ",
  unreachableBody: "Hãy kiểm tra kết nối mạng rồi thử lại.",
  retry: "Thử lại",
  invalidCredentials: "Email hoặc mật khẩu không đúng.",
  missingFields: "Hãy nhập email và mật khẩu.",
  orgDenied: "Không thể chọn tổ chức này. Hãy hỏi quản trị viên tổ chức về tư cách thành viên của bạn.",
  offline: "Không kết nối được dịch vụ. Hãy kiểm tra kết nối mạng.",
  timeout: "Không có phản hồi. Vui lòng thử lại.",
  busy: "Một lượt đăng nhập khác đang kết thúc. Hãy đợi một chút rồi thử lại.",
  logoutFailedTitle: "Không thể đăng xuất",
  operatorTitle: "Màn quản trị Redado mở trong trình duyệt",
  operatorBody:
    "Tài khoản này không thuộc tổ chức khách hàng nào nên không có màn hình nào để mở trong ứng dụng.",
  openAdmin: "Mở màn quản trị trong trình duyệt",
  openAdminFailed: "Không mở được trình duyệt. Vui lòng thử lại.",
  signedInAs: "Đang đăng nhập bằng {email}",
  browserPending: "Hãy tiếp tục đăng nhập trên trình duyệt. Màn hình này sẽ tự chuyển khi bạn hoàn tất.",
  browserPendingHint: "Nếu chưa xong, bấm lại nút để bắt đầu lại.",
};

/** Texts that only the desktop application's sign-in screens show. */
export const desktopSignInCopy: Readonly<Record<AppLocale, DesktopSignInMessages>> = { ja, en, vi };
