import type { Translated } from "../../catalog";
import type * as ja from "../../ja/service-pages/guided-demo";

export const helpDemo = {
  contextExample: "Họp định kỳ với Minato Instruments về việc sản xuất hàng loạt lưu lượng kế FX-2.",
  guide: {
    bridge: "Demo {n} đến đây là hết. Bấm “{next}” để sang demo tiếp theo.",
    follow: {
      "1": "Mọi điều đã chốt trong cuộc họp được gom về đây. Bấm “{task}” để chỉ xem công việc.",
      "2": "Bấm “{save}” ở mục bạn muốn theo dõi.",
      "3": "Mục đã vào “{myList}”. Hãy mở ra xem.",
      "4": "Bấm “{setDue}” để đặt hạn cho riêng bạn.",
      "5": "Chọn “{today}”.",
      "6": "“{memo}” là chỗ ghi chú chỉ mình bạn thấy.",
      "7": "Xong việc thì bấm “{markDone}”.",
      "8": "Mục đã xong nằm ở “{done}”.",
      "9": "Nếu bấm nhầm, hãy chọn “{undo}”.",
      "10": "Từ mỗi mục, bạn luôn mở lại được biên bản gốc.",
      "11": "Vậy là không bỏ sót điều gì đã chốt.",
    },
    folders: {
      "1": "Thư mục là nơi gom và chia sẻ các cuộc họp. Bấm “{create}”.",
      "2": "Nhập tên rồi bấm “{submit}”.",
      "3": "Đã có thư mục. Mở “{members}”.",
      "4": "Chọn người cùng xem rồi bấm “{add}”.",
      "5": "Người được thêm xem được mọi biên bản trong thư mục này.",
      "6": "Quay lại “{meetings}”.",
      "7": "Trong menu của cuộc họp cần chia sẻ, chọn “{moveTo}”.",
      "8": "Chọn thư mục đích rồi bấm “{move}”.",
      "9": "Giờ mọi thành viên đều xem được cuộc họp này.",
    },
  },
  parts: {
    minutes: "Tạo biên bản",
    follow: "Theo dõi điều đã chốt",
    folders: "Chia sẻ qua thư mục",
  },
  partDone: "Xong",
  invite: {
    meta: "Khoảng 1 phút · Dữ liệu giả định. Không lưu gì cả.",
    follow: {
      title: "Thử theo dõi điều đã chốt",
      body: "Thử lưu một mục vào “{myList}”, đặt hạn và ghi chú.",
      start: "Bắt đầu demo",
    },
    folders: {
      title: "Thử chia sẻ qua thư mục",
      body: "Thử tạo thư mục và chia sẻ cuộc họp với thành viên.",
      start: "Bắt đầu demo",
    },
  },
  bridge: {
    done: "Xong demo {n} / {total}",
    next: "Demo tiếp theo",
    meta: "Khoảng 1 phút",
    continue: "Tiếp tục",
    stop: "Dừng ở đây",
    minutes: {
      title: "Tiếp theo: theo dõi điều đã chốt",
      body: "Xem cách theo dõi các mục của biên bản trong “{myList}”.",
    },
    follow: {
      title: "Tiếp theo: chia sẻ qua thư mục",
      body: "Xem cách chia sẻ cuộc họp với thành viên.",
    },
  },
  data: {
    team: "Phòng kinh doanh",
    meetings: {
      sales: "Họp kinh doanh hằng tuần",
      trial: "Đánh giá bản thử FX-2",
    },
    items: {
      proposal: {
        title: "Gửi bản đề xuất",
        owner: "Sato",
        due: "Thứ Sáu",
      },
      trial: {
        title: "Làm thêm 2 máy thử",
      },
    },
    saved: {
      contract: {
        title: "Kiểm tra hợp đồng",
        memo: "Hỏi pháp chế về điều 3",
      },
      forms: {
        title: "Thu đủ đơn đăng ký",
      },
    },
    memo: "Xem báo giá trước",
    folder: "Phát triển FX-2",
    owner: "Yui Takahashi",
    member: "Ryo Nakamura",
  },
} satisfies Translated<typeof ja.helpDemo>;
