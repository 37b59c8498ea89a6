import type { Translated } from "../catalog";
import type { tourMessagesJa } from "../ja/tour";

export const tourMessagesVi = {
  inviteLabel: "Bạn mới sử dụng?",
  inviteTitle: "Xem ba menu chính và {myList}",
  inviteTitlePhone: "Khám phá bốn tab và nút {record}",
  inviteBody: "Xem nơi ghi hoặc nhập file, tìm mục đã duyệt, xem mục đã lưu và sắp xếp thư mục.",
  start: "Bắt đầu tour",
  notNow: "Để lúc khác",
  progress: "{step} / {count}",
  back: "Quay lại",
  next: "Tiếp",
  skip: "Bỏ qua",
  done: "Hoàn tất",
  meetings:
    "Dùng các nút đang sáng để bắt đầu ghi hoặc nhập file, rồi mở lại cuộc họp cũ trong danh sách bên dưới.",
  meetingsPhone:
    "Chạm “{record}” ở giữa để bắt đầu cuộc họp. Bot ghi biên bản và nhập file nằm ở mục “{otherWays}” trên màn hình đó. Mở lại cuộc họp cũ từ tab “{meetings}”.",
  items:
    "Dùng “{allItems}” để tìm mục đã duyệt theo loại, tìm kiếm hoặc bộ lọc. Dùng “{myList}” để tự theo dõi các mục đã lưu: đánh dấu đã xử lý, đặt hạn và ghi chú cho riêng mình.",
  itemsPhone:
    "Tìm mục đã duyệt trong “{items}”. Trong “{myList}”, bạn có thể đánh dấu đã xử lý, đặt hạn và ghi chú riêng cho các mục đã lưu.",
  folders:
    "Dùng nút đang sáng để tạo thư mục hoặc mở một thẻ bên dưới. {personal} chỉ mình bạn xem; thư mục chung dành cho các thành viên tham gia.",
  welcomeTitle: "Chào mừng bạn đến với RUROVE",
  welcomeBody:
    "Phần giới thiệu đến đây là hết. Trung tâm trợ giúp hướng dẫn từng bước cách ghi một cuộc họp trực tuyến.",
  welcomeBodyNoSeat: "Phần giới thiệu đến đây là hết. Bạn có thể bắt đầu từ danh sách cuộc họp.",
  guide: "Xem cách bắt đầu ghi cuộc họp",
  opensInBrowser: "Trợ giúp sẽ mở trong trình duyệt.",
  home: "Về danh sách cuộc họp",
} as const satisfies Translated<typeof tourMessagesJa>;
