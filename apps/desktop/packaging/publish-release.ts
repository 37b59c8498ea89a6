import { existsSync } from "node:fs";
import { mkdir, rename, rm, writeFile } from "node:fs/promises";
import { dirname, join } from "node:path";
import {
  latestRelease,
  type ReleaseLine,
  releaseFeed,
  releaseName,
  releasePointer,
} from "../src/main/updates/release-feed";

export interface PublishedRelease {
  /** The folder that the update address shows to the world. */
  readonly root: string;
  readonly line: ReleaseLine;
  readonly version: string;
  /** Puts what people install into the folder of the version. */
  readonly fill: (folder: string) => Promise<void>;
}

/** Answers with the folder of the new version. Installed applications hear of it last, when all of it is there. */
export const publishRelease = async ({ root, line, version, fill }: PublishedRelease): Promise<string> => {
  if (latestRelease({ version }) === null)
    throw new Error(`Installed applications compare versions such as 1.0.17, and "${version}" is none.`);
  const { archiveUrl, manifestUrl } = releaseFeed(line, version);
  const place = (url: string) => join(root, url.slice(line.updateUrl?.length));
  const folder = dirname(place(archiveUrl));
  // Some may be installing it right now, and others have it.
  if (existsSync(folder)) throw new Error(`Version ${version} has been published: ${folder}`);

  const fresh = `${folder}.new`;
  await rm(fresh, { recursive: true, force: true });
  await mkdir(fresh, { recursive: true });
  await fill(fresh);
  await rename(fresh, folder);

  const write = async (url: string, content: unknown) => {
    const file = place(url);
    await writeFile(`${file}.new`, JSON.stringify(content, null, 2));
    await rename(`${file}.new`, file);
  };
  if (line.platform === "darwin") {
    const update = {
      version,
      name: releaseName(version),
      pub_date: new Date().toISOString(),
      url: archiveUrl,
    };
    await write(manifestUrl, { currentRelease: version, releases: [{ version, updateTo: update }] });
  }
  await write(releasePointer(line) as string, { version });
  return folder;
};
