import type { Translated } from "../../catalog";
import type * as ja from "../../ja/settings/templates";

export const templateNotes = {
  retry: "Thử lại",
  policyTitle: "Tạo mẫu từ biên bản",
  policyError: "Không đổi được cài đặt. Hãy thử lại.",
  policyOffImpact:
    "Thành viên tổ chức này sẽ không tạo mẫu từ biên bản được nữa. Các mẫu đã tạo vẫn giữ nguyên.",
  policyCreditsHelp: "Không giới hạn số lần. Mỗi lần tạo dùng credit AI của người tạo.",
} satisfies Translated<typeof ja.templateNotes>;

export const templateManager = {
  inheritOrg: "Theo mặc định của tổ chức ({preset})",
  setByOwner: "Mặc định của thư mục",
  followsOrg: "Mặc định của tổ chức",
  savedFolderDefault: "Đã lưu. Áp dụng cho các cuộc họp tạo trong thư mục này từ nay.",
  defaultFailed: "Không đổi được mẫu mặc định. Hãy thử lại. (mã lỗi: {code})",
  preview: "Xem trước",
  discardTitle: "Bỏ các thay đổi?",
  discardMessage: "Các thay đổi chưa lưu của mẫu này sẽ mất.",
  keepEditing: "Sửa tiếp",
  discard: "Bỏ thay đổi",
} satisfies Translated<typeof ja.templateManager>;

export const templateWorkbench = {
  structure: "Cấu trúc",
  structureHelp:
    "{count} đề mục. Đề mục có khoá chứa thông tin cuộc họp và các mục được tự động rút ra nên không đổi tên hay xoá được.",
  viewFull: "Xem toàn bộ mẫu",
  edit: "Sửa",
  editing: "Sửa mẫu",
  editingNamed: "Sửa mẫu: {name}",
  locked: "Đề mục đã khoá",
  sample: "Ví dụ",
  sampleHelp: "Nội dung thật do AI viết từ cuộc họp.",
  editHelp: "Sửa đề mục và nội dung bên dưới.",
  editHelpPlaceholders: "AI thay phần trong 〈 〉 bằng nội dung của cuộc họp.",
  editHelpTime: "Ngày giờ được điền tự động theo cuộc họp.",
  editHelpFixed: "Đề mục có khoá không đổi tên hay xoá được.",
  editHelpSections: "Bạn có thể thêm, đổi tên và xoá đề mục không khoá.",
  addSectionLabel: "Tên đề mục mới",
  addSectionPlaceholder: "Ví dụ: Chuẩn bị cho lần sau",
  addSection: "Thêm đề mục",
  sectionTitle: "Tên đề mục",
  sectionNameFixed: "Không đổi tên “{name}” được.",
  removeSection: "Xoá đề mục",
  removeTitle: "Xoá “{title}”?",
  removeBody: "Nội dung dưới đề mục này cũng bị xoá.",
  removeConfirm: "Xoá",
  removeCancel: "Huỷ",
  contents: "Mục lục",
  overview: "Tổng quan",
  empty: "Chưa có đề mục nào.",
  close: "Đóng",
  flexibleEditHelp: "Bạn có thể tự do đổi tên, thứ tự và nội dung các đề mục.",
  v2EditHelp: "Bạn có thể sửa tiêu đề, thông tin cuộc họp, đề mục và các cột của bảng.",
  editThis: "Sửa mẫu này",
} satisfies Translated<typeof ja.templateWorkbench>;

export const templatePicker = {
  preview: "Xem trước",
} satisfies Translated<typeof ja.templatePicker>;

export const templateWritingGuidance = {
  title: "Cách viết mong muốn",
  label: "Bạn muốn AI viết thế nào",
  example: "Ví dụ: Nêu kết luận trước, câu ngắn gọn. Giữ đủ số tiền và ngày tháng.",
  help: "Ghi giọng văn, độ chi tiết và điểm cần nhấn mạnh. Sự việc, tên phần, cấu trúc bảng và ngôn ngữ biên bản không đổi. Để trống thì dùng cách viết tiêu chuẩn.",
  limit: "{count} / {max} ký tự",
  previewHelp: "AI viết biên bản theo các mong muốn này.",
} satisfies Translated<typeof ja.templateWritingGuidance>;
