import { type ReactNode, useState } from "react";
import { useLocale } from "use-intl";
import { getApiClient } from "../../service/registry";
import { BlockedMember } from "./blocked-member";
import { useMembership } from "./use-membership";

/** Stands in for every page when the member has lost their place in the organisation. */
export function MembershipGate({ children }: { children: ReactNode }) {
  const locale = useLocale();
  const [client] = useState(() => getApiClient());
  const { standing, hasOrganization } = useMembership(client, locale);

  if (standing === "checking") return <div aria-busy="true" className="h-full" />;
  if (standing === "active") return children;
  return <BlockedMember locale={locale} reason={standing} hasOrganization={hasOrganization} />;
}
