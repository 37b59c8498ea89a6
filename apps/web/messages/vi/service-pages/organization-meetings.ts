import type { Translated } from "../../catalog";
import type * as ja from "../../ja/service-pages/organization-meetings";

export const recordingSettings = {
  title: "Lưu âm thanh",
  description: "Lưu âm thanh cuộc họp để nghe lại khi xem biên bản. Không lưu hình ảnh màn hình.",
  yours: "Do tổ chức đặt",
  managed: "Do Redado quản lý",
  managedHelp: "Do Redado đặt. Tổ chức của bạn không đổi được.",
  autoSaveLabel: "Tự động lưu âm thanh",
  autoSaveHelp: "Khi bật, âm thanh của cuộc họp mới và file âm thanh đã nhập được tự động lưu.",
  downloadLabel: "Cho phép tải âm thanh xuống",
  downloadHelp:
    "Khi bật, thành viên mở được cuộc họp sẽ lưu được âm thanh thành file. Khi tắt, âm thanh đã lưu cũng không tải xuống được nữa. Vẫn nghe lại được như trước.",
  downloadKept: "File đã tải xuống không bị xoá khi âm thanh hết hạn lưu hay khi cuộc họp bị xoá.",
  notProvided:
    "Redado chưa cung cấp tính năng lưu âm thanh cho tổ chức này nên hiện không có âm thanh nào được lưu.",
  retentionLabel: "Thời gian lưu âm thanh",
  retentionHelp: "Âm thanh quá hạn không phát được. Transcript, biên bản và các mục vẫn xem được.",
  days: "{days} ngày",
  futureOnly: "Thay đổi áp dụng cho cuộc họp mới. Thời hạn của âm thanh đã lưu không đổi.",
  save: "Lưu",
  cancel: "Huỷ",
  saving: "Đang lưu…",
  saved: "Đã lưu cài đặt. Áp dụng cho cuộc họp mới.",
  close: "Đóng",
  loading: "Đang tải cài đặt lưu âm thanh…",
  loadFailed: "Không tải được cài đặt lưu âm thanh.",
  saveFailed: "Không lưu được cài đặt. Thay đổi của bạn vẫn còn; hãy lưu lại lần nữa.",
  conflict:
    "Một quản trị viên khác đã đổi các cài đặt này nên thay đổi của bạn chưa được lưu. Hãy tải cài đặt mới nhất, xem lại rồi đổi lại.",
  unavailable: "Bạn không có quyền đổi cài đặt lưu âm thanh. Nếu cần, hãy liên hệ quản trị viên tổ chức.",
  retry: "Thử lại",
  reload: "Tải cài đặt mới nhất",
  discard: "Cài đặt lưu âm thanh có thay đổi chưa lưu. Bỏ các thay đổi và tiếp tục?",
  systemRetentionTitle: "Thời gian lưu dữ liệu",
  systemRetentionDescription:
    "Đặt thời gian tổ chức này giữ âm thanh và thời gian khôi phục được cuộc họp đã xoá. Thời hạn của dữ liệu đã lưu không đổi.",
  restoreWindowLabel: "Thời gian khôi phục cuộc họp",
  restoreWindowHelp:
    "Cuộc họp đã xoá khôi phục được trong thời gian này. Nếu âm thanh hết hạn lưu trước, từ lúc đó sẽ không nghe lại được nữa.",
  retentionLoading: "Đang tải cài đặt thời gian lưu…",
  retentionSave: "Lưu",
  retentionSaving: "Đang lưu…",
  retentionSaved: "Đã lưu",
  retentionUnsaved: "Có thay đổi chưa lưu",
  retentionCancel: "Huỷ",
  retentionClose: "Đóng",
  retentionLoadFailed: "Không tải được cài đặt thời gian lưu.",
  retentionSaveFailed: "Không lưu được cài đặt thời gian lưu. Thay đổi của bạn vẫn còn; hãy thử lại.",
  retentionConflict:
    "Người khác đã đổi các cài đặt này trước nên thay đổi của bạn chưa được lưu. Hãy tải cài đặt mới nhất rồi xem lại.",
  retentionUnavailable: "Với vai trò hiện tại, bạn không xem hay đổi được cài đặt thời gian lưu.",
  retentionReload: "Tải cài đặt mới nhất",
  retentionRetry: "Thử lại",
  contactRedado: "Nếu muốn dùng, hãy liên hệ Redado.",
  membersTitle: "Thành viên được lưu âm thanh",
  membersDescription:
    "Chọn những người được lưu âm thanh. Họ vẫn tắt được việc lưu cho cuộc họp của mình trong Cài đặt cá nhân. Thay đổi áp dụng từ cuộc họp tiếp theo.",
  membersAutoSaveOff: "Tự động lưu âm thanh đang tắt nên hiện không lưu âm thanh của thành viên nào.",
  membersRedadoLimited:
    "Redado cung cấp tính năng lưu âm thanh cho {count} người. Người ngoài danh sách đó sẽ không được lưu, dù được chọn ở đây.",
  membersLoadFailed: "Không tải được danh sách thành viên.",
  membersRetry: "Thử lại",
} satisfies Translated<typeof ja.recordingSettings>;

