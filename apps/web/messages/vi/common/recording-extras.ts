import { SUPPORT_ADDRESS } from "@rurove/desktop-contract/settings";
import type { Translated } from "../../catalog";
import type * as ja from "../../ja/common/recording-extras";

export const meetingBackground = {
  tooLongStart: "Bối cảnh cuộc họp dài quá {max} ký tự. Hãy rút ngắn trong “Cài đặt thêm” rồi bắt đầu.",
  placeholder:
    "Ví dụ:\nDự án: sản xuất hàng loạt lưu lượng kế FX-2\nNgười dự: Takahashi (chủ trì), Nakamura (thiết kế), Lan (chất lượng)\nThuật ngữ: hiệu chuẩn, đồ gá kiểm tra, nghiệm thu",
  hint: "Ghi tên dự án, đối tác, người tham gia và vai trò, các thuật ngữ hay dùng: tên riêng được nhận dạng tốt hơn và biên bản chính xác hơn.",
  fromFolder: "Đã điền sẵn bối cảnh của thư mục. Bạn có thể bổ sung hoặc viết lại cho cuộc họp này.",
  fromLinked: "Đã điền bối cảnh của cuộc họp lần trước. Bạn có thể viết lại cho cuộc họp này.",
  rewritten: "Đã viết lại cho cuộc họp này.",
  restore: "Dùng lại bối cảnh của thư mục",
  tooLong: "Dài quá {max} ký tự. Hãy rút ngắn còn tối đa {max} ký tự.",
  count: "{count} / {max} ký tự",
} satisfies Translated<typeof ja.meetingBackground>;

export const fileImport = {
  audioLede: "Chuyển file âm thanh hoặc video có sẵn thành văn bản để tạo biên bản.",
  transcriptLede: "Tạo biên bản từ transcript bạn đã có.",
  audioFile: "File âm thanh hoặc video",
  transcriptFile: "File transcript",
  audioHint: "MP3, WAV, M4A, MP4… Xử lý xong, file tạm của dịch vụ nhận dạng sẽ bị xoá.",
  transcriptHint:
    "VTT, SRT, TXT, DOCX, Markdown. Dù không có mốc thời gian, bạn vẫn đối chiếu được căn cứ theo dòng của bản gốc.",
  create: "Nhập",
  processing: "Đang nhập…",
  processingTitle: "Đang chuẩn bị transcript",
  audioProgress: "Đang chuyển âm thanh thành văn bản",
  transcriptProgress: "Đang đọc file transcript",
  keepOpen: "Hãy giữ tab này mở cho đến khi xong. Trong lúc chờ, bạn có thể làm việc ở tab khác.",
  audioUploading: "Đang tải file âm thanh lên. Tải xong sẽ bắt đầu chuyển thành văn bản.",
  uploadKeepOpen: "Hãy giữ trang này mở cho đến khi tải lên xong.",
  uploadSilent:
    "Mạng không phản hồi. Hãy kiểm tra kết nối. Nếu tải lên không thành công, tệp và nội dung bạn đã nhập vẫn còn ở đây.",
  transcribingKeepOpen:
    "Bạn có thể rời màn hình này, việc chuyển thành văn bản vẫn tiếp tục. Xong sẽ tự hiện ở đây, và cũng mở được từ danh sách cuộc họp.",
  transcriptionFailedTitle: "Không chuyển được thành văn bản",
  transcriptionFailedBody:
    "Cuộc họp này không có transcript nên chưa tạo được biên bản. Hãy nhập lại file âm thanh.",
  readyTab: "✅ Transcript đã xong",
  readyTitle: "Transcript đã xong",
  generationFailed: "Transcript đã xong nhưng không tạo được biên bản.",
  hintWithSize: "Tối đa {max} MB. {hint}",
  tooLarge: "File quá lớn. Hãy chọn file nhỏ hơn.",
  notAvailable: "Không dùng được tính năng hoặc thư mục này. Hãy kiểm tra quyền của bạn.",
  audioOff:
    "Tổ chức hoặc tài khoản của bạn hiện chưa dùng được tính năng nhập file âm thanh. Nếu cần, hãy hỏi quản trị viên tổ chức.",
  transcriptOff:
    "Tổ chức này chưa dùng được tính năng nhập transcript. Nếu cần, hãy hỏi quản trị viên tổ chức.",
  signInAgain: "Phiên làm việc đã hết hạn. Hãy đăng nhập lại.",
  invalidFile: "Không đọc được file. Hãy kiểm tra file có trống không, bảng mã và định dạng có đúng không.",
  tryLater: "Hệ thống đang bận. Vui lòng thử lại sau ít phút.",
  serviceError: "Không kết nối được dịch vụ xử lý. Hãy nhờ quản trị viên kiểm tra cài đặt.",
  connectionLost: "Mất kết nối. Trước khi gửi lại, hãy xem danh sách cuộc họp: có thể cuộc họp đã được tạo.",
  lineError: "Vị trí lỗi: dòng {line}.",
  back: "Về danh sách cuộc họp",
  retry: "Thử lại",
  done: "Xong",
  chooseFile: "Chọn file",
  noFile: "Chưa chọn file",
  contextHint: "Bổ sung mục đích và bối cảnh giúp biên bản chính xác hơn.",
} satisfies Translated<typeof ja.fileImport>;

