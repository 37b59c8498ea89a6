import type { Translated } from "../../catalog";
import type * as ja from "../../ja/common/live-lifecycle";

export const lifecycle = {
  leaveTitle: "Dừng ghi và rời màn hình?",
  leaveBody:
    "Nếu rời màn hình này, việc ghi sẽ kết thúc. RUROVE ngừng gửi âm thanh và lưu transcript rồi mới chuyển đi.",
  leaveMinutes: "Biên bản chưa được tạo. Bạn có thể mở cuộc họp này từ danh sách để tạo sau.",
  leaveBy: {
    close: "Bạn sắp đóng ứng dụng.",
    reload: "Bạn sắp tải lại trang.",
    update: "Bạn sắp cài bản cập nhật.",
    signOut: "Bạn sắp đăng xuất.",
    organization: "Bạn sắp chuyển sang tổ chức khác.",
  },
  languageTitle: "Dừng ghi và đổi ngôn ngữ?",
  languageBody:
    "Đổi ngôn ngữ hiển thị sang <name>{language}</name> sẽ kết thúc việc ghi. RUROVE ngừng gửi âm thanh và lưu transcript rồi mới đổi ngôn ngữ.",
  stopForLanguage: "Dừng và đổi",
  stay: "Không dừng",
  stopLeave: "Dừng và rời đi",
  finishSaved: "Kết thúc với phần đã lưu",
  incomplete: "Do bị gián đoạn, có thể một số lời nói chưa được nhận dạng. Phần đã lưu vẫn còn nguyên.",
  incompleteSince: "Do bị gián đoạn, những gì đã nói sau {time} có thể bị thiếu. Phần đã lưu vẫn còn nguyên.",
  saving: "Đang lưu {count} câu…",
  saveError: "Còn {count} câu chưa được lưu. Hãy giữ màn hình này mở. RUROVE đang tự thử lại.",
  saved: "Đã lưu lúc {time}",
  savedCount: "Số câu đã lưu: {count}",
  statusUnavailable: "Chưa xem được trạng thái mới nhất. Sẽ kiểm tra lại khi có kết nối.",
  recoveryTitle: "Lần ghi bị gián đoạn",
  otherTab: "Lần ghi này đang được điều khiển ở màn hình khác. Hãy quay lại màn hình đã bắt đầu ghi.",
  leaseWait: "Nếu đã đóng màn hình đó, tối đa 30 giây nữa bạn sẽ thao tác được ở đây.",
  recoveryBody:
    "Màn hình này không gửi âm thanh. Nếu màn hình ghi trước đó còn mở, hãy đóng lại. Bạn có thể ghi tiếp hoặc kết thúc từ phần đã lưu.",
  lastSeen: "Kết nối lần cuối: {time}",
  neverConfirmed: "Chưa kết nối được với màn hình ghi.",
  resumeRecording: "Ghi tiếp",
  retryGeneration: "Xử lý lại biên bản",
  generationFailed: "Việc ghi đã kết thúc. Xử lý biên bản không thành công. Bạn có thể thử lại.",
  alreadyRunning: "Một màn hình ghi khác hoặc việc xử lý biên bản đang chạy. Đang kiểm tra lại trạng thái.",
  completionUnconfirmed:
    "Chưa xác nhận được kết quả kết thúc. Sau khi kiểm tra lại phần đã lưu, bạn có thể thử lại.",
  creatorOnly: "Chỉ người bắt đầu ghi mới có thể ghi tiếp hoặc kết thúc.",
  back: "Về danh sách cuộc họp",
  cancel: "Huỷ",
  finishBody:
    "Hãy chắc chắn đã đóng màn hình ghi trước đó. Biên bản được tạo từ phần đã lưu; lời nói trong lúc gián đoạn và phần chưa lưu có thể không có trong đó.",
  resumeNotice: "Phần ghi mới sẽ nối vào cùng cuộc họp. Hãy kiểm tra nguồn âm thanh rồi bắt đầu.",
  state: {
    connecting: "Đang kết nối",
    recording: "Đang ghi",
    pausing: "Đang chuyển sang tạm dừng",
    paused: "Đang tạm dừng",
    reconnecting: "Đang kết nối lại",
    interrupted: "Bị gián đoạn",
    stopped: "Đã dừng",
  },
  capture: {
    connecting: "Đang kết nối âm thanh.",
    recording: "Đang ghi và gửi âm thanh.",
    pausing: "Đang nhận dạng những lời cuối.",
    paused: "Không gửi âm thanh.",
    reconnecting: "Đang kết nối lại mạng. Hãy giữ màn hình này mở.",
    interrupted: "Việc ghi đang bị gián đoạn.",
    stopped: "Đã dừng ghi và dừng gửi âm thanh.",
  },
  heldAudio: {
    holdingMic:
      "Đang kết nối lại mạng. Lời nói qua micro được giữ tối đa {minutes} phút kể từ lúc mất kết nối và sẽ được chuyển thành văn bản khi có mạng. Hãy giữ màn hình này mở.",
    holding:
      "Đang kết nối lại mạng. Âm thanh thu được trong lúc này được giữ tối đa {minutes} phút kể từ lúc mất kết nối và sẽ được chuyển thành văn bản khi có mạng. Hãy giữ màn hình này mở.",
    catchingUp:
      "Đã kết nối lại. Đang chuyển phần âm thanh lúc mất kết nối thành văn bản. Phần nào xong sẽ hiện đúng vị trí đã nói.",
    finishingMinutes:
      "Đang chuyển phần âm thanh lúc mất kết nối thành văn bản, còn khoảng {minutes} phút. Phần nào xong sẽ lần lượt hiện trong transcript.",
    finishingSeconds:
      "Đang chuyển phần âm thanh lúc mất kết nối thành văn bản, còn khoảng {seconds} giây. Phần nào xong sẽ lần lượt hiện trong transcript.",
  },
  outage: {
    state: "Đang ghi khi mất mạng",
    here: "máy tính này",
    hereOnPhone: "thiết bị này",
    recording:
      "Không có kết nối mạng từ {time}. Mọi lời nói đều được lưu trên {here} và sẽ chuyển thành văn bản khi có kết nối trở lại.",
    ending:
      "Không có kết nối mạng từ {time}. Nếu đến {end} vẫn chưa có kết nối, những gì đã nói trong lúc đó sẽ không chuyển thành văn bản được. Âm thanh được lưu trên {here}.",
    tooLate:
      "Không có kết nối mạng từ {time}, nên những gì đã nói từ lúc đó không chuyển thành văn bản được nữa. Âm thanh được lưu trên {here} và sẽ gửi đi khi có kết nối trở lại.",
    unkept:
      "Không có kết nối mạng và {here} đã hết dung lượng trống: chỉ giữ được {minutes} phút lời nói. Hãy giải phóng dung lượng.",
    full: "Từ {time} không ghi được vì {here} đã hết dung lượng trống. Âm thanh trước đó vẫn còn. Hãy giải phóng dung lượng rồi bấm “Tiếp tục”.",
    catchingUp:
      "Đã kết nối lại. Đang chuyển phần âm thanh lúc mất kết nối thành văn bản, còn {minutes} phút âm thanh. Việc ghi vẫn tiếp tục.",
    stopped:
      "Đã dừng ghi. Không có kết nối mạng từ {time}: những gì đã nói từ lúc đó được lưu trên {here} và sẽ chuyển thành văn bản khi có kết nối trở lại.",
    coming: "Đang chuyển thành văn bản",
  },
  recoveryState: {
    unknown: "Chưa rõ trạng thái ghi",
    starting: "Đang chuẩn bị ghi",
    recording: "Đang ghi",
    paused: "Đang tạm dừng",
    interrupted: "Việc ghi đang bị gián đoạn",
    stopped: "Đã dừng ghi",
    saving: "Đã dừng ghi, đang lưu",
  },
  pipeline: {
    recording: "Đang ghi",
    generating: "Đang xử lý biên bản…",
    ready: "Biên bản đã xong",
    failed: "Có thể xử lý lại",
  },
  errors: {
    system_audio_missing:
      "Chưa chọn âm thanh để chia sẻ. Hãy bật âm thanh ở màn hình chia sẻ, hoặc chọn “Họp trực tiếp” nếu chỉ ghi bằng micro.",
    source_ended: "Việc chia sẻ âm thanh hoặc micro đã kết thúc. Hãy kiểm tra nguồn âm thanh rồi tiếp tục.",
    source_mute: "Nguồn âm thanh bị ngắt hơn 10 giây. Hãy kiểm tra rồi tiếp tục.",
    display_ended: "Chia sẻ màn hình đã dừng. Bấm “Tiếp tục” để chọn lại nội dung chia sẻ.",
    mic_ended: "Micro đã bị ngắt. Hãy kiểm tra kết nối rồi bấm “Tiếp tục”.",
    audio_suspended: "Trình duyệt đã dừng xử lý âm thanh. Hãy giữ màn hình này mở và tiếp tục.",
    transcript_save_failed: "Chưa lưu được transcript. Các câu chưa lưu được giữ lại và sẽ thử lại.",
    transcript_buffer_full:
      "Có quá nhiều câu chưa lưu được nên việc ghi đã dừng. Hãy giữ màn hình này mở. Khi có kết nối, RUROVE sẽ tự lưu lại.",
    recording_lease_expired:
      "Kết nối bị ngắt, chẳng hạn do máy ở chế độ ngủ. Âm thanh trong lúc đó không được ghi. Bấm “Tiếp tục” để ghi tiếp.",
    recording_lease_reconnecting:
      "Kết nối bị ngắt, chẳng hạn do máy ở chế độ ngủ. Đang kết nối lại; âm thanh trong lúc này không được ghi.",
    recording_server_unreachable:
      "Chưa kết nối được máy chủ. Nếu tình trạng này kéo dài, âm thanh sẽ ngừng gửi.",
    service_unreachable: "Không kết nối được tới máy chủ. Hãy kiểm tra mạng rồi thử lại.",
    recognition_reconnecting: "Mất kết nối với dịch vụ nhận dạng giọng nói. Đang kết nối lại.",
    recognition_interrupted:
      "Nhận dạng giọng nói bị gián đoạn. Hãy kiểm tra kết nối rồi tiếp tục, hoặc kết thúc với phần đã lưu.",
    forbidden:
      "Không ghi tiếp được vì bạn không còn quyền dùng tổ chức này. Hãy hỏi quản trị viên tổ chức. Những gì đã ghi vẫn được giữ.",
    recording_interrupted: "Đã dừng ghi. Hãy xem phần đã lưu rồi ghi tiếp hoặc kết thúc.",
    capture_stopped: "Đã huỷ bắt đầu ghi.",
    recording_other_active: "Một màn hình khác đang ghi. Hãy mở cuộc họp đó từ danh sách cuộc họp.",
    recording_control_conflict:
      "Cuộc họp này đã được điều khiển ở màn hình khác hoặc đã kết thúc. Hãy xem trạng thái trong danh sách cuộc họp.",
    mic_blocked:
      "Micro đang bị chặn. Hãy bấm biểu tượng thông tin trang bên trái thanh địa chỉ, đặt micro thành “Cho phép” rồi thử lại. Nếu đã cho phép, hãy kiểm tra quyền của trình duyệt trong Cài đặt Windows (Quyền riêng tư và bảo mật → Micro).",
    mic_not_found:
      "Không tìm thấy micro. Hãy cắm micro hoặc kiểm tra micro của máy đã được bật chưa, rồi thử lại.",
    mic_device_missing:
      "Không tìm thấy micro đã chọn lần trước. Hãy cắm lại, hoặc chọn micro khác trong “Cài đặt thêm”.",
    mic_busy:
      "Không dùng được micro. Có thể ứng dụng khác (như Teams) đang dùng micro, hoặc micro kết nối chưa tốt. Hãy đóng ứng dụng đó hoặc cắm lại micro rồi thử lại.",
  },
  legacyResumeBody:
    "Hãy chắc chắn đã đóng màn hình ghi trước đó. Kết nối mới sẽ ghi nối vào cùng cuộc họp. Âm thanh trong đoạn bị gián đoạn không khôi phục được.",
  stayHere: "Ở lại màn hình này",
  transcriptSavingTitle: "Đang lưu transcript",
  transcriptSavingBody: "Đang lưu những câu cuối của cuộc họp. Hãy đợi đến khi lưu xong.",
  transcriptLaterBody:
    "Việc lưu đang mất nhiều thời gian. Bạn có thể rời đi ngay: phần còn thiếu đã được lưu trên {here} và sẽ được thêm vào transcript sau.",
  transcriptKeptBody:
    "Bạn có thể rời đi ngay: phần còn thiếu đã được lưu trên {here} và sẽ được thêm vào transcript sau.",
  audioKeptBody: "Bạn có thể rời đi ngay: phần âm thanh chưa gửi đã được lưu trên {here} và sẽ được gửi sau.",
  audioSendingTitle: "Đang gửi âm thanh",
  audioSendingBody: "Đang gửi âm thanh lên máy chủ. Gửi xong, âm thanh vẫn được lưu dù bạn rời màn hình này.",
  audioSendingProgress: "Đã gửi {percent}%",
  audioDiscardWarning:
    "Nếu rời đi ngay, toàn bộ âm thanh của cuộc họp này sẽ không được lưu. Transcript và biên bản vẫn còn.",
  leaveWithoutAudio: "Rời đi, không lưu âm thanh",
  transcriptFailedTitle: "Không lưu được transcript",
  transcriptFailedBody:
    "Nếu rời đi, {count} câu chưa lưu sẽ mất. Phần đã lưu vẫn còn, và bạn có thể mở cuộc họp này từ danh sách để tạo biên bản.",
  transcriptFailedBodyNone: "Phần đã lưu vẫn còn. Bạn có thể mở cuộc họp này từ danh sách để tạo biên bản.",
  leaveWithoutTranscript: "Rời đi, không lưu",
  audioSentTitle: "Đã gửi xong âm thanh",
  audioSentBody: "Máy chủ đang hoàn thiện file âm thanh. File vẫn được lưu dù bạn rời màn hình này.",
  leaveNow: "Rời đi",
  audioFailedTitle: "Chưa lưu xong âm thanh",
  savedTitle: "Đã lưu tất cả",
  savedBody: "Transcript và âm thanh vẫn còn dù bạn rời màn hình này.",
} satisfies Translated<typeof ja.lifecycle>;

