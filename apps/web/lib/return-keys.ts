import { isSharePath } from "@rurove/desktop-contract/browser-pages";
import { storeSessionText } from "./stored-text";

/** Where the member came from. Removed at every sign-out, so that the next member does not end up there. */
export const SHARE_RETURN_KEY = "meeting.desktop.shareReturn";
export const DESKTOP_RETURN_KEY = "meeting.desktop.return";

export function rememberShareReturn(path: string, at = Date.now()): void {
  if (isSharePath(path)) storeSessionText(SHARE_RETURN_KEY, JSON.stringify({ path, at }));
}

export const clearShareReturn = () => storeSessionText(SHARE_RETURN_KEY, null);

export function clearReturnKeys(): void {
  storeSessionText(DESKTOP_RETURN_KEY, null);
  clearShareReturn();
}
