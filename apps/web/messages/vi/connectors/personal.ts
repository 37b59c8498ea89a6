import type { Translated } from "../../catalog";
import type * as ja from "../../ja/connectors/personal";

export const personal = {
  help: "Kết nối và thông tin đăng nhập là của riêng bạn. Bạn dùng chúng để gửi biên bản và mục đã duyệt trong các thư mục bạn xem được.",
  addAccount: "Kết nối",
  reconnect: "Kết nối lại",
  disconnect: "Ngắt kết nối",
  disconnectHelp:
    "Ngắt kết nối tài khoản này? Bạn sẽ không gửi đến đó được nữa. Issue đã tạo và lịch sử gửi vẫn còn.",
  accountLimit:
    "Dịch vụ này đã có một tài khoản kết nối. Muốn dùng tài khoản khác, hãy ngắt kết nối tài khoản hiện tại trước.",
  noCrmOrganization:
    "Tài khoản Zoho này không thuộc tổ chức Zoho CRM nào nên chưa được cấp quyền CRM. Hãy thiết lập Zoho CRM hoặc tham gia một tổ chức rồi kết nối lại.",
  backlogAddress: "URL Backlog",
  notDisconnected: "Không ngắt kết nối được “{name}”.",
  failed: "Không ngắt kết nối được. Vui lòng thử lại sau ít phút.",
  chooseDestination: "Chọn nơi nhận",
  disabled: "Không dùng được",
  userDisabled: "Hiện không dùng được kết nối dịch vụ. Bạn vẫn ngắt được các tài khoản đang kết nối.",
  consentBacklog: "Cho phép trong Backlog",
  consentJira: "Cho phép trong Jira",
  consentSlack: "Cho phép trong Slack",
  consentDrive: "Cho phép trong Google Drive",
  consentWaiting:
    "Hãy tiếp tục cho phép {provider} trên trình duyệt. Màn hình này sẽ tự cập nhật khi bạn hoàn tất.",
  consentReopen: "Mở lại trình duyệt",
  consentConnected: "Đã kết nối. Bạn dùng được từ “Gửi tới” trong biên bản đã duyệt.",
  consentAddressFirst: "Hãy nhập địa chỉ trước.",
  consentErrorTitle: "Không kết nối được",
  consentCancelled: "Việc cho phép đã bị huỷ. Hãy thử lại.",
  consentExpired: "Đã hết thời gian. Hãy bắt đầu lại.",
  consentMismatch:
    "Quyền đã cho không bao gồm địa chỉ bạn nhập. Hãy kiểm tra địa chỉ và những gì bạn đã cho phép.",
  consentGeneric: "Vui lòng thử lại sau ít phút. Nếu vẫn không được, hãy liên hệ quản trị viên.",
  consentCode: "Mã lỗi: {code}",
  providerHelp:
    "{kind, select, google_drive {Lưu biên bản đã duyệt vào thư mục Google Drive} notion {Lưu biên bản đã duyệt vào cơ sở dữ liệu hoặc trang Notion} zoho_crm {Lưu biên bản đã duyệt thành ghi chú trong Zoho CRM} dropbox {Lưu biên bản đã duyệt vào thư mục Dropbox} slack {Đăng biên bản đã duyệt lên một kênh} other {Tạo issue từ các mục đã duyệt}}",
  oneAccountRule:
    "Mỗi dịch vụ chỉ kết nối được một tài khoản. Muốn đổi tài khoản, hãy ngắt kết nối rồi kết nối lại.",
  causeExpired:
    "{kind, select, google_drive {Phiên đăng nhập đã hết hạn. Kết nối lại để lưu biên bản.} notion {Phiên đăng nhập đã hết hạn. Kết nối lại để lưu biên bản.} zoho_crm {Phiên đăng nhập đã hết hạn. Kết nối lại để lưu biên bản.} dropbox {Phiên đăng nhập đã hết hạn. Kết nối lại để lưu biên bản.} slack {Phiên đăng nhập đã hết hạn. Kết nối lại để đăng biên bản.} other {Phiên đăng nhập đã hết hạn. Kết nối lại để tạo issue.}}",
  causeNotConnected:
    "{kind, select, google_drive {Chưa xác nhận được kết nối. Kết nối lại để lưu biên bản.} notion {Chưa xác nhận được kết nối. Kết nối lại để lưu biên bản.} zoho_crm {Chưa xác nhận được kết nối. Kết nối lại để lưu biên bản.} dropbox {Chưa xác nhận được kết nối. Kết nối lại để lưu biên bản.} slack {Chưa xác nhận được kết nối. Kết nối lại để đăng biên bản.} other {Chưa xác nhận được kết nối. Kết nối lại để tạo issue.}}",
  consentUnavailable: "Hiện chưa kết nối được {provider}.",
  jiraChooseSite: "Tài khoản Jira này dùng ở nhiều site. Hãy chọn site để kết nối.",
  backlogDialog: {
    title: "Kết nối Backlog",
    reconnectTitle: "Kết nối lại Backlog",
    close: "Huỷ",
    step1: "Mở Backlog trên trình duyệt.",
    step2: "Sao chép URL trên thanh địa chỉ. Trang nào cũng được.",
    copyHere: "Sao chép chỗ này",
    step3: "Dán vào bên dưới rồi bấm “Cho phép trong Backlog”.",
    placeholder: "Ví dụ: https://example.backlog.com/dashboard",
    detected: "Kết nối tới: {space}",
    notBacklog: "Đây có vẻ không phải URL Backlog. Hãy nhập URL có “backlog.com” hoặc “backlog.jp”.",
    dismiss: "Đóng",
  },
} satisfies Translated<typeof ja.personal>;