export const completion = {
  title: "Đang tạo biên bản",
  duration: "Thời gian dự kiến",
  estimate: "{label} {time}",
  seconds: "khoảng {value} giây",
  minutes: "khoảng {value} phút",
  progress: "Tiến độ",
  done: "Xong",
  processing: "Đang xử lý",
  notifyAsk: "Báo cho tôi khi xong",
  notifyOn: "Sẽ báo cho bạn khi xong.",
  readyTab: "✅ Biên bản đã xong",
  readyTitle: "Biên bản đã xong",
  longer: "Đang mất nhiều thời gian hơn dự kiến. Bạn có thể rời màn hình này, việc tạo vẫn tiếp tục.",
  stepRead: "Đang đọc transcript",
  stepAnalyze: "Đang sắp xếp ý chính và các mục",
  stepFinish: "Đang viết biên bản",
  readyItems: "Đã tổng hợp {n} mục cần theo dõi",
  slow: "Đang mất nhiều thời gian hơn bình thường, nhưng việc tạo vẫn tiếp tục.",
  overtaken:
    "Biên bản đã được tạo trước từ màn hình khác, theo cài đặt ở đó. Bối cảnh bạn vừa nhập vẫn được giữ để dùng khi tạo lại.",
  footnote:
    "Transcript đã được lưu. Bạn có thể rời màn hình, việc tạo vẫn tiếp tục; khi xong, mở biên bản từ danh sách cuộc họp.",
  failedTitle: "Không tạo được biên bản",
  retryCreate: "Tạo lần nữa",
  panelTranscript: "Transcript",
  panelMinutes: "Biên bản",
} satisfies Translated<typeof ja.completion>;
