/**
 * Names the visit to the page that is open: the same after signing in again and on the way back to it, another one each
 * time that the page is asked for.
 */
export const currentVisit = (): string => window.navigation?.currentEntry?.key ?? "";
