import type { Translated } from "../../catalog";
import type * as ja from "../../ja/service-pages/help-center";

export const publicHeader = {
  signIn: "Đăng nhập",
  openApp: "Mở RUROVE",
} satisfies Translated<typeof ja.publicHeader>;

export const article = {
  helpCenter: "Trung tâm trợ giúp",
  contents: "Mục lục",
  outcome: "Bạn làm được gì",
  prerequisites: "Trước khi bắt đầu",
  steps: "Các bước",
  result: "Vậy là xong",
  troubleshooting: "Khi gặp trục trặc",
  related: "Bài viết liên quan",
  back: "Quay lại",
  audience: "Dành cho: {audience}",
  minutes: "Đọc khoảng {count} phút",
  verified: "Đã kiểm tra ngày {date}",
  copyLink: "Sao chép liên kết",
  copied: "Đã sao chép liên kết",
  copyError: "Không sao chép được liên kết",
  print: "In",
  next: "Đọc tiếp",
  captureUnavailable: "Không hiển thị được ảnh màn hình",
  zoom: "Phóng to ảnh",
  closeImage: "Đóng ảnh",
} satisfies Translated<typeof ja.article>;

export const walkthrough = {
  player: "Từng bước",
  play: "Phát",
  pause: "Tạm dừng",
  replay: "Xem lại",
  previous: "Bước trước",
  next: "Bước tiếp",
  stepOf: "Bước {n} / {m}",
  why: "Vì sao",
  warn: "Lưu ý",
  note: "Ghi chú",
  progress: "Vị trí phát",
  textOnly: "Đọc dạng văn bản",
} satisfies Translated<typeof ja.walkthrough>;

export const symptoms = {
  ask: "Bạn thấy gì?",
  shown: "<label>Trên màn hình:</label> “{message}”",
  quote: "“{message}”",
  more: "{count} mục khác",
  none: "Không có trong danh sách",
  fixOf: "Cách khắc phục “{symptom}”",
  others: "Nếu thấy thông báo khác",
  othersCount: "{count} thông báo khác",
  desktop: "Trong ứng dụng desktop",
  browser: "Trên trình duyệt",
  still: "Vẫn chưa được?",
  all: "Tất cả sự cố",
  seeSymptom: "Xem “{symptom}”",
  seeArticle: "Đọc “{article}”",
  askSomebody:
    "Hãy ghi lại thông báo, thời điểm và những gì đã thử, rồi hỏi người phụ trách RUROVE trong tổ chức. Đừng gửi mật khẩu hay nội dung mật của cuộc họp.",
} satisfies Translated<typeof ja.symptoms>;

export const video = {
  title: "Giới thiệu RUROVE",
  description: "Video ngắn từ lúc ghi đến khi biên bản được duyệt.",
  loadError: "Không tải được video.",
  retry: "Thử lại",
  watch: "Xem video giới thiệu",
  play: "Phát",
  sound: "Bật tiếng",
  mute: "Tắt tiếng",
  close: "Đóng video",
} satisfies Translated<typeof ja.video>;

export const nav = {
  home: "Trung tâm trợ giúp",
  label: "Menu trợ giúp",
  contents: "Mục lục",
  top: "Về đầu trang",
  guides: "Hướng dẫn sử dụng",
  trouble: "Khi gặp sự cố",
  faq: "Câu hỏi thường gặp",
} satisfies Translated<typeof ja.nav>;

export const categoryDescriptions = {
  start: "Biên bản đầu tiên và cách xem màn hình.",
  record: "Ghi, nhập file, bot ghi biên bản và dịch khi đang ghi.",
  minutes: "Xem căn cứ, sửa, tạo lại và chọn mẫu.",
  deliver: "Duyệt, tải xuống và gửi sang dịch vụ bên ngoài.",
  find: "Tìm cuộc họp, tìm mục và chia sẻ qua thư mục.",
  settings: "Ngôn ngữ, từ điển thuật ngữ, kết nối, mức sử dụng, thông báo và mật khẩu.",
  trouble: "Tìm cách khắc phục theo điều bạn thấy trên màn hình.",
  adopt: "Những gì tổ chức cần chuẩn bị trước khi dùng.",
} satisfies Translated<typeof ja.categoryDescriptions>;

export const category = {
  articleList: "Danh sách bài viết",
  empty: "Chưa có bài viết nào.",
} satisfies Translated<typeof ja.category>;

export const journey = {
  record: {
    title: "Ghi lại",
    description: "Ghi cuộc họp hoặc nhập file.",
  },
  review: {
    title: "Xem lại",
    description: "Đối chiếu bản nháp của AI với câu căn cứ rồi sửa.",
  },
  approve: {
    title: "Duyệt",
    description: "Duyệt xong sẽ thành biên bản chính thức.",
  },
  deliver: {
    title: "Gửi đi",
    description: "Tải xuống, sao chép hoặc gửi sang dịch vụ bên ngoài.",
  },
} satisfies Translated<typeof ja.journey>;

export const faq = {
  audio: {
    question: "Có ghi được tiếng người khác trong cuộc họp trực tuyến không?",
    answer: "Có. Ứng dụng desktop, Chrome và Edge ghi được cả âm thanh PC lẫn giọng của bạn.",
  },
  screen: {
    question: "Hình ảnh màn hình có được lưu không?",
    answer: "Không. Chỉ lưu được âm thanh.",
  },
  playback: {
    question: "Có nghe lại được cuộc họp không?",
    answer: "Nếu đã bật lưu âm thanh, bạn nghe lại được ở màn hình biên bản cho đến khi hết hạn lưu.",
  },
  access: {
    question: "Ai xem được biên bản?",
    answer: "Thành viên của thư mục chứa cuộc họp. “Cuộc họp cá nhân” thông thường chỉ mình bạn xem.",
  },
  revise: {
    question: "Có sửa được biên bản đã duyệt không?",
    answer: "Có. Bấm “{action}” rồi lưu để tạo bản nháp mới và duyệt lại. Phiên bản đã duyệt vẫn giữ nguyên.",
  },
  evidence: {
    question: "Làm sao biết AI viết đúng?",
    answer: "Mỗi mục đều mở được câu căn cứ. Hãy đối chiếu trước khi duyệt.",
  },
} satisfies Translated<typeof ja.faq>;

export const news = {
  notetakerBot: "Bạn có thể mời bot ghi biên bản vào cuộc họp Teams, Google Meet và Zoom.",
  myList: "Danh sách của tôi nay có hạn và ghi chú riêng cho từng mục.",
  regenerate: "Bạn có thể chọn mẫu khác và tạo lại biên bản.",
  display: "Khi đang ghi, bạn có thể chọn cách xếp bản dịch và cỡ chữ.",
  send: "Biên bản đã duyệt nay gửi được sang Slack, Google Drive, Notion…",
} satisfies Translated<typeof ja.news>;

export const audience = {
  member: "Thành viên",
  "folder-owner": "Chủ sở hữu thư mục",
  "it-admin": "Quản trị viên IT",
} satisfies Translated<typeof ja.audience>;

export const trouble = {
  search: "Tìm theo sự cố",
  all: "Tất cả bài viết",
  empty: "Không có bài viết nào khớp.",
} satisfies Translated<typeof ja.trouble>;
