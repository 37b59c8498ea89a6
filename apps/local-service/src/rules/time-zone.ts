import type { Store } from "../store/store";

/** Days begin and end where the organisation is. */
export const timeZoneOf = (store: Store, { org_id }: { org_id: string }): string =>
  store.organisations.get(org_id)?.time_zone ?? "Asia/Tokyo";
