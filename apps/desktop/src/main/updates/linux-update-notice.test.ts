import { expect, test, vi } from "vitest";
import { createLinuxUpdateNotice } from "./linux-update-notice";
import type { DesktopUpdateConfig } from "./update-config";

const create = (latest: unknown, config: Partial<DesktopUpdateConfig> = {}) => {
  const found = vi.fn();
  const readFeed = vi.fn(async () => {
    if (latest instanceof Error) throw latest;
    return latest;
  });
  const isInstalled = vi.fn((_version: string) => false);
  const notice = createLinuxUpdateNotice({
    config: {
      channel: "stable",
      updateUrl: "https://app.test.example/updates",
      currentVersion: "1.0.17",
      platform: "linux",
      arch: "x64",
      packaged: true,
      firstRun: false,
      storeManaged: false,
      ...config,
    },
    readFeed,
    found,
    isInstalled,
  });
  return { notice, found, isInstalled, readFeed };
};

test("the first newer version is news, once, and until it is installed", async () => {
  const { notice, found, isInstalled, readFeed } = create({ version: "1.1.0" });
  expect([notice.more(), notice.available()]).toEqual([true, false]);
  await Promise.all([notice.check(), notice.check()]);
  expect(readFeed).toHaveBeenCalledWith(
    "https://app.test.example/updates/stable/linux/x64/latest.json",
    expect.anything(),
  );
  expect(found).toHaveBeenCalledOnce();
  expect([notice.more(), notice.available()]).toEqual([false, true]);
  isInstalled.mockImplementation((version) => version === "1.1.0");
  expect(notice.available()).toBe(false);
});

test.each([
  ["the same version", { version: "1.0.17" }, "idle"],
  ["an older version", { version: "1.0.16" }, "idle"],
  ["a malformed pointer", { version: "1.1.0", sha: "" }, "idle"],
  ["an unreadable feed", new Error("too large"), "error"],
])("%s is ignored quietly", async (_, latest, state) => {
  const { notice, found } = create(latest);
  expect(await notice.check()).toEqual({ state });
  expect(found).not.toHaveBeenCalled();
  expect(notice.more()).toBe(true);
});

test.each<Partial<DesktopUpdateConfig>>([
  { packaged: false },
  { channel: "development" },
  { updateUrl: undefined },
  { platform: "darwin" },
])("with %o nobody asks", (config) => {
  expect(create({ version: "9.0.0" }, config).notice.more()).toBe(false);
});