export const audioPlayback = {
  title: "Nghe lại bản ghi âm",
  play: "Phát",
  pause: "Tạm dừng",
  cancel: "Ngừng tải",
  speed: "Tốc độ phát",
  seek: "Vị trí phát",
  loading: "Đang kiểm tra âm thanh đã lưu…",
  expired: "Âm thanh đã quá hạn lưu nên không phát được. Transcript vẫn xem được.",
  deleted: "Âm thanh đã bị xoá. Transcript vẫn xem được.",
  failed: "Không lưu được âm thanh. Transcript vẫn xem được.",
  finalizing: "Âm thanh đang được lưu. Bạn có thể xem transcript trước.",
  saving: "Đang lưu bản ghi âm…",
  unavailable: "Cuộc họp này không có âm thanh để nghe lại.",
  loadFailed: "Không tải được âm thanh.",
  playFailed: "Không phát được âm thanh. Hãy bấm phát lại.",
  retry: "Thử lại",
  expiry: "Lưu đến {date}",
  sources: "Câu có âm thanh",
  gaps: "Đoạn không có âm thanh",
  missing: "Không có âm thanh đoạn {ranges}.",
  missingButWritten: "Không có âm thanh đoạn {ranges}. Transcript vẫn đầy đủ.",
  missingRange: "{from}–{to}",
  cutSkipNote: "Phần gạch chéo (đã cắt) sẽ được bỏ qua khi phát.",
  recordingLabel: "Bản ghi âm",
  recording: "Bản ghi âm {index}",
  sourceAction: "Chọn câu này",
} satisfies Translated<typeof ja.audioPlayback>;

export const sttMinutes = {
  exhausted: `Đã dùng hết thời gian tạo transcript của tháng này nên chưa bắt đầu ghi mới được. Nếu cần thêm, hãy nhờ quản trị viên tổ chức liên hệ ${SUPPORT_ADDRESS}.`,
  exhaustedBot: `Đã dùng hết thời gian tạo transcript của tháng này nên chưa mời được bot ghi biên bản. Nếu cần thêm, hãy nhờ quản trị viên tổ chức liên hệ ${SUPPORT_ADDRESS}.`,
  exhaustedImport: `Đã dùng hết thời gian tạo transcript của tháng này nên chưa nhập được file âm thanh. Nếu cần thêm, hãy nhờ quản trị viên tổ chức liên hệ ${SUPPORT_ADDRESS}.`,
  insufficient: `File này cần {needed} phút tạo transcript nhưng tháng này chỉ còn {left} phút nên chưa được nhập. Nếu cần thêm, hãy nhờ quản trị viên tổ chức liên hệ ${SUPPORT_ADDRESS}.`,
  graceActive:
    "Đã dùng hết thời gian tạo transcript của tháng này. Bạn được ghi thêm đến {time}. Đến {time}, việc ghi sẽ tự dừng và transcript đến lúc đó được lưu.",
  graceActiveBot:
    "Đã dùng hết thời gian tạo transcript của tháng này. Bot ghi biên bản được ghi thêm đến {time} rồi tự rời cuộc họp. Phần ghi đến lúc đó được lưu.",
  graceEnded: "Đã hết thời gian ghi thêm nên việc ghi tự dừng. Transcript đến lúc này đã được lưu.",
  graceEndedBot:
    "Đã hết thời gian ghi thêm nên bot ghi biên bản đã rời cuộc họp. Phần ghi đến lúc này đã được lưu.",
  botExhausted: `Đã hết thời gian sử dụng bot ghi biên bản của tháng này nên bot không tham gia được. Bạn vẫn ghi được bằng micro hoặc âm thanh PC. Nếu cần thêm, hãy nhờ quản trị viên tổ chức liên hệ ${SUPPORT_ADDRESS}.`,
  botGraceActive:
    "Đã hết thời gian sử dụng bot ghi biên bản của tháng này. Bot được ghi thêm đến {time} rồi tự rời cuộc họp. Phần ghi đến lúc đó được lưu.",
} satisfies Translated<typeof ja.sttMinutes>;

export const incident = {
  paused: "Hiện đang tạm ngừng.",
  blocked: "Tính năng này hiện đang tạm ngừng. Vui lòng thử lại sau.",
} satisfies Translated<typeof ja.incident>;
