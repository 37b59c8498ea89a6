import type { Translated } from "../../catalog";
import type * as ja from "../../ja/service-pages/pictures";

export const pictures = {
  windowsMicrophone: {
    title: "Micro",
    access: "Quyền truy nhập micro",
    accessHint: "Mọi người dùng máy này có thể chọn quyền cho ứng dụng của mình",
    apps: "Cho phép ứng dụng truy nhập micro",
    appsHint: "Chọn ứng dụng được dùng micro",
    desktopApps: "Cho phép ứng dụng desktop truy nhập micro",
    desktopAppsHint: "Ứng dụng không cài từ Microsoft Store",
    on: "Bật",
  },
  sharing: {
    title: "Chọn nội dung để chia sẻ",
    tab: "Tab",
    window: "Cửa sổ",
    screen: "Toàn màn hình",
    meeting: "Họp nhóm hằng tuần",
    calendar: "Lịch",
    news: "Tin nội bộ",
    audio: "Chia sẻ cả âm thanh của tab",
    share: "Chia sẻ",
    cancel: "Hủy",
  },
  comparison: {
    task: "Gửi báo giá",
    person: "Lan",
    due: "Thứ Năm, 12/3",
    asker: "Minh",
    question: "Khi nào bên mình có báo giá?",
    answer: "Tôi sẽ gửi trước thứ Ba, ngày 10/3.",
    thanks: "Vâng, cảm ơn chị.",
  },
  wrongAccount: {
    invited: "thao.le@nangmai.example",
    chosen: "thao@home.example",
  },
} as const satisfies Translated<typeof ja.pictures>;
