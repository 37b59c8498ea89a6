import type { ComponentProps, MouseEvent } from "react";
import { appPathOf } from "./app-url";
import { navigateTo, resolveAppUrl } from "./hash-router";
import { useLocationSnapshot } from "./use-location";

interface Props extends Omit<ComponentProps<"a">, "href"> {
  href: string | { pathname?: string; query?: Record<string, string> };
  replace?: boolean;
  prefetch?: boolean;
  scroll?: boolean;
}

/** A link within the application. With a modifier key it stays what the engine makes of any link. */
export function AppLink({ href, replace = false, prefetch, scroll, onClick, ...anchor }: Props) {
  // A relative address means another page when the location moves.
  useLocationSnapshot();
  const address = typeof href === "string" ? href : addressOf(href);
  const url = resolveAppUrl(address);

  function navigate(event: MouseEvent<HTMLAnchorElement>) {
    onClick?.(event);
    if (event.defaultPrevented || !isPlainClick(event)) return;
    event.preventDefault();
    navigateTo(address, replace ? "replace" : "push");
  }

  return <a {...anchor} href={url ? appPathOf(url) : address} onClick={navigate} />;
}

const addressOf = ({ pathname = "", query }: { pathname?: string; query?: Record<string, string> }) =>
  query ? `${pathname}?${new URLSearchParams(query)}` : pathname;

/** With the main button and no modifier key. */
export const isPlainClick = (
  event: Pick<MouseEvent, "button" | "metaKey" | "ctrlKey" | "shiftKey" | "altKey">,
) => event.button === 0 && !event.metaKey && !event.ctrlKey && !event.shiftKey && !event.altKey;
