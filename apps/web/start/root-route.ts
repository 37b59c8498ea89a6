import type { PageLoaderArgs } from "../navigation/define-route";
import { throwRedirect } from "../navigation/signals";
import { loadAccountProfile } from "../service/account-profile";
import { refusalOf } from "../service/refusal";
import { getApiClient } from "../service/registry";

/** The bare locale has no page: everybody has a better place to be. */
export async function rootRoute({ params }: PageLoaderArgs): Promise<never> {
  const { locale } = await params;
  const profile = await loadAccountProfile(getApiClient()).catch((error: unknown) => {
    if (refusalOf(error).kind === "signedOut") throwRedirect(`/${locale}/login`);
    throw error;
  });
  if (profile.org_id === null)
    throwRedirect(`/${locale}/${profile.is_redado_admin ? "redado-admin" : "select-organization"}`);
  throwRedirect(`/${locale}/${profile.role === "admin" ? "org-admin" : "meetings"}`);
}
