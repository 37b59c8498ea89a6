import type { AskingClient } from "@rurove/api-client/create-client";
import { type AccountProfile, getSession } from "@rurove/api-client/resources/auth";
import { getMyQuota } from "@rurove/api-client/resources/member";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import type { AppLocale } from "../../lib/locales";
import { useReturn } from "../../lib/use-return";
import { reasonToStay } from "../../navigation/leaving/at-stake";
import { loadAccountProfile, reloadAccountProfile } from "../../service/account-profile";
import { changed } from "../../service/changed";
import { onAnswer } from "../../service/heard-answers";

export interface Membership {
  standing: "checking" | "active" | "suspended" | "removed";
  /** Whether the member still belongs somewhere. */
  hasOrganization: boolean;
}

/** Most refusals only concern what was asked for. */
const RECHECK_MS = 30_000;

const ACTIVE: Membership = { standing: "active", hasOrganization: true };

/** The member's place in the organisation. It is no lock: whoever cannot be checked sees the page. */
export function useMembership(client: AskingClient, locale: AppLocale): Membership {
  const [membership, setMembership] = useState<Membership>({ ...ACTIVE, standing: "checking" });
  const [occasions, setOccasions] = useState(0);
  const isFirstCheck = useRef(true);
  const checkedAt = useRef(Number.NEGATIVE_INFINITY);
  const lookAgain = () => setOccasions((count) => count + 1);
  useReturn(() => {
    // An administrator may have given a seat or more minutes, or let the member in again.
    changed(getMyQuota);
    if (membership.standing === "suspended" || membership.standing === "removed") lookAgain();
  });
  const hearRefusal = useEffectEvent(() => {
    // A page that has something to lose stays. The next one will be refused, too.
    if (membership.standing !== "active" || reasonToStay() !== null) return;
    if (performance.now() - checkedAt.current < RECHECK_MS) return;
    checkedAt.current = performance.now();
    lookAgain();
  });
  useEffect(() => onAnswer((status) => status === 403 && hearRefusal()), []);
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
  }, [client, locale, occasions]);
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