export const connectorAccess = {
  title: "Ai dùng được kết nối dịch vụ",
  description:
    "Chọn người được dùng kết nối dịch vụ. Mỗi thành viên tự quản lý tài khoản và thông tin đăng nhập trong Cài đặt cá nhân.",
  companyOff: "Tổ chức này đang tắt kết nối dịch vụ. Redado cần bật trước thì bạn mới cấp quyền được.",
  search: "Tìm thành viên",
  empty: "Không có thành viên nào khớp.",
  loadFailed: "Không tải được danh sách thành viên.",
  saveFailed: "Không đổi được quyền. Hãy kiểm tra kết nối rồi thử lại.",
  enabled: "Được phép",
  disabled: "Không được phép",
  retry: "Thử lại",
} satisfies Translated<typeof ja.connectorAccess>;

export const minutesGeneration = {
  title: "Số lần AI tạo biên bản",
  platformLimit: "Giới hạn mỗi cuộc họp (tính cả lần tạo đầu)",
  platformPrefix: "Giới hạn của Redado:",
  rowHelp:
    "Số lần tối đa AI tạo biên bản cho một cuộc họp; lần tạo đầu tính là một lần. Quản trị viên tổ chức có thể đặt số thấp hơn.",
  orgValue:
    "Số lần tối đa AI tạo biên bản cho một cuộc họp, tính cả lần đầu. Quản trị viên tổ chức đã đặt {value}; hiện áp dụng {effective}.",
  save: "Lưu",
  saveRow: "Lưu dòng này",
  unsavedBadge: "Chưa lưu",
  saved: "Đã lưu",
  unsaved: "Có thay đổi chưa lưu",
  cancel: "Huỷ",
  saving: "Đang lưu…",
  close: "Đóng",
  error: "Không lưu được số lần. Hãy thử lại.",
  retry: "Thử lại",
  orgHelp: "Số lần AI tạo biên bản cho một cuộc họp, tính cả lần đầu. Redado đặt mức tối đa là {limit}.",
  orgFollowOption: "Theo mức tối đa (hiện là {limit})",
  orgCustomOption: "Tự đặt số lần",
  orgCustomLabel: "Số lần",
  orgOnceHint: "Nếu đặt 1, thành viên không tạo lại biên bản được.",
  perMeeting: "lần mỗi cuộc họp",
  orgRange: "Nhập số nguyên từ 1 đến {limit}.",
  sectionTitle: "Tạo biên bản",
  positiveInteger: "Nhập số nguyên từ 1 trở lên.",
  tooLarge: "Số này quá lớn. Hãy nhập số nhỏ hơn.",
} satisfies Translated<typeof ja.minutesGeneration>;
