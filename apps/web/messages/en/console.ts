import type { Translated } from "../catalog";
import type * as ja from "../ja/console";

export const consoleMessagesEn = {
  reason: {
    codes: {
      contract_change: "Contract change",
      customer_request: "Customer request",
      incident_response: "Incident response",
      config_fix: "Settings fix",
      other: "Other",
    },
  },
} as const satisfies Translated<typeof ja.consoleMessagesJa>;
