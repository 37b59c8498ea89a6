import { expect, test } from "vitest";
import { isManifestOf, isNewer, latestRelease, releaseFeed, releasePointer } from "./release-feed";
import type { DesktopUpdateConfig } from "./update-config";

const config: DesktopUpdateConfig = {
  channel: "stable",
  updateUrl: "https://app.test.example/api/v1/desktop-updates",
  currentVersion: "1.0.17",
  platform: "darwin",
  arch: "arm64",
  packaged: true,
  firstRun: false,
  storeManaged: false,
};

test.each([
  ["1.0.18", true],
  ["1.1.0", true],
  ["2.0.0", true],
  ["1.0.17", false],
  ["1.0.9", false],
  ["0.9.99", false],
  ["1.0.018", false],
  ["v1.0.18", false],
  ["1.0.18-beta", false],
  ["1.0.99999999999999999999", false],
  [undefined, false],
])("%s is newer than 1.0.17: %s", (version, newer) => {
  expect(isNewer(version, "1.0.17")).toBe(newer);
});

test.each([
  [{ version: "1.2.3" }, "1.2.3"],
  [{ version: "1.2.3", url: "https://example.com" }, null],
  [{ version: "1.02.3" }, null],
  [["1.2.3"], null],
  [null, null],
])("the pointer %o names %s", (pointer, version) => {
  expect(latestRelease(pointer)).toBe(version);
});

test("only the one expected archive is accepted", () => {
  expect(releasePointer(config)).toBe(
    "https://app.test.example/api/v1/desktop-updates/stable/darwin/arm64/latest.json",
  );
  const feed = releaseFeed(config, "1.2.3");
  const update = { version: "1.2.3", name: "RUROVE 1.2.3", pub_date: "2027-01-01", url: feed.archiveUrl };
  const manifest = (updateTo: object = update, more = {}) => ({
    currentRelease: "1.2.3",
    releases: [{ version: "1.2.3", updateTo }],
    ...more,
  });
  expect(feed.archiveUrl).toMatch(/\/stable\/darwin\/arm64\/1\.2\.3\/RUROVE-darwin-arm64-1\.2\.3\.zip$/);
  expect(isManifestOf(feed, manifest())).toBe(true);
  expect(isManifestOf(feed, manifest({ ...update, notes: "New" }))).toBe(true);
  const refused = [
    manifest({ ...update, sha: "0" }),
    manifest({ ...update, name: "1.2.3" }),
    manifest({ ...update, url: feed.archiveUrl.replace("app.test", "evil") }),
    manifest({ ...update, pub_date: "soon" }),
    manifest(update, { currentRelease: "1.2.4" }),
    manifest(update, { releases: [] }),
    "1.2.3",
  ];
  for (const document of refused) expect(isManifestOf(feed, document)).toBe(false);
});
