import type { ApiClient } from "@rurove/api-client/create-client";
import { getSession } from "@rurove/api-client/resources/auth";
import { useEffect, useState } from "react";
import { reloadAccountProfile } from "../api/account-profile";
import type { AppLocale } from "../lib/locales";
import type { LeaveText } from "../navigation/navigation-check";
import { redirectOnUnauthorized } from "../start/redirect-on-unauthorized";

export interface Membership {
  standing: "checking" | "active" | "suspended" | "removed";
  /** Whether the member still belongs somewhere. */
  hasOrganization: boolean;
}

const ACTIVE: Membership = { standing: "active", hasOrganization: true };

/** The member's place in the organisation. It is no lock: whoever cannot be checked sees the page. */
export function useMembership(client: ApiClient, locale: AppLocale, leaveText: LeaveText): Membership {
  const [membership, setMembership] = useState<Membership>({ ...ACTIVE, standing: "checking" });
  useEffect(() => {
    let isCurrent = true;
    void readMembership(client, locale, leaveText).then((next) => {
      if (isCurrent && next) setMembership(next);
    });
    return () => {
      isCurrent = false;
    };
  }, [client, locale, leaveText]);
  return membership;
}

/** Null when the page is being left. */
async function readMembership(
  client: ApiClient,
  locale: AppLocale,
  leaveText: LeaveText,
): Promise<Membership | null> {
  try {
    const { membership_state: standing } = await reloadAccountProfile(client);
    if (standing !== "suspended" && standing !== "removed") return ACTIVE;
    const organizations = await getSession(client).then(
      (session) => session.organizations.length,
      () => 0,
    );
    return { standing, hasOrganization: organizations > 0 };
  } catch (error) {
    return (await redirectOnUnauthorized(client, error, locale, leaveText)) === "left" ? null : ACTIVE;
  }
}
