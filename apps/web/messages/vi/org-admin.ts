import type { Translated } from "../catalog";
import type * as ja from "../ja/org-admin";

export const orgAdminMessagesVi = {
  gate: {
    suspendedTitle: "Quyền truy cập tổ chức này của bạn đang bị tạm ngừng",
    suspendedBody: "Cuộc họp và biên bản vẫn còn nguyên. Hãy liên hệ quản trị viên tổ chức để được mở lại.",
    removedTitle: "Bạn không còn là thành viên của tổ chức này",
    removedBody:
      "Bạn vẫn dùng được các tổ chức khác. Muốn trở lại tổ chức này, hãy nhờ quản trị viên gửi lời mời.",
    removedBodyAlone: "Muốn tham gia lại, hãy nhờ quản trị viên tổ chức gửi lời mời.",
    switch: "Chuyển sang tổ chức khác",
    logout: "Đăng xuất",
  },
  welcome: {
    title: "Chào mừng bạn đến với RUROVE",
    lead: "“{org}” đã sẵn sàng sử dụng.",
    addMembers: "Trước tiên, hãy thêm những người cùng dùng.",
    guide: "Xem hướng dẫn bắt đầu sử dụng",
    browserHint: "Mở trong trình duyệt",
    later: "Để sau",
  },
  memberSeat: {
    creditOut:
      "Đã dùng hết credit AI của tháng này. Bạn vẫn ghi và chuyển thành văn bản được. Từ <b>{date}</b>, bạn có thể tạo biên bản tiếp.",
    creditLow:
      "Còn <b>{left}</b> credit AI. {times, plural, =0 {Ít hơn mức thường dùng để tạo biên bản một cuộc họp 30 phút.} other {Đủ tạo biên bản cho khoảng # cuộc họp 30 phút.}}",
    creditLowPlain: "Còn <b>{left}</b> credit AI.",
    nudgeMinutes: "Bạn đã dùng {percent}% thời gian tạo transcript của tháng này.",
    hideMonth: "Không hiện lại trong tháng này",
    closeNotice: "Đóng thông báo",
    missing: {
      start:
        "Bạn chưa có suất sử dụng nên chưa ghi, nhập hay mời bot được. Hãy nhờ quản trị viên tổ chức cấp suất.",
      startNoBot:
        "Bạn chưa có suất sử dụng nên chưa ghi hay nhập được. Hãy nhờ quản trị viên tổ chức cấp suất.",
      import: "Bạn chưa có suất sử dụng nên chưa nhập được. Hãy nhờ quản trị viên tổ chức cấp suất.",
      fromNotes:
        "Bạn chưa có suất sử dụng nên chưa tạo mẫu từ biên bản được. Hãy nhờ quản trị viên tổ chức cấp suất.",
      regenerate:
        "Bạn chưa có suất sử dụng nên chưa tạo biên bản bằng AI được. Hãy nhờ quản trị viên tổ chức cấp suất.",
    },
    quota: {
      line: "Còn {minutes} phút · {credits} credit AI",
      resets: "Hạn mức mới bắt đầu từ {date}.",
      minutesLabel: "Thời gian tạo transcript",
      minutesUnit: "phút còn lại",
      creditsLabel: "Credit AI",
      botLabel: "Thời gian dùng bot ghi biên bản",
      features: "Tính năng bổ sung",
      featureOn: "Dùng được",
      minutesUsedFor: "Dùng khi chuyển bản ghi, file âm thanh và cuộc họp có bot thành văn bản.",
      meterMinutes: "Còn <b>{left}</b> / {quota} phút",
      meterCredits: "Còn <b>{left}</b> / {quota}",
      meterLeft: "Còn <b>{percent}%</b>",
      noCredits: "Đã dùng hết credit AI của tháng này. Từ {date}, bạn có thể tạo biên bản.",
      regenerateNoCredits: "Đã dùng hết credit AI của tháng này. Từ {date}, bạn có thể tạo lại biên bản.",
      createEstimate: "Cần khoảng {credits} credit AI. Bạn còn {left}.",
      createEstimateDetailed: "Dự kiến cần từ {credits} credit AI trở lên. Bạn còn {left}.",
    },
  },
  myQuota: {
    minutes: "Thời gian tạo transcript",
    credits: "Credit AI",
    bot: "Bot ghi biên bản",
    plan: "Gói",
    noSeat:
      "Bạn chưa có suất sử dụng nên chưa ghi cuộc họp và chưa dùng AI được. Bạn vẫn xem và sửa được biên bản. Quản trị viên tổ chức cấp suất ở mục “Thành viên” trong “Quản trị tổ chức”.",
    noOrg: "Bạn không có tổ chức đang hoạt động nên không có mức sử dụng để hiển thị.",
    retry: "Thử lại",
    loadError: "Không tải được mức sử dụng. (mã lỗi: {code})",
    minutesValue: "Đã dùng {used} / {quota} phút",
    creditsValue: "Đã dùng {used} / {quota}",
    creditsOf: "/ {quota} còn lại",
    creditsOut: "Đã hết",
    creditsLow: "Sắp hết",
    creditsOutLine: "Từ {date}, bạn có thể dùng lại.",
    meetingsLeft:
      "{count, plural, =0 {Ít hơn mức thường dùng để tạo biên bản một cuộc họp 30 phút.} other {Đủ tạo biên bản cho khoảng # cuộc họp 30 phút.}}",
    creditsUsedFor: "Dùng cho các tính năng AI như tạo biên bản.",
    botUsedFor: "Thời gian bot ghi biên bản tham gia cuộc họp.",
  },
  folderOwner: {
    change: "Đổi chủ sở hữu",
    title: "Đổi chủ sở hữu của “{name}”",
    newOwner: "Chủ sở hữu mới",
    choose: "Chọn thành viên",
    inFolder: "Thành viên của thư mục này",
    inOrg: "Thành viên khác trong tổ chức",
    effect:
      "Chủ sở hữu mới sẽ quản lý thành viên và cài đặt của thư mục này. Nếu chưa ở trong thư mục, người đó sẽ được thêm vào. Chủ sở hữu hiện tại vẫn là thành viên.",
    confirm: "Đổi",
    working: "Đang xử lý…",
    error: "Không đổi được chủ sở hữu. Hãy thử lại. (mã lỗi: {code})",
    refusals: {
      not_active: "{name} đã rời tổ chức hoặc đang bị tạm ngưng. Hãy chọn người khác.",
    },
    owner: "Chủ sở hữu",
    formerMember: "Thành viên cũ",
    left: "Đã rời",
  },
  members: {
    resend: "Gửi lại lời mời",
    features: {
      translation: "Dịch trực tiếp",
      minutes_translation: "Dịch biên bản",
      import_audio: "Nhập file âm thanh",
      meeting_bot: "Bot ghi biên bản",
      template_from_notes: "Tạo mẫu từ biên bản",
      connectors: "Kết nối dịch vụ",
    },
  },
} satisfies Translated<typeof ja.orgAdminMessagesJa>;
