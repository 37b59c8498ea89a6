import { act, render, screen } from "@testing-library/react";
import type { ReactNode } from "react";
import { it, vi } from "vitest";
import { AppIntlProvider } from "../../messages";
import { navigateTo } from "../../navigation/hash-router";
import { RouteContext } from "../../navigation/route-context";
import { useAppPathname } from "../../navigation/use-location";
import { ErrorBoundary } from "./error-boundary";

function Page() {
  const path = useAppPathname();
  if (path === "/en/items") throw new Error("broken");
  return path;
}

function Broken(): never {
  throw new Error("broken");
}

it("keeps a page that cannot be drawn from taking the window with it, and lets the member go on", () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  render(
    <AppIntlProvider locale="en">
      around it
      <ErrorBoundary>
        <Page />
      </ErrorBoundary>
    </AppIntlProvider>,
  );
  act(() => navigateTo("/en/items"));
  screen.getByRole("alert");
  screen.getByText("around it");
  act(() => navigateTo("/en/folders"));
  screen.getByText(/folders/);
});

it("shows the next page also when the broken one was tried again before it was there", () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const pageWith = (children: ReactNode) => (
    <AppIntlProvider locale="en">
      <RouteContext value={{ params: {}, frame: {}, refresh: () => {} }}>
        <ErrorBoundary>{children}</ErrorBoundary>
      </RouteContext>
    </AppIntlProvider>
  );
  const { rerender } = render(pageWith(<Broken />));
  act(() => navigateTo("/en/folders"));
  screen.getByRole("alert");
  rerender(pageWith("the next one"));
  screen.getByText("the next one");
});
