import { getSession, type Session } from "@rurove/api-client/resources/auth";
import { useEffect, useState } from "react";
import { getApiClient } from "../service/registry";

/** Where the member belongs, read when first wanted; a failure is tried again the next time. */
export function useOrganizations(isWanted: boolean): Session | null {
  const [session, setSession] = useState<Session | null>(null);
  useEffect(() => {
    if (!isWanted || session) return;
    getSession(getApiClient()).then(setSession, () => {});
  }, [isWanted, session]);
  return session;
}
