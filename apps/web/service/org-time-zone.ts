import type { AskingClient } from "@rurove/api-client/create-client";
import { useEffect, useState } from "react";
import { DEFAULT_TIME_ZONE, isValidTimeZone } from "../lib/time-zone";
import { loadAccountProfile } from "./account-profile";

/** Dates stand in the wrong zone until the profile can be read. */
const RETRY_MS = 10_000;

/**
 * The display zone of whoever is signed in; the default until it is known. It outlives a lost session: a page that
 * records stays, with all its dates.
 */
export function useOrgTimeZone(api: AskingClient | null): string {
  const [zone, setZone] = useState(DEFAULT_TIME_ZONE);
  useEffect(() => {
    if (!api) return;
    let isCurrent = true;
    let retry: ReturnType<typeof setTimeout> | undefined;
    const load = () => {
      loadOrgTimeZone(api).then(
        (answer) => isCurrent && setZone(answer),
        () => {
          if (!isCurrent) return;
          setZone(DEFAULT_TIME_ZONE);
          retry = setTimeout(load, RETRY_MS);
        },
      );
    };
    load();
    return () => {
      isCurrent = false;
      clearTimeout(retry);
    };
  }, [api]);
  return zone;
}

async function loadOrgTimeZone(api: AskingClient): Promise<string> {
  const { org_timezone } = await loadAccountProfile(api);
  return isValidTimeZone(org_timezone) ? org_timezone : DEFAULT_TIME_ZONE;
}
