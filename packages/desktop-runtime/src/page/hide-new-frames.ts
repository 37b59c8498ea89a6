/** Frames that were let in lately; a page shows no more of them at a time. */
const REMEMBERED = 20;

/**
 * A document that the page has made itself may stand in a frame before the application has said whether it may be
 * there. Until then nobody sees it. Answers how to show what was admitted at an address.
 */
export const hideNewFrames = (): ((url: string) => void) => {
  const sheet = new CSSStyleSheet();
  const admitted: string[] = [];
  const update = () => {
    const shown = admitted.map((url) => `[src="${CSS.escape(url)}"]`).join();
    sheet.replaceSync(`iframe[src^="blob:"]${shown && `:not(${shown})`} { opacity: 0 !important }`);
  };
  update();
  document.adoptedStyleSheets.push(sheet);
  return (url) => {
    admitted.push(url);
    if (admitted.length > REMEMBERED) admitted.shift();
    update();
  };
};
