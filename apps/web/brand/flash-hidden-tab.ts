/** The product's sheet with a green dot on it. */
export const ATTENTION_FAVICON = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32">
<rect width="32" height="32" rx="7" fill="#1c3461"/>
<path d="M8 10h16M8 16h16M8 22h8" stroke="#fff" stroke-width="2.5" stroke-linecap="round"/>
<circle cx="24" cy="24" r="6" fill="#1f9d57" stroke="#fff" stroke-width="2.5"/>
</svg>`;

/** Takes the mark that is shown away again */
let attentionMarkRestore: (() => void) | null = null;

/** Calls the user back to a hidden window by its title and icon, until the window is looked at. */
export function flashHiddenTab(tabTitle: string): void {
  if (attentionMarkRestore) return;
  const title = document.title;
  const link = faviconLink();
  const address = link.getAttribute("href");
  // The page policy allows no data addresses.
  const markAddress = URL.createObjectURL(new Blob([ATTENTION_FAVICON], { type: "image/svg+xml" }));
  const onSeen = () => {
    if (!document.hidden) clearAttentionMark();
  };

  document.title = tabTitle;
  link.href = markAddress;
  document.addEventListener("visibilitychange", onSeen);
  window.addEventListener("focus", onSeen);

  attentionMarkRestore = () => {
    document.removeEventListener("visibilitychange", onSeen);
    window.removeEventListener("focus", onSeen);
    document.title = title;
    if (address === null) link.remove();
    else link.setAttribute("href", address);
    URL.revokeObjectURL(markAddress);
  };
}

export function clearAttentionMark(): void {
  attentionMarkRestore?.();
  attentionMarkRestore = null;
}

export function faviconLink(): HTMLLinkElement {
  const existing = document.querySelector<HTMLLinkElement>('link[rel~="icon"]');
  if (existing) return existing;
  const link = document.createElement("link");
  link.rel = "icon";
  document.head.append(link);
  return link;
}
