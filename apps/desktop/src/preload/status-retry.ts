/** The status page has no script of its own: its button is served from here, once per page. */
export const installLocalStatusRetry = (document: Document, send: () => void): void => {
  let sent = false;
  document.addEventListener(
    "click",
    (event) => {
      if (sent || !event.isTrusted || !(event.target instanceof Element)) return;
      if (!event.target.closest("#retry")) return;
      sent = true;
      const result = document.getElementById("result");
      if (result) result.textContent = result.dataset.retrying ?? "";
      document.querySelector("main")?.setAttribute("aria-busy", "true");
      send();
    },
    { capture: true },
  );
};
