import type { ApiClient } from "@rurove/api-client/create-client";
import { useEffect, useState } from "react";
import { DEFAULT_TIME_ZONE, isValidTimeZone } from "../lib/time-zone";
import { loadAccountProfile } from "./account-profile";

let currentOrgTimeZone: Promise<string> = Promise.resolve(DEFAULT_TIME_ZONE);

/** The signed-in organisation's display zone, for code that runs outside components. */
export const readOrgTimeZone = () => currentOrgTimeZone;

/** The display zone that follows the signed-in client; the default while it loads and when signed out. */
export function useOrgTimeZone(api: ApiClient | null): string {
  const [zone, setZone] = useState(DEFAULT_TIME_ZONE);
  useEffect(() => {
    const loading = api ? loadOrgTimeZone(api) : Promise.resolve(DEFAULT_TIME_ZONE);
    currentOrgTimeZone = loading;
    let superseded = false;
    loading.then((answer) => {
      if (!superseded) setZone(answer);
    });
    return () => {
      superseded = true;
    };
  }, [api]);
  return zone;
}

async function loadOrgTimeZone(api: ApiClient): Promise<string> {
  try {
    const { org_timezone } = await loadAccountProfile(api);
    return isValidTimeZone(org_timezone) ? org_timezone : DEFAULT_TIME_ZONE;
  } catch {
    return DEFAULT_TIME_ZONE;
  }
}
