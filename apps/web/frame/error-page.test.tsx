import { expect, test, vi } from "vitest";
import { renderKit } from "../ui/testing/render-kit";
import { ErrorPage } from "./error-page";

test.each([
  ["couldn't be loaded", true, { status: 503 }],
  ["was refused", false, { status: 403 }],
  ["broke by itself", false, {}],
])("whether a page that %s is loaded anew when the network is back: %s", (_what, isLoaded, failure) => {
  const reset = vi.fn();
  renderKit(<ErrorPage error={Object.assign(new Error("no page"), failure)} reset={reset} />);
  window.dispatchEvent(new Event("online"));
  expect(reset).toHaveBeenCalledTimes(isLoaded ? 1 : 0);
});
