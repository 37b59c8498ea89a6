/** Calls back on every resize of a window and every scroll in it. Returns how to stop. */
export function onViewChange(view: Window, callback: () => void): () => void {
  view.addEventListener("resize", callback);
  view.addEventListener("scroll", callback, true);
  return () => {
    view.removeEventListener("resize", callback);
    view.removeEventListener("scroll", callback, true);
  };
}
