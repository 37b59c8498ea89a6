import { execFile } from "node:child_process";
import { existsSync, mkdirSync, rmSync, writeFileSync } from "node:fs";
import { homedir } from "node:os";
import { join } from "node:path";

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

/** Makes the application the one that the user's system starts for links of a scheme. */
export const registerProtocolClient = (scheme: string, { name, executable }: ProtocolClient): boolean => {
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
        `MimeType=x-scheme-handler/${scheme};`,
        "",
      ].join("\n"),
    );
  } catch {
    return false;
  }
  execFile("xdg-mime", ["default", entry.name, `x-scheme-handler/${scheme}`], () => {});
  return true;
};

export const unregisterProtocolClient = (scheme: string): boolean => {
  const { path } = entryOf(scheme);
  const existed = existsSync(path);
  rmSync(path, { force: true });
  return existed;
};
