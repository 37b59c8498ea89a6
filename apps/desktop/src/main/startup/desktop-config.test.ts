import { LOCALES } from "@rurove/desktop-contract/paths";
import { expect, test } from "vitest";
import { testEnvironment } from "../../testing/test-config";
import { desktopEnvironment, loadDesktopConfig } from "./desktop-config";

const APP = "https://app.test.example";
const local = {
  DESKTOP_RELEASE_CHANNEL: "development",
  DESKTOP_ALLOW_LOOPBACK: "true",
  DESKTOP_APP_URL: "http://localhost:4120",
  DESKTOP_API_URL: "http://localhost:4121/api",
  DESKTOP_APPROVED_APP_ORIGINS: "",
  DESKTOP_APPROVED_API_ORIGINS: "",
};

test("a configuration names its service once and for all", () => {
  const config = loadDesktopConfig({
    ...testEnvironment,
    DESKTOP_UPDATE_URL: `${APP}/api/v1/desktop-updates`,
  });
  expect(config).toMatchObject({
    appOrigin: APP,
    apiUrl: `${APP}/api`,
    locale: "ja",
    releaseChannel: "stable",
  });
  expect(config.externalTargets["external-link"]).toHaveLength(3 * LOCALES.length);
  expect(config.externalTargets["external-link"]).toContain(`${APP}/vi/forgot-password`);
  expect(Object.isFrozen(config)).toBe(true);
});

test("development may use the machine itself", () => {
  expect(loadDesktopConfig({ ...testEnvironment, ...local })).toMatchObject({
    appOrigin: "http://localhost:4120",
    apiUrl: "http://localhost:4121/api",
  });
});

test.each([
  [{ DESKTOP_RELEASE_CHANNEL: undefined }, "Invalid desktop release channel"],
  [{ DESKTOP_LOCALE: "de" }, "Invalid desktop locale"],
  [{ DESKTOP_APP_URL: "" }, "A valid desktop URL is required"],
  [{ DESKTOP_APP_URL: ` ${APP}` }, "A valid desktop URL is required"],
  [{ DESKTOP_APP_URL: `${APP}/app` }, "The desktop app URL must be an origin"],
  [{ DESKTOP_APP_URL: `${APP}/?x` }, "must not contain credentials, queries or fragments"],
  [{ DESKTOP_API_URL: "https://me@app.test.example" }, "must not contain credentials, queries or fragments"],
  [{ DESKTOP_APPROVED_APP_ORIGINS: "" }, "not explicitly approved"],
  [{ DESKTOP_APPROVED_API_ORIGINS: `${APP},${APP}/` }, "Approved origins must be exact origins"],
  [{ ...local, DESKTOP_RELEASE_CHANNEL: "stable" }, "not explicitly approved"],
  [{ ...local, DESKTOP_ALLOW_LOOPBACK: "1" }, "not explicitly approved"],
  [{ ...local, DESKTOP_API_URL: "http://127.0.0.1:4121" }, "must share the cookie hostname"],
  [{ DESKTOP_UPDATE_URL: `${APP}/updates/` }, "The desktop update URL"],
  [{ DESKTOP_UPDATE_URL: `${APP}/updates?x` }, "The desktop update URL"],
])("%j ends the start", (change, message) =>
  expect(() => loadDesktopConfig({ ...testEnvironment, ...change })).toThrow(message),
);

test("an embedded file shuts the environment out", () => {
  expect(desktopEnvironment(JSON.stringify(testEnvironment), local)).toEqual(testEnvironment);
  expect(desktopEnvironment(undefined, local)).toBe(local);
  for (const broken of [
    {},
    { ...testEnvironment, DESKTOP_ALLOW_LOOPBACK: "true" },
    { ...testEnvironment, DESKTOP_LOCALE: 1 },
    [],
  ]) {
    expect(() => desktopEnvironment(JSON.stringify(broken), local)).toThrow(
      "Invalid embedded desktop configuration",
    );
  }
});
