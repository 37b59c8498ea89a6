import { CONNECTOR_HOSTS } from "@rurove/desktop-contract/settings";

const NAME = /^(?!-)[a-z0-9-]{1,63}(?<!-)$/;

/** The space that an address from the browser belongs to, whichever of its pages it leads to; null if there is none. */
export function backlogSpaceOf(address: string): string | null {
  const typed = address.trim();
  const url = URL.parse(/^[a-z]+:\/\//i.test(typed) ? typed : `https://${typed}`);
  const [name = "", ...domain] = url?.hostname.split(".") ?? [];
  return NAME.test(name) && CONNECTOR_HOSTS.backlog.includes(domain.join("."))
    ? (url?.hostname ?? null)
    : null;
}
