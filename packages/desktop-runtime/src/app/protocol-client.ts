import { execFile } from "node:child_process";
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { homedir } from "node:os";
import { basename, join } from "node:path";

export interface ProtocolClient {
  readonly name: string;
  /** What the system starts, with the link as its argument. */
  readonly executable: string;
}

/** One entry for each scheme, so that giving one up leaves the others alone. */
const entryOf = (scheme: string) => {
  const folder = join(process.env.XDG_DATA_HOME || join(homedir(), ".local/share"), "applications");
  return { folder, name: `${scheme}.desktop`, path: join(folder, `${scheme}.desktop`) };
};

/** In an Exec line, a text in quotes keeps its spaces, but these still mean something. */
const quoted = (text: string) => `"${text.replace(/["`$\\]/g, "\\$&").replaceAll("%", "%%")}"`;

const typeOf = (scheme: string) => `x-scheme-handler/${scheme}`;

/** The package that installed the application may have told the system already, and takes that back when it goes. */
const isDeclared = (scheme: string, executable: string): boolean =>
  (process.env.XDG_DATA_DIRS || "/usr/local/share:/usr/share").split(":").some((folder) => {
    try {
      const entry = readFileSync(join(folder, "applications", `${basename(executable)}.desktop`), "utf8");
      return entry.includes(`${typeOf(scheme)};`);
    } catch {
      return false;
    }
  });

/** Makes the application the one that the user's system starts for links of a scheme. */
export const registerProtocolClient = (scheme: string, { name, executable }: ProtocolClient): boolean => {
  if (isDeclared(scheme, executable)) return true;
  const entry = entryOf(scheme);
  try {
    mkdirSync(entry.folder, { recursive: true });
    writeFileSync(
      entry.path,
      [
        "[Desktop Entry]",
        "Type=Application",
        `Name=${name}`,
        `Exec=${quoted(executable)} %u`,
        "NoDisplay=true",
        `MimeType=${typeOf(scheme)};`,
        "",
      ].join("\n"),
    );
  } catch {
    return false;
  }
  execFile("xdg-mime", ["default", entry.name, typeOf(scheme)], () => {});
  return true;
};

export const unregisterProtocolClient = (scheme: string): boolean => {
  const { path } = entryOf(scheme);
  const existed = existsSync(path);
  rmSync(path, { force: true });
  return existed;
};
