import type { Translated } from "../catalog";
import type { desktopOverlayJa } from "../ja/desktop-overlay";

const micBlocked =
  "Micro đang bị chặn. Hãy cho phép RUROVE trong Cài đặt Windows (Quyền riêng tư và bảo mật → Micro), hoặc trên Mac là Cài đặt hệ thống (Quyền riêng tư và bảo mật → Micro), rồi thử lại.";

export const desktopOverlayVi = {
  common: {
    live: {
      noSystemAudio:
        "Máy này chưa hỗ trợ ghi âm thanh PC. RUROVE sẽ tự chuyển sang “Họp trực tiếp”, ghi bằng micro.",
      lifecycle: {
        errors: {
          audio_suspended: "Xử lý âm thanh đã dừng. Hãy giữ RUROVE mở và tiếp tục.",
          system_audio_missing:
            "Chưa ghi được âm thanh PC. Hãy thử lại, hoặc chọn “Họp trực tiếp” để chỉ ghi bằng micro.",
          source_ended: "Âm thanh PC hoặc micro đã bị ngắt. Hãy kiểm tra rồi bấm “Tiếp tục”.",
          display_ended: "Âm thanh PC đã bị ngắt. Bấm “Tiếp tục” để kết nối lại.",
          mic_blocked: micBlocked,
        },
      },
      audioGuide: {
        next: "Chọn xong, bấm “{begin}”.",
        errors: {
          audio_suspended: "Âm thanh đã bị ngắt. Hãy kết nối lại.",
          mic_blocked: micBlocked,
          system_audio_missing:
            "Chưa lấy được âm thanh PC. Hãy kết nối lại. Trên Mac, trước đó hãy cho phép RUROVE trong Cài đặt hệ thống (Quyền riêng tư và bảo mật → Bản ghi âm thanh hệ thống & màn hình → Chỉ bản ghi âm thanh hệ thống).",
          permission: "Chưa kết nối được âm thanh. Hãy cho phép dùng micro rồi thử lại.",
        },
      },
      phone: {
        micBlocked: micBlocked,
      },
    },
    fileImport: {
      keepOpen: "Giữ RUROVE mở cho đến khi xong. Trong lúc chờ, bạn có thể làm việc ở màn hình khác.",
    },
  },
  desktop: {
    downloadNotice: {
      saved: "Đã lưu file",
      open: "Mở",
      reveal: "Mở thư mục chứa file",
      close: "Đóng",
      failed: "Không lưu được file",
      failedInterrupted: "Hãy kiểm tra dung lượng trống và quyền ghi của nơi lưu, rồi thử lại.",
      failedRefused: "Hãy thử lại.",
      missing: "Không tìm thấy file",
      missingMore: "File có thể đã bị chuyển đi hoặc xoá. Nếu cần, hãy lưu lại lần nữa.",
    },
    updateReminder: {
      title: "Bản mới đã sẵn sàng",
      body: "Khởi động lại RUROVE để chuyển sang bản mới.",
      restart: "Khởi động lại để cập nhật",
      later: "Để sau",
      short: "Cập nhật",
      askTitle: "Khởi động lại RUROVE?",
      askBody: "RUROVE sẽ đóng rồi tự mở lại ở bản mới.",
      confirm: "Khởi động lại",
      cancel: "Huỷ",
      close: "Đóng",
      downloadTitle: "Đã có bản mới",
      downloadBody: "Trước tiên hãy kết thúc bản ghi và đóng RUROVE, rồi cài bản mới từ trang tải về.",
      download: "Mở trang tải về",
    },
  },
} satisfies Translated<typeof desktopOverlayJa>;
