/** Where the member came from. Removed at every sign-out, so that the next member does not end up there. */
export const SHARE_RETURN_KEY = "meeting.desktop.shareReturn";
export const DESKTOP_RETURN_KEY = "meeting.desktop.return";

const SHARE_PAGE_PATH_PATTERN =
  /^\/(s\/[\w-]{22}|(ja|en|vi)\/share\/([\w-]{22}|[0-9a-fA-F]{8}(-[0-9a-fA-F]{4}){3}-[0-9a-fA-F]{12}))$/;

export function rememberShareReturn(path: string, at = Date.now()): void {
  if (SHARE_PAGE_PATH_PATTERN.test(path))
    attempt((storage) => storage.setItem(SHARE_RETURN_KEY, JSON.stringify({ path, at })));
}

export const clearShareReturn = () => attempt((storage) => storage.removeItem(SHARE_RETURN_KEY));

export function clearReturnKeys(): void {
  attempt((storage) => storage.removeItem(DESKTOP_RETURN_KEY));
  clearShareReturn();
}

function attempt(action: (storage: Storage) => void): void {
  try {
    action(window.sessionStorage);
  } catch {
    // Without storage there is nothing to remember.
  }
}
