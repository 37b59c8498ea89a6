import { mkdtemp, readFile, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";
import { isManifestOf, latestRelease, releaseFeed, releasePointer } from "../src/main/updates/release-feed";
import { publishRelease } from "./publish-release";

const line = {
  updateUrl: "https://service.example/api/updates",
  channel: "stable",
  platform: "darwin",
  arch: "arm64",
} as const;

const publish = (root: string, version: string) =>
  publishRelease({
    root,
    line,
    version,
    fill: (folder) => writeFile(join(folder, `RUROVE-darwin-arm64-${version}.zip`), version),
  });

test("an installed application accepts what was published, where it looks for it", async () => {
  const root = await mkdtemp(join(tmpdir(), "published-"));
  const read = (url: string | null) => readFile(join(root, String(url).replace(line.updateUrl, "")), "utf8");
  for (const version of ["1.0.17", "1.0.18"]) {
    await publish(root, version);
    expect(latestRelease(JSON.parse(await read(releasePointer(line))))).toBe(version);
    const feed = releaseFeed(line, version);
    expect(isManifestOf(feed, JSON.parse(await read(feed.manifestUrl)))).toBe(true);
    expect(await read(feed.archiveUrl)).toBe(version);
  }
});

test("what people may be installing is never replaced", async () => {
  const root = await mkdtemp(join(tmpdir(), "published-"));
  await publish(root, "1.0.17");
  await expect(publish(root, "1.0.17")).rejects.toThrow("1.0.17 has been published");
});

test("a version that no installed application would notice isn't published", async () => {
  const root = await mkdtemp(join(tmpdir(), "published-"));
  await expect(publish(root, "1.1")).rejects.toThrow('"1.1"');
});
