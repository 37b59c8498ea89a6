const ZOOM = /^(?:[a-z0-9-]+\.)*zoom\.us$/;

/** The three kinds of direct links that the meeting bot can follow; everything else leads to a page for people. */
export function isBotLink(text: string): boolean {
  const url = URL.canParse(text) ? new URL(text) : null;
  if (url?.protocol !== "https:" || url.hash || url.username || url.port) return false;
  const { hostname, pathname } = url;
  if (hostname === "meet.google.com") return /^\/[a-z]{3}-[a-z]{4}-[a-z]{3}$/.test(pathname);
  if (ZOOM.test(hostname)) return /^\/j\/\d+$/.test(pathname);
  if (hostname !== "teams.microsoft.com" && hostname !== "teams.live.com") return false;
  return /^\/l\/meetup-join\/.+/.test(pathname) || /^\/meet\/\d+$/.test(pathname);
}
