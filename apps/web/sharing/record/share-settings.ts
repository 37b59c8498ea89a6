import type { ShareSettings, ShareState } from "@rurove/api-client/resources/shares";

/** Whether the link works now. */
export const isShareActive = (record: ShareState | null): record is ShareState =>
  record?.enabled === true && record.effective_status === "active";

const sorted = (ids: readonly string[]) => [...ids].sort().join();

/** In what two settings differ. The order in which people were chosen means nothing. */
export const shareDifferences = (a: ShareSettings, b: ShareSettings) => ({
  audience: a.audience !== b.audience,
  people: sorted(a.recipient_user_ids) !== sorted(b.recipient_user_ids),
  contents:
    a.approved_minute_id !== b.approved_minute_id || a.transcript !== b.transcript || a.audio !== b.audio,
  expiry: a.expiry_days !== b.expiry_days,
});

export const sameShareSettings = (a: ShareSettings, b: ShareSettings): boolean =>
  !Object.values(shareDifferences(a, b)).includes(true);
