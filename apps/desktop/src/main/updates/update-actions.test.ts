import type { MenuItemConstructorOptions } from "electron";
import { expect, test, vi } from "vitest";
import type { DesktopUpdater, UpdateStatus } from "./desktop-updater";
import { installUpdateActions } from "./update-actions";

const create = (first: UpdateStatus, can = { check: true, install: false }) => {
  const updater = { status: first, can };
  const render = vi.fn((_items: readonly MenuItemConstructorOptions[]) => {});
  const checkForUpdate = vi.fn(async () => updater.status);
  const tell = vi.fn((_text: string) => {});
  const actions = installUpdateActions({
    updater: {
      status: () => updater.status,
      actions: () => updater.can,
      checkForUpdate,
      requestInstallUpdate: vi.fn(),
    } as Partial<DesktopUpdater> as DesktopUpdater,
    locale: () => "en",
    render,
    tell,
  });
  const labels = () => render.mock.lastCall?.[0].map(({ label }) => label);
  const choose = async (label: string) => {
    const [item] = render.mock.lastCall?.[0].filter((each) => each.label === label) ?? [];
    (item as { click(): void }).click();
    await vi.waitFor(() => expect(checkForUpdate).toHaveResolved());
  };
  return { updater, actions, render, tell, labels, choose };
};

const CHECK = "Check for Updates…";

test.each<[UpdateStatus, object, string[]]>([
  [{ state: "unconfigured" }, { check: false, install: false }, []],
  [{ state: "idle" }, { check: true, install: false }, [CHECK]],
  [{ state: "checking" }, { check: false, install: false }, ["Checking for Updates…"]],
  [
    { state: "downloaded", version: "1.2.0" },
    { check: false, install: true },
    ["Restart to Update", "RUROVE 1.2.0 is ready to install"],
  ],
  [{ state: "installing", version: "1.2.0" }, { check: false, install: false }, ["Applying Update…"]],
])("%o shows its items", (status, can, expected) => {
  expect(create(status, can as { check: boolean; install: boolean }).labels()).toEqual(expected);
});

test.each<[UpdateStatus, string]>([
  [{ state: "idle" }, "RUROVE is up to date"],
  [{ state: "deferred", reason: "owner_protected" }, "Can't update right now. Try again later."],
  [{ state: "error", reason: "feed_rejected" }, "Couldn't check for updates"],
  [{ state: "error", reason: "native_install_failed", version: "1.2.0" }, "Couldn't finish the update"],
])("only a user who has asked is answered: %o", async (status, answer) => {
  const { updater, actions, labels, choose } = create({ state: "idle" });
  updater.status = status;
  await actions.checkQuietly();
  expect(labels()).toEqual([CHECK]);
  await choose(CHECK);
  expect(labels()).toEqual([CHECK, answer]);
  await actions.checkQuietly();
  expect(labels()).toEqual([CHECK]);
});

test("whoever has sent for the new version is told once when it wasn't installed", () => {
  const failed: UpdateStatus = { state: "error", reason: "native_install_failed", version: "1.2.0" };
  const { updater, actions, tell } = create(failed, { check: false, install: true });
  actions.install();
  expect(tell).not.toHaveBeenCalled();
  updater.status = { state: "installing", version: "1.2.0" };
  actions.refresh();
  actions.dispose();
  updater.status = failed;
  actions.refresh();
  actions.refresh();
  expect(tell).toHaveBeenCalledExactlyOnceWith("Couldn't finish the update");
});

test("a burst of changes builds the menu once", async () => {
  const { actions, render } = create({ state: "idle" });
  for (let change = 0; change < 5; change += 1) actions.refresh();
  await Promise.resolve();
  expect(render).toHaveBeenCalledTimes(2);
});
