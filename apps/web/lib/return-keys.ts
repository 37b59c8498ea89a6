import { storeSessionText } from "./stored-text";

/** Where the member came from. Removed at every sign-out, so that the next member does not end up there. */
export const SHARE_RETURN_KEY = "meeting.desktop.shareReturn";
export const DESKTOP_RETURN_KEY = "meeting.desktop.return";

const SHARE_PAGE_PATH_PATTERN =
  /^\/(s\/[\w-]{22}|(ja|en|vi)\/share\/([\w-]{22}|[0-9a-fA-F]{8}(-[0-9a-fA-F]{4}){3}-[0-9a-fA-F]{12}))$/;

export function rememberShareReturn(path: string, at = Date.now()): void {
  if (SHARE_PAGE_PATH_PATTERN.test(path)) storeSessionText(SHARE_RETURN_KEY, JSON.stringify({ path, at }));
}

export const clearShareReturn = () => storeSessionText(SHARE_RETURN_KEY, null);

export function clearReturnKeys(): void {
  storeSessionText(DESKTOP_RETURN_KEY, null);
  clearShareReturn();
}
