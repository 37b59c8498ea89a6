import { subscribeLayers, topModal } from "../layers/open-layers";

const GAP_PX = 8;

/**
 * What goes by itself hides neither the title of a dialog nor the button that closes it: it stands below them. Returns how
 * to end that.
 */
export function keepOffHeads(host: HTMLElement): () => void {
  const place = () => {
    host.style.removeProperty("top");
    const surface = topModal()?.elements()[0];
    // Dialogs make room for a list of notices.
    if (!surface || host.querySelector("li")) return;
    const body = surface.querySelector("[data-surface-body]");
    const headEnd =
      body?.getBoundingClientRect().top ?? surface.firstElementChild?.getBoundingClientRect().bottom;
    const { top, bottom } = host.getBoundingClientRect();
    if (headEnd === undefined || top === bottom) return;
    if (top < headEnd && bottom > surface.getBoundingClientRect().top)
      host.style.top = `${headEnd + GAP_PX}px`;
  };
  const observer = new ResizeObserver(place);
  observer.observe(host);
  // Only then the dialog stands where it belongs.
  const unsubscribe = subscribeLayers(() => requestAnimationFrame(place));
  return () => {
    observer.disconnect();
    unsubscribe();
  };
}
