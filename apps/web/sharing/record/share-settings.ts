import type { ShareSettings, ShareState } from "@rurove/api-client/resources/shares";

/** Whether the link works now. */
export const isShareActive = (record: ShareState | null): record is ShareState =>
  record !== null && record.enabled && record.effective_status === "active";

/** The order in which people were chosen means nothing. */
export const sameShareSettings = (a: ShareSettings, b: ShareSettings): boolean =>
  a.audience === b.audience &&
  a.approved_minute_id === b.approved_minute_id &&
  a.transcript === b.transcript &&
  a.audio === b.audio &&
  a.expiry_days === b.expiry_days &&
  [...a.recipient_user_ids].sort().join() === [...b.recipient_user_ids].sort().join();
