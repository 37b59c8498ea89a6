export const RETURN_SCHEME = "rurove-app";
export const RETURN_LINK = `${RETURN_SCHEME}://signed-in`;

/** The browser's way back after a sign-in. It carries nothing: it only brings the window forward. */
export const isReturnLink = (url: string): boolean => url === RETURN_LINK || url === `${RETURN_LINK}/`;
