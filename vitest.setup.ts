import { afterAll, afterEach, vi } from "vitest";

/** Without a test run nobody is left who could end us, or what we have started. */
const endWithRun = () => process.kill(process.pid, "SIGKILL");
// Files that share a process come by here one after the other.
if (!process.listeners("disconnect").some(({ name }) => name === endWithRun.name))
  process.once("disconnect", endWithRun);

/** The waits whose limit no setting of the test runner reaches; by themselves they give up after a second. */
const { waitFor, waitUntil } = vi;
type Options = Parameters<typeof waitFor>[1];
const patient = (options: Options) => ({
  timeout: 40_000,
  ...(typeof options === "number" ? { timeout: options } : options),
});
vi.waitFor = (callback, options) => waitFor(callback, patient(options));
vi.waitUntil = (callback, options) => waitUntil(callback, patient(options));

// The next file in this process finds everything as the first one did, our own modules included.
const env = { ...process.env };
afterAll(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  for (const name of Object.keys(process.env)) if (!(name in env)) delete process.env[name];
  Object.assign(process.env, env);
  vi.resetModules();
});

if ("document" in globalThis) {
  const { cleanup, configure } = await import("@testing-library/react");
  configure({ asyncUtilTimeout: 20_000 });
  await import("./apps/web/messages/testing/speak-every-language");
  afterEach(cleanup);

  afterAll(() => {
    localStorage.clear();
    sessionStorage.clear();
    history.replaceState(null, "", "/");
    document.title = "";
    document.body.replaceChildren();
    for (const element of [document.documentElement, document.body])
      for (const name of element.getAttributeNames()) element.removeAttribute(name);
  });
}
