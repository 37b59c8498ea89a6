export const consoleMessagesJa = {
  reason: {
    codes: {
      contract_change: "契約の変更",
      customer_request: "お客様からの依頼",
      incident_response: "障害対応",
      config_fix: "設定の修正",
      other: "その他",
    },
  },
} as const;
