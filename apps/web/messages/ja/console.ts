export const consoleMessagesJa = {
  reason: {
    codes: {
      contract_change: "⟦reason.codes.contract_change⟧",
      customer_request: "⟦reason.codes.customer_request⟧",
      incident_response: "⟦reason.codes.incident_response⟧",
      config_fix: "⟦reason.codes.config_fix⟧",
      other: "⟦reason.codes.other⟧",
    },
  },
};
