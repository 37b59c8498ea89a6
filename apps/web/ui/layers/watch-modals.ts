const OPEN_MODALS = ':is([role="dialog"], [role="alertdialog"])[aria-modal="true"], dialog[open]';

/**
 * Hears whether a modal dialog is on the page, at once and with every change; `own` selects something in the dialogs
 * that don't count. Answers with the way to stop.
 */
export function watchModals(listener: (isOpen: boolean) => void, own?: string): () => void {
  const check = () => {
    const open = [...document.querySelectorAll(OPEN_MODALS)];
    listener(open.some((modal) => !own || !modal.querySelector(own)));
  };
  const observer = new MutationObserver(check);
  observer.observe(document.body, {
    childList: true,
    subtree: true,
    attributes: true,
    attributeFilter: ["open", "aria-modal"],
  });
  check();
  return () => observer.disconnect();
}

/** Runs as soon as no modal dialog is on the page. Answers with the way to stop waiting. */
export function whenNoModalIsOpen(action: () => void): () => void {
  let isWaiting = true;
  const stop = watchModals((isOpen) => {
    if (isOpen || !isWaiting) return;
    isWaiting = false;
    // The first answer comes before there is something to stop.
    queueMicrotask(() => stop());
    action();
  });
  return () => {
    isWaiting = false;
    stop();
  };
}
