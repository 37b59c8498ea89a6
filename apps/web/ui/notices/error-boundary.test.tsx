import { act, render, screen } from "@testing-library/react";
import { it, vi } from "vitest";
import { AppIntlProvider } from "../../messages";
import { navigateTo } from "../../navigation/hash-router";
import { useAppPathname } from "../../navigation/use-location";
import { ErrorBoundary } from "./error-boundary";

function Page() {
  const path = useAppPathname();
  if (path === "/en/items") throw new Error("broken");
  return path;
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
