import type { Translated } from "../../catalog";
import type * as ja from "../../ja/common/live-audio";

export const audioGuide = {
  title: "Bạn tham gia cuộc họp thế nào?",
  intro: "RUROVE sẽ kết nối âm thanh phù hợp với lựa chọn của bạn.",
  next: "Chọn xong, bấm “{begin}”. Màn hình tiếp theo sẽ hướng dẫn cách kết nối.",
  close: "Đóng",
  hide: "Lần sau không hiện nữa",
  begin: "Kết nối âm thanh",
  help: "Xem cách kết nối",
  shareTitle: "Chia sẻ âm thanh cuộc họp",
  browser: "Họp trên trình duyệt",
  app: "Họp trên ứng dụng",
  systemCaution: "Các âm thanh khác của máy như tiếng thông báo cũng sẽ được ghi.",
  notRecording: "Chưa bắt đầu ghi.",
  back: "Quay lại",
  connect: "Kết nối",
  cancel: "Huỷ",
  permissionStep: "Cho phép dùng micro",
  connectingTitle: "Đang kết nối âm thanh",
  connectingBody: "Hãy chọn âm thanh cần chia sẻ trong cửa sổ vừa hiện.",
  micPermissionTitle: "Hãy cho phép dùng micro",
  micPermissionBody: "Micro dùng để ghi giọng của bạn.",
  micPermissionNext: "Cho phép xong là có thể bắt đầu ghi.",
  errors: {
    permission: "Chưa kết nối được âm thanh. Hãy cho phép truy cập hoặc chọn lại nguồn chia sẻ.",
    system_audio_missing:
      "Âm thanh cuộc họp chưa được chia sẻ. Hãy chọn lại nguồn chia sẻ và bật chia sẻ âm thanh.",
    source_ended: "Âm thanh đã bị ngắt. Hãy kết nối lại trước khi ghi.",
    source_mute: "Âm thanh bị gián đoạn. Hãy kết nối lại.",
    audio_suspended: "Trình duyệt đã ngắt âm thanh. Hãy kết nối lại.",
    mic_blocked:
      "Micro đang bị chặn. Hãy bấm biểu tượng thông tin trang bên trái thanh địa chỉ, đặt micro thành “Cho phép” rồi thử lại. Nếu đã cho phép, hãy kiểm tra quyền của trình duyệt trong Cài đặt Windows (Quyền riêng tư và bảo mật → Micro).",
    mic_not_found:
      "Không tìm thấy micro. Hãy cắm micro hoặc kiểm tra micro của máy đã được bật chưa, rồi thử lại.",
    mic_device_missing:
      "Không tìm thấy micro đã chọn lần trước. Hãy cắm lại, hoặc chọn micro khác trong “Cài đặt thêm”.",
    mic_busy:
      "Không dùng được micro. Có thể ứng dụng khác (như Teams) đang dùng micro, hoặc micro kết nối chưa tốt. Hãy đóng ứng dụng đó hoặc cắm lại micro rồi thử lại.",
  },
  quickStepsBrowser: "Chọn tab cuộc họp → bật âm thanh của tab → chia sẻ",
  quickStepsApp: "Chọn toàn bộ màn hình → bật âm thanh hệ thống → chia sẻ",
  quickStepMic: "Cho phép dùng micro",
  allowButton: "Cho phép",
  noAudioOption: "Nếu không thấy công tắc âm thanh, hãy chọn lại tab hoặc toàn bộ màn hình.",
  guide: {
    play: "Phát",
    pause: "Tạm dừng",
    replay: "Xem lại",
    meetingTab: "Tab cuộc họp",
    meetingWindow: "Cửa sổ cuộc họp",
    desktopHint: "Với ứng dụng desktop, bạn ghi được mà không cần chia sẻ.",
    desktopLink: "Xem ứng dụng desktop",
  },
} satisfies Translated<typeof ja.audioGuide>;

