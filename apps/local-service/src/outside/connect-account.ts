import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { CONNECTOR_HOSTS } from "@rurove/desktop-contract/settings";
import { newId } from "../store/ids";
import type { Binding } from "../store/records/connectors";
import type { Member } from "../store/records/people";
import type { Store } from "../store/store";
import { offeredProviders } from "./bindings";

export const newBinding = (
  { id }: Member,
  { provider, address, label }: { provider: ConnectorProvider; address: string; label: string },
): Binding => ({
  id: newId(),
  account_id: newId(),
  member_id: id,
  provider,
  account_address: address,
  label,
  connection: "connected",
  enabled: true,
  retained: false,
  defaults: { project: null, by_type: {} },
});

/**
 * Connects an account or renews it. A member has one enabled account with each provider: null when another one is in
 * the way, or when the provider is no longer offered. An account that was disconnected finds its old binding, and with
 * it its history and last choices.
 */
export function connectAccount(
  store: Store,
  member: Member,
  { provider, address, label }: { provider: ConnectorProvider; address: string; label: string | null },
): Binding | null {
  if (!offeredProviders(store, member).includes(provider)) return null;
  const own = store.bindings.where(
    (binding) => binding.member_id === member.id && binding.provider === provider,
  );
  const same = own.find(({ account_address }) => account_address === address);
  const enabled = own.find((binding) => binding.enabled);
  const isGeneral = CONNECTOR_HOSTS[provider].includes(address);
  if (enabled && enabled !== same && !isGeneral) return null;

  const binding = enabled ?? same;
  if (binding)
    return Object.assign(binding, { enabled: true, connection: "connected", label: label ?? binding.label });
  return store.bindings.put(newBinding(member, { provider, address, label: label ?? "" }));
}
