import type { Translated } from "../../catalog";
import type * as ja from "../../ja/settings/account";

export const locale = {
  ja: "日本語",
  en: "English",
  vi: "Tiếng Việt",
} satisfies Translated<typeof ja.locale>;

export const theme = {
  label: "Giao diện",
  light: "Sáng",
  dark: "Tối",
  system: "Theo hệ thống",
} satisfies Translated<typeof ja.theme>;

export const account = {
  title: "Tài khoản",
  switchOrganization: "Đổi tổ chức",
  close: "Đóng",
  name: "Tên",
  email: "Email",
  organization: "Tổ chức",
  role: "Vai trò",
  admin: "Quản trị viên",
  member: "Thành viên",
  noOrganization: "Không có tổ chức đang hoạt động",
  loadFailed: "Không tải được thông tin tài khoản.",
  logoutFailed: "Không đăng xuất được. Hãy thử lại.",
  retry: "Thử lại",
  desktopApp: "Ứng dụng desktop",
  opensInNewTab: "Mở ở tab mới",
  signOut: "Đăng xuất",
  signingOut: "Đang đăng xuất…",
  intro: "Xem thông tin tài khoản và đổi mật khẩu.",
  introNoPassword: "Xem thông tin tài khoản.",
  password: "Mật khẩu",
  passwordNotSet:
    "{provider, select, google {Tài khoản này đăng nhập bằng Google. } microsoft {Tài khoản này đăng nhập bằng Microsoft. } both {Tài khoản này đăng nhập bằng Google và Microsoft. } other {}}Chưa đặt mật khẩu.",
  changePassword: "Đổi mật khẩu",
  currentPassword: "Mật khẩu hiện tại",
  currentPasswordHint:
    "Nếu không nhớ mật khẩu hiện tại, hãy đăng xuất rồi đặt lại từ “{forgot}” ở màn hình đăng nhập.",
  currentPasswordRequired: "Hãy nhập mật khẩu hiện tại.",
  currentPasswordIncorrect: "Mật khẩu hiện tại không đúng.",
  otherDevicesNotice: "Khi đổi, các thiết bị khác của bạn sẽ bị đăng xuất.",
  cancel: "Huỷ",
  passwordChanged: "Đã đổi mật khẩu.",
  passwordChangedOtherDevices: "Các thiết bị khác đã được đăng xuất.",
  passwordChangedThisDevice: "Thiết bị này vẫn đăng nhập.",
  passwordChangeFailed: "Không đổi được mật khẩu. Hãy thử lại.",
  passwordChangeUnknown:
    "Chưa xác nhận được mật khẩu đã đổi hay chưa. Có thể mật khẩu mới đã có hiệu lực. Hãy thử lại.",
  passwordLockedMinutes:
    "Nhập sai mật khẩu hiện tại nhiều lần liên tiếp nên tạm thời chưa đổi được. Vui lòng thử lại sau khoảng {minutes} phút.",
  passwordLockedHours:
    "Nhập sai mật khẩu hiện tại nhiều lần liên tiếp nên tạm thời chưa đổi được. Vui lòng thử lại sau khoảng {hours} giờ{minutes, plural, =0 {} other { # phút}}.",
} satisfies Translated<typeof ja.account>;

export const navigation = {
  unsaved: "Bạn có thay đổi chưa lưu. Bỏ các thay đổi và rời trang này?",
  recording: "Đang ghi. Hãy dừng và lưu cuộc họp trước khi rời đi hoặc đăng xuất.",
  busy: "Cuộc họp đang được lưu hoặc xử lý. Hãy đợi xong rồi mới rời đi hoặc đăng xuất.",
  saving: "Thay đổi gần nhất của bạn đang được lưu. Lưu xong, ứng dụng sẽ tự tiếp tục.",
  notSaved: "Chưa lưu được “{name}”. Nội dung bạn nhập vẫn còn ở mục “{section}” trong cài đặt cá nhân.",
  notDeleted: "Không xoá được “{name}”.",
} satisfies Translated<typeof ja.navigation>;

export const search = {
  title: "Tìm kiếm",
  close: "Đóng tìm kiếm",
  query: "Từ cần tìm",
  placeholder: "Tìm cuộc họp, biên bản, mục",
  scope: "Phạm vi tìm",
  kind: {
    all: "Tất cả",
    meeting: "Cuộc họp",
    content: "Nội dung cuộc họp",
    item: "Mục đã duyệt",
  },
  source: {
    meeting: "Cuộc họp",
    minutes: "Biên bản",
    item: "Mục",
  },
  hint: "Sai dấu, khác thứ tự từ hay gõ nhầm chút ít vẫn tìm được. Nội dung gồm cả bản nháp; các mục chỉ lấy từ biên bản đã duyệt.",
  loading: "Đang tìm…",
  count: "{count} kết quả",
  empty: "Không tìm thấy kết quả. Hãy thử bớt từ hoặc đổi phạm vi tìm.",
  start: "Nhập ít nhất 2 ký tự để tìm trong các cuộc họp bạn xem được.",
  failed: "Tìm kiếm gặp lỗi. Hãy thử lại.",
  retry: "Thử lại",
  draft: "Bản nháp",
  approved: "Đã duyệt",
  previous: "Trước",
  next: "Tiếp",
  at: "Tại {time} trong cuộc họp",
  speaker: "Lời của {name}",
} satisfies Translated<typeof ja.search>;

export const personalDesc = {
  glossary:
    "Thuật ngữ của bạn được dùng cho các cuộc họp bạn tạo từ nay. Thay đổi sau này không ảnh hưởng đến cuộc họp đã có.",
  assistant: "Chọn câu lệnh hiện trong Trợ lý AI và thêm câu lệnh của riêng bạn.",
  connectors: "Kết nối tài khoản của bạn để gửi biên bản và các mục sang dịch vụ bên ngoài.",
  quota: "Suất sử dụng của bạn và mức sử dụng tháng này.",
} satisfies Translated<typeof ja.personalDesc>;

export const personalLabels = {
  general: "Cài đặt chung",
  glossary: "Từ điển thuật ngữ",
  templates: "Biên bản",
  assistant: "Trợ lý AI",
  connectors: "Kết nối dịch vụ",
  quota: "Mức sử dụng",
} satisfies Translated<typeof ja.personalLabels>;

export const orgAdmin = {
  title: "Quản trị tổ chức",
  meetings: "Về danh sách cuộc họp",
  navGroups: {
    people: "Thành viên và mức sử dụng",
    meetings: "Cài đặt cuộc họp",
    records: "Tổ chức và dữ liệu",
  },
  audioUnavailable: "Tổ chức này không có cài đặt lưu âm thanh.",
} satisfies Translated<typeof ja.orgAdmin>;