export const phone = {
  otherWays: "Cách tạo khác",
  otherWaysRow: "Từ họp trực tuyến hoặc file",
  otherWaysNote: "Điện thoại không ghi được âm thanh PC",
  botRowHint: "Dán liên kết cuộc họp, bot sẽ vào và ghi lại",
  folderValue: "Thư mục: {name}",
  advancedValue: "Tên, bối cảnh, micro",
  translationOff: "Tắt",
  translationTwoWayValue: "{a} ⇄ {b}",
  searchLanguage: "Tìm ngôn ngữ",
  translateOff: "Không dịch",
  translateOneWay: "Một chiều",
  translateOneWayHint: "Dịch {source} sang {target}",
  translateOneWayAutoHint: "Dịch mọi ngôn ngữ sang {target}",
  translateTwoWay: "Hai chiều",
  translateTwoWayHint: "Cho cuộc họp dùng cả {a} và {b}: mỗi bên được dịch sang ngôn ngữ kia",
  translateInto: "Dịch sang",
  translating: "Đang dịch",
  fontSmall: "Nhỏ",
  fontMedium: "Vừa",
  fontLarge: "Lớn",
  speakerNamesShownHint: "Hiện tên người nói ở mỗi lượt nói.",
  speakerNamesHiddenHint: "Ẩn tên người nói. Khi đổi người nói sẽ có khoảng cách dòng.",
  speakerNamesHiddenCardsHint: "Ẩn tên người nói. Màu thẻ theo người nói vẫn giữ.",
  micReceiving: "Đang nhận được âm thanh",
  micSilent: "Chưa nhận được âm thanh",
  micToUse: "Micro sử dụng",
  stopShort: "Dừng",
  onlineHint:
    "Trình duyệt trên điện thoại không lấy được âm thanh PC. Với họp trực tuyến, hãy mời bot ghi biên bản hoặc ghi trên máy tính.",
  onlineHintNoBot:
    "Trình duyệt trên điện thoại không lấy được âm thanh PC. Hãy ghi họp trực tuyến trên máy tính.",
  micPending: "Khi chạm “Bắt đầu ghi”, bạn sẽ được hỏi quyền dùng micro.",
  micResumeHint: "Chạm “Tiếp tục” để kết nối lại micro.",
  micBlocked:
    "Micro đang bị chặn. Hãy cho phép trang này dùng micro trong cài đặt trang của trình duyệt hoặc cài đặt của thiết bị, rồi thử lại.",
  menu: "Menu",
  menuTitle: "Menu khi ghi",
  aiShort: "AI",
  stopTitle: "Dừng ghi?",
  stopBody: "Transcript được lưu và bạn chuyển sang tạo biên bản.",
  stopPause: "Chỉ tạm dừng",
  stopKeep: "Không dừng",
  stopConfirm: "Dừng",
  stopToMinutes: "Dừng và tạo biên bản",
} satisfies Translated<typeof ja.phone>;

export const desktopMini = {
  restore: "Về cửa sổ chính",
  waiting: "Đang chờ thông tin từ màn hình cuộc họp…",
  desktopOnly: "Cửa sổ nhỏ này dùng khi ghi bằng ứng dụng desktop.",
  backToMeetings: "Về danh sách cuộc họp",
  noTranscript: "Chưa có transcript",
  commandFailed: "Không thực hiện được. Hãy xem trạng thái ở cửa sổ chính.",
  seeThrough: "Nền trong suốt",
  seeThroughSettings: "Độ trong suốt",
  seeThroughLevel: "Độ đậm của nền",
  extraTime: "Đã dùng hết thời gian tạo transcript tháng này. Bạn có thể ghi thêm đến {time}.",
  error: {
    capture: "Việc ghi đang gặp vấn đề. Hãy xem ở cửa sổ chính.",
    "transcript-save": "Một phần transcript chưa được lưu.",
    "audio-save": "Lưu âm thanh đang gặp vấn đề.",
  },
} satisfies Translated<typeof ja.desktopMini>;

export const desktopMic = {
  waiting: "Windows đang hỏi quyền dùng micro cho RUROVE. Hãy cho phép trong cửa sổ Windows vừa hiện.",
  blocked:
    "Micro của RUROVE đang tắt trong Cài đặt Windows. Hãy bật theo các bước sau. Khi bạn quay lại, RUROVE sẽ tự kết nối lại.",
  openSettings: "Mở Cài đặt Windows",
  steps: {
    open: "Bấm “{button}”",
    turnOn: "Bật “{name}”",
    app: "Bật “RUROVE” trong danh sách",
    back: "Quay lại RUROVE (kết nối lại tự động)",
  },
  settings: {
    title: "Cài đặt",
    path: "Quyền riêng tư và bảo mật › Micro",
    micAccess: "Truy nhập micro",
    appsAccess: "Cho phép ứng dụng truy nhập micro của bạn",
    desktopAccess: "Cho phép ứng dụng trên máy tính truy nhập micro của bạn",
    on: "Bật",
    off: "Tắt",
    alt: "Hình minh hoạ lần lượt bật các công tắc micro trong Cài đặt Windows",
  },
} satisfies Translated<typeof ja.desktopMic>;
