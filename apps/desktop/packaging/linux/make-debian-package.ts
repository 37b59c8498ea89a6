import { execFile } from "node:child_process";
import { existsSync } from "node:fs";
import { copyFile, cp, mkdtemp, readFile, rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { promisify } from "node:util";
import { PRODUCT_SITE_ORIGIN, SUPPORT_ADDRESS } from "@rurove/desktop-contract/settings";
import { OLDEST_BROWSER } from "@rurove/desktop-runtime/launch/oldest-browser";
import { LICENCES } from "../../tooling/write-licences";
import type { PlatformPackage } from "../package-with-electron";

const run = promisify(execFile);

const ARCHITECTURES: Readonly<Record<string, string>> = { x64: "amd64", arm64: "arm64" };

const DOCUMENTS = "usr/share/doc/rurove";
const CHANGELOG = `${DOCUMENTS}/changelog`;
/** Licences of what others have written; the package's own stands in "copyright". */
const OTHERS_LICENCES = `${DOCUMENTS}/others`;
const MANUAL = "usr/share/man/man1/rurove.1";

/** Files of the package that name what only the build knows, as in "@VERSION@". */
const TEMPLATES = [
  "DEBIAN/control",
  "DEBIAN/postinst",
  "DEBIAN/prerm",
  "usr/bin/rurove",
  CHANGELOG,
  `${DOCUMENTS}/copyright`,
  MANUAL,
];

/** The pinned Node.js. Once fetched it comes from npm's own store, also without a network. */
const fetchNode = async (arch: string): Promise<string> => {
  const folder = join(import.meta.dirname, "node");
  const patience = ["--fetch-retry-mintimeout=1000", "--fetch-retry-maxtimeout=5000"];
  const options = ["--loglevel=error", "--no-audit", "--prefer-offline", ...patience];
  await run("npm", ["ci", ...options, "--os=linux", `--cpu=${arch}`], { cwd: folder });
  const node = join(folder, "node_modules", `node-linux-${arch}`);
  // Being for one kind of processor only, it is optional to npm, which then says nothing when it can't be had.
  if (!existsSync(node))
    throw new Error("The Node.js for the package can't be fetched; it needs a way to npm's registry.");
  return node;
};

/** The folder `package` with the application and its Node.js; the browser is one that the system has or installs. */
export const makeDebianPackage = async (options: PlatformPackage): Promise<void> => {
  const { application, version, arch, file, work } = options;
  const architecture = ARCHITECTURES[arch];
  if (!architecture) throw new Error(`There is no package for processors of the kind ${arch}.`);
  const node = await fetchNode(arch);
  const root = await mkdtemp(join(work, "debian-"));
  await cp(join(import.meta.dirname, "package"), root, { recursive: true });

  const home = join(root, "usr/lib/rurove");
  await cp(application, join(home, version), { recursive: true });
  // By this name the system lists the application among what runs.
  await copyFile(join(node, "bin/node"), join(home, "rurove"));
  await run("strip", ["--strip-unneeded", join(home, "rurove")]);

  const licences = [join(application, LICENCES), join(node, "LICENSE")];
  const texts = await Promise.all(licences.map((path) => readFile(path, "utf8")));
  await writeFile(join(root, OTHERS_LICENCES), texts.join("\n"));
  await rm(join(home, version, LICENCES));

  const { stdout: size } = await run("du", ["-sk", "--exclude=DEBIAN", root]);
  const values: Readonly<Record<string, string>> = {
    VERSION: version,
    ARCHITECTURE: architecture,
    BROWSER: String(OLDEST_BROWSER),
    SIZE: String(Number.parseInt(size, 10)),
    SUPPORT: SUPPORT_ADDRESS,
    SITE: PRODUCT_SITE_ORIGIN,
    YEAR: String(new Date().getUTCFullYear()),
    DATE: new Date().toUTCString().replace("GMT", "+0000"),
  };
  for (const path of TEMPLATES) {
    const text = await readFile(join(root, path), "utf8");
    await writeFile(
      join(root, path),
      text.replace(/@([A-Z]+)@/g, (_, name) => values[name] ?? ""),
    );
  }
  await run("gzip", ["-9n", ...[CHANGELOG, OTHERS_LICENCES, MANUAL].map((path) => join(root, path))]);
  // Whoever builds may have a mask that keeps others out of new files.
  await run("chmod", ["-R", "u=rwX,go=rX", root]);
  await run("dpkg-deb", ["--root-owner-group", "--build", root, file]);
};
