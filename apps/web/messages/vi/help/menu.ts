import type { Translated } from "../../catalog";
import type * as ja from "../../ja/help/menu";

export const menu = {
  thisScreen: "Cách dùng màn hình này",
  guide: "Hướng dẫn sử dụng",
  start: "Hướng dẫn bắt đầu sử dụng",
  trouble: "Khi gặp sự cố",
  news: "Có gì mới",
  center: "Trung tâm trợ giúp",
  allArticles: "Tất cả bài viết",
  tour: "Xem lại tour màn hình",
  back: "Quay lại",
  support: "Liên hệ hỗ trợ",
  recordingContinues: "Mở ở tab mới. Việc ghi vẫn tiếp tục.",
} satisfies Translated<typeof ja.menu>;

export const search = {
  articles: "Bài viết",
  faq: "Câu hỏi thường gặp",
  resultCount: "{count} kết quả",
  minimum: "Nhập ít nhất 2 ký tự.",
  popular: "Bài viết được đọc nhiều",
  globalGroup: "Bài viết trợ giúp",
  appSearchFailed: "Không tìm được trong cuộc họp, nội dung và các mục. Hãy thử lại.",
} satisfies Translated<typeof ja.search>;

export const home = {
  title: "Trung tâm trợ giúp",
  subtitle: "Từ lần ghi đầu tiên đến biên bản đã duyệt và gửi đi.",
  searchLabel: "Tìm trong trợ giúp",
  searchPlaceholder: "Ví dụ: không ghi được tiếng người khác",
  searchHint: "Nhập điều bạn muốn biết hoặc thông báo trên màn hình.",
  tourTitle: "Tour màn hình",
  tourDescription: "Xem vị trí cuộc họp, các mục và thư mục ngay trên màn hình thật.",
  tourAction: "Bắt đầu tour",
  noResultsTitle: "Không tìm thấy",
  noResultsDescription: "Hãy thử bớt từ hoặc dùng từ khác.",
  clearSearch: "Xoá tìm kiếm",
  readArticle: "Đọc bài viết",
  resultCount: "{count} kết quả",
  question: "Bạn muốn làm gì?",
  popular: "Bài viết được đọc nhiều",
  browse: "Tìm theo việc cần làm",
  viewAll: "Xem tất cả ({count})",
  journeyDescription: "Bốn bước từ cuộc họp đến khi gửi biên bản.",
  troubleDescription: "Tìm cách khắc phục theo điều bạn thấy trên màn hình.",
  faq: "Câu hỏi thường gặp",
  news: "Có gì mới",
  newFeature: "Mới",
  environment: "Môi trường hỗ trợ",
  environmentBody: "Ghi cuộc họp trực tuyến bằng ứng dụng desktop, Chrome hoặc Edge.",
  environmentAction: "Xem môi trường hỗ trợ",
  welcome: "Bạn mới sử dụng?",
  welcomeDescription: "Thử từ lúc ghi đến lúc gửi với một cuộc họp giả định.",
  journeyTitle: "Biên bản đầu tiên của bạn",
  viewAllTrouble: "Xem tất cả cách khắc phục",
} satisfies Translated<typeof ja.home>;

export const categories = {
  meetings: "Cuộc họp",
  minutes: "Tạo và sửa biên bản",
  organize: "Sắp xếp",
  settings: "Cài đặt",
  troubleshooting: "Khi gặp sự cố",
  start: "Bắt đầu",
  record: "Ghi cuộc họp",
  deliver: "Duyệt và gửi đi",
  find: "Tìm và chia sẻ",
  trouble: "Khi gặp sự cố",
  adopt: "Triển khai cho tổ chức",
} satisfies Translated<typeof ja.categories>;
