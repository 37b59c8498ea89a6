import type { AskingClient } from "@rurove/api-client/create-client";
import { type AccountProfile, getSession } from "@rurove/api-client/resources/auth";
import { useEffect, useRef, useState } from "react";
import type { AppLocale } from "../../lib/locales";
import { useReturn } from "../../lib/use-return";
import { loadAccountProfile, reloadAccountProfile } from "../../service/account-profile";

export interface Membership {
  standing: "checking" | "active" | "suspended" | "removed";
  /** Whether the member still belongs somewhere. */
  hasOrganization: boolean;
}

const ACTIVE: Membership = { standing: "active", hasOrganization: true };

/** The member's place in the organisation. It is no lock: whoever cannot be checked sees the page. */
export function useMembership(client: AskingClient, locale: AppLocale): Membership {
  const [membership, setMembership] = useState<Membership>({ ...ACTIVE, standing: "checking" });
  const [returns, setReturns] = useState(0);
  const isFirstCheck = useRef(true);
  useReturn(() => {
    // An administrator may have let the member in again. Who has lost their place learns of it with a request.
    if (membership.standing === "suspended" || membership.standing === "removed")
      setReturns((count) => count + 1);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another language is an occasion to look again, too
  useEffect(() => {
    let isCurrent = true;
    // The frame has just read the profile; later checks want to know what has changed since.
    const profile = isFirstCheck.current ? loadAccountProfile(client) : reloadAccountProfile(client);
    isFirstCheck.current = false;
    void readMembership(profile, client).then((next) => {
      if (isCurrent) setMembership(next);
    });
    return () => {
      isCurrent = false;
    };
  }, [client, locale, returns]);
  return membership;
}

async function readMembership(profile: Promise<AccountProfile>, client: AskingClient): Promise<Membership> {
  try {
    const { membership_state: standing } = await profile;
    if (standing !== "suspended" && standing !== "removed") return ACTIVE;
    const organizations = await getSession(client).then(
      (session) => session.organizations.length,
      () => 0,
    );
    return { standing, hasOrganization: organizations > 0 };
  } catch {
    return ACTIVE;
  }
}
