import type { Store } from "../../store/store";
import type { CompanyData } from "./company-data";
import { ENGLISH_COMPANY } from "./english-company";
import { JAPANESE_COMPANY } from "./japanese-company";

/** Everybody in an organisation finds the same things, in the organisation's language. */
export function companyDataFor(store: Store, { member_id }: { member_id: string }): CompanyData {
  const organisation = store.organisations.get(store.members.get(member_id)?.org_id ?? "");
  return organisation?.locale === "ja" ? JAPANESE_COMPANY : ENGLISH_COMPANY;
}
