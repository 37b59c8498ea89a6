import { execFileSync } from "node:child_process";
import { readFileSync, renameSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { version } from "../../apps/desktop/package.json" with { type: "json" };

export const EARLIER = "0.9.0";

/** The same package as if it had been made some versions ago. */
export const makeEarlierPackage = (file: string, folder: string): string => {
  const root = join(folder, "earlier");
  const home = join(root, "usr/lib/rurove");
  execFileSync("dpkg-deb", ["--raw-extract", file, root]);
  renameSync(join(home, version), join(home, EARLIER));
  const scripts = ["control", "postinst", "prerm"].map((name) => join(root, "DEBIAN", name));
  for (const path of [...scripts, join(root, "usr/bin/rurove"), join(home, EARLIER, "package.json")])
    writeFileSync(path, readFileSync(path, "utf8").replaceAll(version, EARLIER));
  execFileSync("dpkg-deb", ["--root-owner-group", "-Znone", "--build", root, `${root}.deb`]);
  return `${root}.deb`;
};
