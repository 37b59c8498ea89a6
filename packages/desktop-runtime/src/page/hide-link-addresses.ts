/** No address can be made of it, and so the browser has none to show. */
const NOWHERE = "https://:";

/**
 * A browser shows the address of a link that is pointed at or has the focus at the edge of its window; an application
 * has no such line. So the link goes without its address meanwhile, and has it back before anything is done with it.
 */
export const hideLinkAddresses = (): void => {
  let hidden: { link: Element; address: string } | null = null;

  const restore = () => {
    // The page may have given the link another one.
    if (hidden?.link.getAttribute("href") === NOWHERE) hidden.link.setAttribute("href", hidden.address);
    hidden = null;
  };
  const hide = ({ target }: Event) => {
    const link = target instanceof Element ? target.closest("a[href]") : null;
    const address = link?.getAttribute("href");
    if (address === NOWHERE) return;
    restore();
    if (!link || !address) return;
    hidden = { link, address };
    link.setAttribute("href", NOWHERE);
  };

  for (const name of ["pointerover", "pointermove", "focusin"]) window.addEventListener(name, hide, true);
  for (const name of ["pointerdown", "keydown", "click", "auxclick", "dragstart"])
    window.addEventListener(name, restore, true);
};
