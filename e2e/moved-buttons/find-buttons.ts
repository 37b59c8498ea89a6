/** Something that can be pressed, as a look at the page finds it. */
export interface Button {
  element: Element;
  /** The page of the application that it belongs to. */
  page: string;
  /** As a screen reader says it. */
  name: string;
  /** In the window, and where it will be once all animations are over. */
  box: DOMRect;
  /** How far everything around it is scrolled. */
  scrolled: string;
  /** False for what is covered, cut off or out of the window. */
  isInReach: boolean;
}

/** Rows can react without being controls; what shows it is the pointer that they ask for. */
const PRESSABLE = `a[href], button, input, select, textarea, summary, [contenteditable=true], .cursor-pointer:not(label),
  ${["button", "switch", "tab", "option", "menuitem", "menuitemradio", "menuitemcheckbox", "slider"].map((role) => `[role=${role}]`)}`;

const ROLES: Record<string, string> = {
  a: "link",
  button: "button",
  input: "field",
  select: "combobox",
  summary: "button",
  textarea: "textbox",
};

const textOf = (element: Element | null) => element?.textContent?.replace(/\s+/g, " ").trim();

/** The short way to a name: whoever watches asks for a hundred of them at each change. */
const nameOf = (element: Element): string => {
  const { type, labels, placeholder } = element as HTMLInputElement;
  const role = element.role ?? (/^(checkbox|radio)$/.test(type) ? type : ROLES[element.localName]) ?? "row";
  const labelledBy = element.getAttribute("aria-labelledby")?.split(" ") ?? [];
  const name =
    labelledBy.map((id) => textOf(document.getElementById(id))).join(" ") ||
    element.ariaLabel ||
    textOf(labels?.[0] ?? element) ||
    element.getAttribute("title") ||
    placeholder;
  return `${role} "${(name ?? "").slice(0, 60)}"`;
};

/** A control that stands in its label is pressed anywhere in it, and is often invisible itself. */
const surfaceOf = (element: Element) => element.closest("label") ?? element;

/** Those that are drawn. */
const allButtons = () =>
  [...document.querySelectorAll(PRESSABLE)]
    .map((element) => ({ element, box: surfaceOf(element).getBoundingClientRect() }))
    .filter(({ box }) => box.width > 0 && box.height > 0);

/** Changes whenever one comes, goes, moves or is called differently; cheap enough for every frame. */
export const fingerprint = (): string =>
  allButtons()
    .map(({ element, box }) => [element.ariaLabel, element.textContent, box.x, box.y, box.width, box.height])
    .join();

const scrolledAround = (element: Element): string => {
  let [left, top] = [0, 0];
  for (let around = element.parentElement; around; around = around.parentElement) {
    left += around.scrollLeft;
    top += around.scrollTop;
  }
  return `${left} ${top}`;
};

const isInReach = (element: Element, box: DOMRect): boolean => {
  const hit = document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2);
  return surfaceOf(element).contains(hit);
};

/** Shows `look` the page as it will be after its animations. They go on as if nothing had been. */
const afterAnimations = <T>(look: () => T): T => {
  const running = document.getAnimations().flatMap((animation) => {
    const end = Number(animation.effect?.getComputedTiming().endTime);
    return animation.playState === "running" && Number.isFinite(end)
      ? [{ animation, end, now: animation.currentTime }]
      : [];
  });
  // Just before the end: one that reaches it is over for good.
  for (const { animation, end } of running) animation.currentTime = end - 0.01;
  try {
    return look();
  } finally {
    for (const { animation, now } of running) animation.currentTime = now;
  }
};

export const findButtons = (page: string): Button[] =>
  afterAnimations(() =>
    allButtons().map((button) => ({
      ...button,
      page,
      name: nameOf(button.element),
      scrolled: scrolledAround(button.element),
      isInReach: isInReach(button.element, button.box),
    })),
  );
