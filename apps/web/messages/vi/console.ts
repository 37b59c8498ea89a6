import type { Translated } from "../catalog";
import type * as ja from "../ja/console";

export const consoleMessagesVi = {
  reason: {
    codes: {
      contract_change: "Thay đổi hợp đồng",
      customer_request: "Yêu cầu của khách hàng",
      incident_response: "Xử lý sự cố",
      config_fix: "Sửa cài đặt",
      other: "Khác",
    },
  },
} satisfies Translated<typeof ja.consoleMessagesJa>;
