import { isSharePath } from "@rurove/desktop-contract/browser-pages";
import { readSessionText, storeSessionText } from "./stored-text";

/** Where the member came from. Removed at every sign-out, so that the next member does not end up there. */
export const SHARE_RETURN_KEY = "meeting.desktop.shareReturn";
export const DESKTOP_RETURN_KEY = "meeting.desktop.return";

/** With what stands behind the `#` of its address: without it nobody could open the meeting again. */
export function rememberShareReturn(
  { pathname, hash }: Pick<Location, "pathname" | "hash">,
  at = Date.now(),
): void {
  if (isSharePath(pathname)) storeSessionText(SHARE_RETURN_KEY, JSON.stringify({ path: pathname, hash, at }));
}

/** The address of the shared meeting for which somebody has signed in here; asked for once. */
export function takeShareReturn(): string | null {
  const { path, hash } = JSON.parse(readSessionText(SHARE_RETURN_KEY) ?? "{}");
  clearShareReturn();
  return isSharePath(String(path)) ? `${path}${hash}` : null;
}

export const clearShareReturn = () => storeSessionText(SHARE_RETURN_KEY, null);

export function clearReturnKeys(): void {
  storeSessionText(DESKTOP_RETURN_KEY, null);
  clearShareReturn();
}
