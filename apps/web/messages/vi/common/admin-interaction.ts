import type { Translated } from "../../catalog";
import type * as ja from "../../ja/common/admin-interaction";

export const adminInteraction = {
  saving: "Đang xử lý…",
  saved: "Đã lưu",
  saveError: "Chưa xác nhận được kết quả lưu. Thay đổi có thể đã được áp dụng. Bạn có thể thử lại.",
  retry: "Thử lại",
  conflict:
    "Một quản trị viên khác vừa thay đổi. Cài đặt mới nhất đã được tải. Hãy xem lại trước khi thay đổi tiếp.",
  conflictReadError:
    "Một quản trị viên khác vừa thay đổi. Không tải được cài đặt mới nhất. Hãy tải lại để tiếp tục.",
  reload: "Tải lại",
  numberRange: "Nhập số nguyên từ {min} đến {max}.",
  decrease: "Giảm 1",
  increase: "Tăng 1",
  cancel: "Huỷ",
  reason: "Lý do",
  undo: "Hoàn tác",
  undoing: "Đang hoàn tác…",
  changeFailed: "Chưa lưu được thay đổi của “{name}”.",
  undoError: "Không hoàn tác được. Hãy thử lại.",
  close: "Đóng",
  discardTitle: "Bỏ nội dung đã nhập?",
  discardBody: "Nội dung bạn đã nhập sẽ không được lưu.",
  discardConfirm: "Bỏ",
  discardKeep: "Giữ lại",
  typedEarlier:
    "Đây là nội dung chưa lưu mà bạn đã nhập trước đó. Không thể đưa lại vào ô nhập, hãy sao chép phần bạn cần.",
  changedElsewhere: {
    title: "Nội dung này vừa được thay đổi ở một cửa sổ khác. Hãy chọn nội dung muốn giữ.",
    mine: "Lưu nội dung tôi vừa nhập",
    theirs: "Dùng nội dung đã lưu",
    deleted: "Nội dung này vừa bị xoá ở một cửa sổ khác. Nếu lưu nội dung vừa nhập, nó sẽ được thêm lại.",
    stayDeleted: "Giữ nguyên đã xoá",
  },
} satisfies Translated<typeof ja.adminInteraction>;
