const HOST_ID = "toast-host";

/** The column under the window's upper edge that all toasts share. */
export function toastHost(): HTMLElement {
  const existing = document.getElementById(HOST_ID);
  if (existing) return existing;
  const host = document.createElement("div");
  host.id = HOST_ID;
  host.className =
    "pointer-events-none fixed inset-x-0 top-4 z-50 flex flex-col items-center gap-2 px-4 *:pointer-events-auto";
  document.body.append(host);
  return host;
}
