import type { Translated } from "../../catalog";
import type * as ja from "../../ja/settings/preferences";

export const assistant = {
  surfaceTabs: "Thời điểm hiện câu lệnh",
  surface: {
    live: "Khi đang ghi",
    review: "Sau cuộc họp",
  },
  pinnedCount: "Hiện sẵn: {count}/{max}",
  pinned: "Hiện sẵn",
  pinnedFull: "Chỉ hiện sẵn được tối đa {max} câu lệnh. Muốn đổi, hãy tắt bớt một câu lệnh.",
  add: "Thêm câu lệnh",
  customFull: "Bạn lưu được tối đa {max} câu lệnh của riêng mình.",
  mine: "Câu lệnh của bạn",
  moveUp: "Chuyển “{name}” lên",
  moveDown: "Chuyển “{name}” xuống",
  edit: "Sửa “{name}”",
  editShort: "Sửa",
  delete: "Xoá “{name}”",
  deleteShort: "Xoá",
  deleteTitle: "Xoá “{name}”?",
  deleteBody: "Các cuộc trò chuyện đã dùng câu lệnh này vẫn giữ nguyên.",
  deleteFailed: "Không xoá được. Hãy thử lại.",
  deleteYes: "Xoá",
  cancel: "Huỷ",
  note: "Câu lệnh đã tắt nằm trong “Câu lệnh khác”. Câu lệnh có sẵn chỉ ẩn, hiện và sắp xếp được. Thay đổi được lưu ngay.",
  saved: "Đã lưu",
  saveFailed: "Không lưu được. Hãy thử lại.",
  loadFailed: "Không tải được các câu lệnh.",
  reload: "Tải lại",
  form: {
    addTitle: "Thêm câu lệnh",
    editTitle: "Sửa câu lệnh",
    label: "Tên nút",
    labelHint: "Ví dụ: Yêu cầu của khách hàng",
    question: "Câu lệnh cho AI",
    questionHint:
      "Khi bấm nút, câu lệnh được gửi nguyên văn cho AI. Ví dụ: Liệt kê yêu cầu của khách hàng và cách chúng ta xử lý.",
    count: "{count}/{max} ký tự",
    bothScreens: "Dùng được cả khi đang ghi lẫn sau cuộc họp.",
    save: "Lưu",
  },
} satisfies Translated<typeof ja.assistant>;

export const notifications = {
  title: "Thông báo",
  description: "Cách trình duyệt này báo cho bạn khi biên bản đã xong.",
  descriptionDesktop: "Cách ứng dụng này báo cho bạn khi biên bản đã xong.",
  enable: "Bật thông báo",
  granted: "Trình duyệt này đã bật thông báo.",
  scope: "Thông báo chỉ đến khi tab còn mở. Nếu đã đóng, hãy xem kết quả trong danh sách cuộc họp.",
  ask: "Nhận thông báo trên trình duyệt này khi biên bản đã xong.",
  denied:
    "Trình duyệt này đang chặn thông báo của trang này. Hãy cho phép thông báo từ biểu tượng ổ khoá trên thanh địa chỉ hoặc trong cài đặt trình duyệt. Nếu tổ chức của bạn chặn thông báo, có thể bạn không đổi được.",
  unsupported: "Trình duyệt này không hỗ trợ thông báo. Khi biên bản đã xong, tiêu đề tab vẫn cho bạn biết.",
  desktopAsk: "Nhận thông báo trên máy tính khi biên bản đã xong.",
  desktopGranted:
    "Khi biên bản đã xong, bạn sẽ nhận thông báo trên máy tính. Muốn tắt, hãy tắt RUROVE trong cài đặt thông báo của Windows hoặc macOS.",
  desktopScope:
    "Thông báo chỉ đến khi ứng dụng còn mở. Nếu đã đóng, hãy xem kết quả trong danh sách cuộc họp.",
} satisfies Translated<typeof ja.notifications>;

export const personalMinutes = {
  title: "Ngôn ngữ biên bản",
  label: "Ngôn ngữ biên bản",
  help: "Viết bằng ngôn ngữ được nói nhiều nhất trong transcript gốc, không tính bản dịch. Nếu không xác định được thì dùng tiếng Nhật.",
  followTranscript: "Theo ngôn ngữ của transcript",
  saving: "Đang lưu…",
  saved: "Đã lưu",
  loadFailed: "Không tải được cài đặt ngôn ngữ biên bản.",
  saveFailed: "Không lưu được. Cài đặt trước đó đã được khôi phục.",
  retry: "Thử lại",
  templatesTitle: "Mẫu biên bản",
  helpFixed: "Biên bản bạn tạo sẽ được viết bằng ngôn ngữ này.",
} satisfies Translated<typeof ja.personalMinutes>;

export const personalRecording = {
  title: "Lưu âm thanh",
  label: "Lưu âm thanh các cuộc họp tôi ghi",
  help: "Khi bật, âm thanh các cuộc họp bạn ghi được lưu để nghe lại lúc xem biên bản. Khi tắt, chỉ có transcript và biên bản. Thay đổi áp dụng từ cuộc họp tiếp theo.",
  lockedOrg:
    "Không được lưu vì tổ chức của bạn đang tắt tự động lưu âm thanh. Nếu cần, hãy hỏi quản trị viên tổ chức.",
  lockedMember:
    "Không được lưu vì quản trị viên tổ chức chưa cho phép lưu âm thanh của bạn. Nếu cần, hãy hỏi quản trị viên tổ chức.",
  saving: "Đang lưu…",
  saved: "Đã lưu",
  saveFailed: "Không lưu được. Cài đặt trước đó đã được khôi phục.",
  loadFailed: "Không tải được cài đặt lưu âm thanh.",
  retry: "Thử lại",
} satisfies Translated<typeof ja.personalRecording>;

export const quota = {
  plan: "Gói",
  periodValue: "Một tháng từ {start}",
  minutes: "Thời gian tạo transcript",
  credits: "Credit AI",
  minutesValue: "{used} / {quota} phút",
  creditsValue: "{used} / {quota}",
  noSeat:
    "Bạn chưa có suất sử dụng nên chưa ghi cuộc họp và chưa dùng AI được. Bạn vẫn xem và sửa được biên bản. Quản trị viên tổ chức cấp suất ở Quản trị tổ chức › Thành viên.",
  monitorNote:
    "Khi hết credit AI, các tính năng AI như tạo biên bản sẽ dừng. Bạn vẫn ghi và chuyển thành văn bản được. Hạn mức được đặt lại vào ngày 1 hằng tháng.",
  noOrg: "Bạn không có tổ chức đang hoạt động nên không có mức sử dụng để hiển thị.",
  loadError: "Không tải được mức sử dụng. (mã lỗi: {code})",
  retry: "Thử lại",
} satisfies Translated<typeof ja.quota>;
