/** As the `ref` of what appears somewhere else than where somebody has just pressed. */
export const bringIntoView = (element: HTMLElement | null) => element?.scrollIntoView?.({ block: "nearest" });
