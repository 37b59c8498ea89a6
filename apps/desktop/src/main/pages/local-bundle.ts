import { createHash } from "node:crypto";
import { readFileSync, realpathSync } from "node:fs";
import { extname, join, sep } from "node:path";
import { ownData } from "@rurove/desktop-contract/record";
import { canonical, isLocalMainDocument, isLocalMiniDocument } from "../../wire/local-documents";

/** The packaged pages on disk: which address is which file, and whether the files are still those of the build. */

/** The assets that every bundle has, with their content types. */
const ASSETS: Readonly<Record<string, string>> = {
  "index.html": "text/html",
  "app.js": "text/javascript",
  "styles.css": "text/css",
  "mini.html": "text/html",
  "mini.js": "text/javascript",
  "pcm-worklet.js": "text/javascript",
};
export const LOCAL_BUNDLE_ASSETS: readonly string[] = Object.keys(ASSETS);
export const LOCAL_BUNDLE_MANIFEST = "bundle-integrity.json";

/** Fonts, images and scripts for later: their number is the build's affair, their digests are pinned all the same. */
export const LOCAL_STATIC_FILE =
  /^(?:fonts\/[a-z0-9-]+\.woff2|images(?:\/[a-z0-9-]+)+\.(?:png|webp)|scripts\/[A-Za-z0-9-]+\.js)$/;
const STATIC_MIME: Readonly<Record<string, string>> = {
  ".js": "text/javascript",
  ".woff2": "font/woff2",
  ".png": "image/png",
  ".webp": "image/webp",
};

/** Without these no page runs. One that has begun goes on without any other file: a font, a picture, a later script. */
export const isVital = (file: string): boolean => Object.hasOwn(ASSETS, file);

const isLaterScript = (file: string): boolean => file.startsWith("scripts/");

const DIGEST = /^[0-9a-f]{64}$/;

/** Digests by file, as the build wrote them. */
export type BundleHashes = ReadonlyMap<string, string>;

export interface LocalAsset {
  readonly file: string;
  readonly mime: string;
}

export const localAsset = (raw: string): LocalAsset | null => {
  if (isLocalMainDocument(raw)) return { file: "index.html", mime: "text/html" };
  const url = canonical(raw);
  if (!url || url.search || (url.hash && !isLocalMiniDocument(raw))) return null;
  const file = url.pathname.slice(1);
  const mime = isVital(file)
    ? ASSETS[file]
    : LOCAL_STATIC_FILE.test(file)
      ? STATIC_MIME[extname(file)]
      : undefined;
  return mime === undefined ? null : { file, mime };
};

export const digestOf = (bytes: Uint8Array): string => createHash("sha256").update(bytes).digest("hex");

/** Read at once: these files are in memory, and waiting for each of them takes longer than reading them all. */
export const bundleFile = (directory: string, fileName: string): Buffer => {
  const file = realpathSync(join(directory, fileName));
  if (!file.startsWith(realpathSync(directory) + sep)) throw new Error("Bundled asset escaped its directory");
  return readFileSync(file);
};

const members = (value: unknown): Readonly<Record<string, unknown>> => {
  const data = ownData(value);
  if (!data) throw new Error("Invalid bundled manifest");
  return data;
};

/** Digests of a bundle whose assets are all in order; fails for any other bundle. */
export const verifyBundle = (directory: string): BundleHashes => {
  const manifest = members(JSON.parse(bundleFile(directory, LOCAL_BUNDLE_MANIFEST).toString("utf8")));
  const hashes = members(manifest.hashes);
  const statics = Object.entries(members(manifest.static ?? {}));
  if (manifest.version !== 1 || Object.keys(hashes).length !== LOCAL_BUNDLE_ASSETS.length) {
    throw new Error("Invalid bundled manifest");
  }
  const verified = new Map<string, string>();
  for (const file of LOCAL_BUNDLE_ASSETS) {
    const digest = digestOf(bundleFile(directory, file));
    if (digest !== hashes[file]) throw new Error("Bundled asset integrity failed");
    verified.set(file, digest);
  }
  for (const [file, digest] of statics) {
    if (!LOCAL_STATIC_FILE.test(file) || typeof digest !== "string" || !DIGEST.test(digest)) {
      throw new Error("Invalid bundled manifest");
    }
    verified.set(file, digest);
  }
  return verified;
};

/** A page may only begin where all its scripts are. */
const hasLaterScripts = (directory: string, hashes: BundleHashes): boolean =>
  [...hashes].every(
    ([file, digest]) => !isLaterScript(file) || digestOf(bundleFile(directory, file)) === digest,
  );

const notFound = (): Response => new Response(null, { status: 404 });

export const localBundleResponse = (
  request: Request,
  directory: string,
  hashes: BundleHashes,
  policy: string,
): Response => {
  const asset = localAsset(request.url);
  if (!asset || (request.method !== "GET" && request.method !== "HEAD")) return notFound();
  try {
    const bytes = bundleFile(directory, asset.file);
    if (digestOf(bytes) !== hashes.get(asset.file)) return notFound();
    if (asset.file === "index.html" && !hasLaterScripts(directory, hashes)) return notFound();
    return new Response(request.method === "HEAD" ? null : new Uint8Array(bytes), {
      headers: {
        "Content-Type": asset.mime,
        "Content-Security-Policy": policy,
        "X-Content-Type-Options": "nosniff",
        "Cache-Control": "no-store",
      },
    });
  } catch {
    return notFound();
  }
};
