import type { Translated } from "../../catalog";
import type * as ja from "../../ja/service-pages/organization-data";

export const adminData = {
  audioExpires:
    "Hết thời hạn, âm thanh không phát được nữa và âm thanh đã xoá không khôi phục được. Transcript, biên bản và mục cần theo dõi vẫn còn.",
  clearFilters: "Xoá bộ lọc",
  days: "{count} ngày",
  futureAudio:
    "Áp dụng cho các lần ghi bắt đầu sau khi đổi, và các lời mời bot ghi biên bản, file âm thanh được tiếp nhận sau khi đổi.",
  futureRestore:
    "Áp dụng cho các cuộc họp bị xoá sau khi đổi, kể cả cuộc họp đã có. Cuộc họp đang ở Thùng rác vẫn giữ hạn khôi phục cũ.",
  noRecovery: "Bật lại cũng không lấy lại được âm thanh đã không lưu trong lúc tắt.",
  noRetroactive:
    "Các thời hạn đã đặt không đổi. Lưu cài đặt này không xoá dữ liệu nào. Sau này có kéo dài thì các thời hạn đã đặt cũng không được gia hạn.",
  off: "Tắt",
  offConfirm: "Tắt",
  offEffect:
    "Các lần ghi từ nay sẽ không lưu âm thanh để nghe lại. Lần ghi đã bắt đầu, lời mời bot đã tiếp nhận và âm thanh đã lưu không thay đổi. Transcript, biên bản và mục cần theo dõi không bị xoá.",
  offTitle: "Tắt tự động lưu âm thanh?",
  periodChange: "{before} ngày → {after} ngày · tổ chức đang xem",
  restoreExpires:
    "Quá hạn khôi phục thì không lấy lại được cuộc họp từ Thùng rác. Âm thanh có thể hết hạn sớm hơn.",
  retentionEffect:
    "Tính theo ngày kể từ khi cuộc họp kết thúc. Số ngày được chốt lúc bắt đầu ghi, hoặc lúc lời mời bot hay file âm thanh được tiếp nhận. Đổi trong lúc đang ghi không ảnh hưởng đến lần ghi đó.",
  retentionRole: "Bạn không có quyền thay đổi cài đặt này.",
  shortenConfirm: "Rút ngắn",
  shortenTitle: "Rút ngắn “{setting}”?",
  undoOff: "Đã tắt tự động lưu. Hoàn tác để các lần ghi sau lại được lưu.",
  audioPeriod: "Thời gian lưu âm thanh",
  orgListError: "Không tải được danh sách tổ chức. Hãy thử lại rồi chọn tổ chức.",
  rangeLimit:
    "Hãy chọn khoảng thời gian không quá 366 ngày. Danh sách và xuất CSV tạm dừng cho đến khi sửa xong.",
} satisfies Translated<typeof ja.adminData>;
