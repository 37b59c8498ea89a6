import { throwRedirect } from "../navigation/signals";
import { loadAccountProfile } from "../service/account-profile";
import { getApiClient } from "../service/registry";

/** Sends operators without an organisation to their console; whoever cannot be recognised sees the page. */
export async function admitToAppFrame(locale: string): Promise<void> {
  const profile = await loadAccountProfile(getApiClient()).catch(() => null);
  if (profile?.is_redado_admin && profile.org_id === null) throwRedirect(`/${locale}/redado-admin`);
}
