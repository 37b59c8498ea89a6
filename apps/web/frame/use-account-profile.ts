import { apiBaseUrl } from "@rurove/api-client/create-client";
import type { AccountProfile } from "@rurove/api-client/resources/auth";
import { useEffect, useState } from "react";
import { loadAccountProfile } from "../service/account-profile";
import { getApiClient } from "../service/registry";

/** Null until the profile is there, and when it cannot be read. */
export function useAccountProfile(): AccountProfile | null {
  const [profile, setProfile] = useState<AccountProfile | null>(null);
  useEffect(() => {
    let isMounted = true;
    loadAccountProfile(getApiClient({ baseUrl: apiBaseUrl() })).then(
      (loaded) => isMounted && setProfile(loaded),
      () => {},
    );
    return () => {
      isMounted = false;
    };
  }, []);
  return profile;
}
