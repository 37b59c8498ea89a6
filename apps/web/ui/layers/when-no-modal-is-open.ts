const OPEN_MODAL_SELECTOR = ':is([role="dialog"], [role="alertdialog"])[aria-modal="true"], dialog[open]';

/** Runs as soon as no modal dialog is on the page. Answers with the way to stop waiting. */
export function whenNoModalIsOpen(action: () => void): () => void {
  const observer = new MutationObserver(check);

  function check(): void {
    if (document.querySelector(OPEN_MODAL_SELECTOR)) return;
    observer.disconnect();
    action();
  }

  observer.observe(document.body, {
    childList: true,
    subtree: true,
    attributes: true,
    attributeFilter: ["open", "aria-modal"],
  });
  check();
  return () => observer.disconnect();
}
