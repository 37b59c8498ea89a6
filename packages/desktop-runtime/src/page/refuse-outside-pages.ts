import { PAGE_ORIGIN } from "../browser/address";

/**
 * Nothing of the network can be loaded here, but the browser would first ask whether the page may be left, and a window
 * whose close button is pressed meanwhile closes unasked. So it never gets that far, and the application hears from us
 * where the page wanted to go.
 */
export const refuseOutsidePages = (wanted: (url: string) => void): void => {
  window.navigation?.addEventListener("navigate", (event) => {
    const { url } = event.destination;
    if (event.downloadRequest !== null || !/^https?:/.test(url) || new URL(url).origin === PAGE_ORIGIN)
      return;
    event.preventDefault();
    if (event.defaultPrevented) wanted(url);
  });
};
