import { CONNECTOR_PROVIDERS, type ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { conflict, found } from "../server/refusal";
import type { Binding } from "../store/records/connectors";
import type { Member } from "../store/records/people";
import type { Store } from "../store/store";

/** The accounts that the member has not disconnected. */
export const ownBindings = (store: Store, { id }: Member): Binding[] =>
  store.bindings.where(({ member_id, enabled }) => member_id === id && enabled);

/** All but those of which the member only keeps an old account. */
export const offeredProviders = (store: Store, { id }: Member): ConnectorProvider[] =>
  CONNECTOR_PROVIDERS.filter(
    (provider) =>
      !store.bindings.find(
        (binding) => binding.member_id === id && binding.provider === provider && binding.retained,
      ),
  );

export const ownBinding = (store: Store, member: Member, id: string): Binding =>
  found(ownBindings(store, member).find((binding) => binding.id === id));

/** The account, as long as the outside service still lets it in. */
export function connectedBinding(store: Store, member: Member, id: string): Binding {
  const binding = ownBinding(store, member, id);
  if (binding.connection !== "connected") throw conflict(undefined, { kind: "reconnect_required" });
  return binding;
}

export const accountView = ({ id, provider, label, connection, account_address }: Binding) => ({
  binding_id: id,
  provider,
  label,
  connection,
  account_address,
});
