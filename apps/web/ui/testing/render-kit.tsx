import { render } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import type { ReactNode } from "react";
import { AppIntlProvider, createTranslator } from "../../messages";

// The test page has no layout, so nothing in it ever changes its size or scrolls.
globalThis.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
};
Element.prototype.scrollIntoView ??= () => {};

/** Renders components for a test, with the texts that they take from the catalog. */
export function renderKit(element: ReactNode) {
  return { user: userEvent.setup(), ...render(element, { wrapper: Texts }) };
}

/** For hooks, which have no elements of their own. */
export const Texts = ({ children }: { children: ReactNode }) => (
  <AppIntlProvider locale="ja">{children}</AppIntlProvider>
);

export const kitText = createTranslator("ja", "common.adminInteraction");
