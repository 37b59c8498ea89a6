import { clsx } from "clsx";
import { tabIntoTopLayer } from "../layers/open-layers";
import { tabStops } from "../layers/tab-stops";
import { keepOffHeads } from "./keep-off-heads";

const HOST_ID = "toast-host";

const findHost = () => document.getElementById(HOST_ID);

/** The column under the window's upper edge that all toasts share, above everything else. */
export function toastHost(): HTMLElement {
  const existing = findHost();
  if (existing) return existing;
  const host = document.createElement("div");
  host.id = HOST_ID;
  host.className = clsx(
    "pointer-events-none fixed inset-x-0 top-4 z-55 flex flex-col items-center gap-2 px-4 *:pointer-events-auto",
    // Regions wait there for their text, and take no room until it comes.
    "*:empty:absolute",
  );
  host.addEventListener("keydown", (event) => {
    if (event.key === "Tab") tabIntoTopLayer(event);
  });
  document.body.append(host);
  keepOffHeads(host);
  return host;
}

/** Dialogs keep the focus to themselves, but let Tab pass through here on its way round. */
export function toastStops(): HTMLElement[] {
  const host = findHost();
  return host ? tabStops(host) : [];
}
