import { vi } from "vitest";

/** The one wait whose limit no setting of the test runner reaches; by itself it gives up after a second. */
const { waitFor } = vi;
vi.waitFor = (callback, options = 40_000) => waitFor(callback, options);

if ("document" in globalThis) {
  const { configure } = await import("@testing-library/dom");
  configure({ asyncUtilTimeout: 20_000 });
}
