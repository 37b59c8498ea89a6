/** Tells a live page what panels take of its width, so that its title and its bar can make way with the words. */
export function followPanels(words: HTMLElement | null) {
  const frame = words?.closest<HTMLElement>("[data-live-frame]");
  if (!words || !frame) return;
  const measure = () => frame.style.setProperty("--panels", `${frame.clientWidth - words.clientWidth}px`);
  const sizes = new ResizeObserver(measure);
  sizes.observe(frame);
  sizes.observe(words);
  return () => sizes.disconnect();
}
