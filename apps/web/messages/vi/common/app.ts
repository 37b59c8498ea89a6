import type { Translated } from "../../catalog";
import type * as ja from "../../ja/common/app";

export const app = {
  tabSaved: "Của tôi",
  createMeeting: "Tạo cuộc họp",
  createLoading: "Đang chuẩn bị…",
  createLoadError: "Không mở được màn hình tạo cuộc họp. Hãy thử lại.",
  tabItems: "Mục theo dõi",
  tabRecord: "Ghi",
  back: "Quay lại",
  navCollapse: "Thu gọn",
  navExpand: "Mở rộng menu",
  desktopApp: {
    title: "Ứng dụng desktop",
    body: "Ghi thẳng âm thanh PC mà không cần chia sẻ màn hình.",
    download: "Tải xuống",
    close: "Đóng",
    tooltip: "Tải ứng dụng desktop",
  },
  name: "RUROVE",
  tagline: "Từ cuộc họp đến hành động.",
} satisfies Translated<typeof ja.app>;

export const legal = {
  label: "Điều khoản và quyền riêng tư",
  terms: "Điều khoản sử dụng",
  privacy: "Chính sách quyền riêng tư",
} satisfies Translated<typeof ja.legal>;

export const linkPreview = {
  title: "RUROVE — Từ cuộc họp đến hành động.",
  description: "Ghi cuộc họp, có ngay biên bản đã duyệt và việc cần làm tiếp.",
  imageAlt: "Logo RUROVE",
  pageTitle: "{page} | RUROVE",
  shareTitle: "Cuộc họp được chia sẻ | RUROVE",
  shareDescription: "Mở cuộc họp được chia sẻ với bạn trên RUROVE.",
} satisfies Translated<typeof ja.linkPreview>;

/** How two pieces of text become one */
export const punctuation = {
  bracketed: "{words} ({more})",
  labelled: "{label}: {words}",
} as const satisfies Translated<typeof ja.punctuation>;

export const nav = {
  meetings: "Cuộc họp",
  items: "Mục cần theo dõi",
  projects: "Thư mục",
} satisfies Translated<typeof ja.nav>;

export const home = {
  subtitle: "Từ bản ghi cuộc họp đến việc cần làm tiếp.",
} satisfies Translated<typeof ja.home>;

export const pageStatus = {
  notFoundTitle: "Không tìm thấy trang",
  missingPageBody: "Địa chỉ có thể đã thay đổi hoặc trang đã bị xoá.",
  notFoundBody: "Cuộc họp có thể đã bị xoá, hoặc bạn không có quyền xem. Hãy tìm trong danh sách cuộc họp.",
  errorTitle: "Không hiển thị được màn hình này",
  errorBody: "Có thể đây chỉ là sự cố tạm thời. Hãy tải lại hoặc quay về danh sách cuộc họp.",
  errorCode: "Mã lỗi: {code}",
  retry: "Tải lại",
  backToMeetings: "Về danh sách cuộc họp",
} satisfies Translated<typeof ja.pageStatus>;
