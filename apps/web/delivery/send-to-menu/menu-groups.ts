import type { ConnectorAccount, ExternalActionsView } from "@rurove/api-client/resources/external-actions";
import {
  CONNECTOR_PROVIDERS,
  type ConnectorProvider,
  DESTINATIONS,
  type Destination,
  TRACKERS,
  type Tracker,
} from "@rurove/desktop-contract/connectors";
import {
  CONNECTOR_GROUPS,
  type ConnectorGroup,
  connectorCategoryOf,
  connectorProviderLabels,
} from "../../connectors/connector-providers";
import { namesSite } from "../../connectors/names-site";
import type { AccountLabel } from "../../connectors/use-account-label";

/** Somewhere that the minutes or their items can go. Without an account there is still something to do. */
export interface Place {
  key: string;
  provider: ConnectorProvider;
  /** Tells the member's accounts of one service apart */
  name: string;
  account: ConnectorAccount | null;
  /** The account with its address; null where neither says anything */
  fullName: string | null;
}

export interface SendToMenuGroups {
  /** Off for the organisation, or by the administration of the service */
  isOn: boolean;
  hasAccounts: boolean;
  groups: { group: ConnectorGroup; places: Place[] }[];
}

export const isTracker = (provider: ConnectorProvider): provider is Tracker =>
  TRACKERS.some((tracker) => tracker === provider);
export const isDestination = (provider: ConnectorProvider): provider is Destination =>
  DESTINATIONS.some((destination) => destination === provider);

/** What the member can choose from. The service may know more places than this application. */
export function menuGroupsOf(view: ExternalActionsView, labelOf: AccountLabel): SendToMenuGroups {
  const { connector_providers: offered } = view;
  const accounts = [
    ...(view.accounts ?? []).filter(({ provider }) => isTracker(provider)),
    ...(view.minutes_accounts ?? []).filter(({ provider }) => isDestination(provider)),
  ];
  const isOn =
    view.connectors_enabled &&
    (!offered || CONNECTOR_PROVIDERS.some((provider) => offered.includes(provider)));
  if (!isOn) return { isOn, hasAccounts: accounts.length > 0, groups: [] };

  const places = CONNECTOR_PROVIDERS.flatMap((provider) => {
    const own = accounts.filter((account) => account.provider === provider);
    if (own.length > 0) return own.map((account) => placeOf(account, own.length > 1, labelOf));
    const isOffered = offered ? offered.includes(provider) : isTracker(provider);
    const name = connectorProviderLabels[provider];
    return isOffered ? [{ key: provider, provider, name, account: null, fullName: null }] : [];
  });
  return {
    isOn,
    hasAccounts: accounts.length > 0,
    groups: CONNECTOR_GROUPS.map((group) => ({
      group,
      places: places.filter(({ provider }) => connectorCategoryOf(provider) === group),
    })).filter((group) => group.places.length > 0),
  };
}

function placeOf(account: ConnectorAccount, isOneOfSeveral: boolean, labelOf: AccountLabel): Place {
  const { provider, binding_id: key, label, account_address } = account;
  const service = connectorProviderLabels[provider];
  return {
    key,
    provider,
    name: isOneOfSeveral ? `${service} — ${label || account_address}` : service,
    account,
    fullName: label || namesSite(account) ? labelOf(account) : null,
  };
}
