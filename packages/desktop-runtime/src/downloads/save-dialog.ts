import { execFile } from "node:child_process";
import { existsSync, mkdirSync } from "node:fs";
import { homedir } from "node:os";
import { basename, extname, join } from "node:path";
import { promisify } from "node:util";
import type * as Electron from "electron";

type Options = Pick<Electron.SaveDialogOptions, "title" | "defaultPath" | "filters">;

const run = promisify(execFile);

/** What a dialog's program ends with when the user closes it. */
const CANCELLED = 1;

const downloadsFolder = async (): Promise<string> => {
  const named = await run("xdg-user-dir", ["DOWNLOAD"]).catch(() => null);
  return named?.stdout.trim() || join(homedir(), "Downloads");
};

/** Nobody was asked, so nothing may be overwritten. */
export const freePath = (path: string, taken = existsSync): string => {
  const extension = extname(path);
  const stem = path.slice(0, path.length - extension.length);
  for (let number = 1; ; number += 1) {
    const candidate = number === 1 ? path : `${stem} (${number})${extension}`;
    if (!taken(candidate)) return candidate;
  }
};

const patternsOf = ({ extensions }: Electron.FileFilter) =>
  extensions.map((extension) => `*.${extension}`).join(" ");

/** The programs that show a desktop's own dialog, and how each wants to be asked. */
const PROGRAMS: Readonly<Record<string, (path: string, options: Options) => string[]>> = {
  zenity: (path, { title = "", filters = [] }) => [
    "--modal",
    "--file-selection",
    "--save",
    "--confirm-overwrite",
    `--title=${title}`,
    `--filename=${path}`,
    ...filters.map((filter) => `--file-filter=${filter.name} | ${patternsOf(filter)}`),
  ],
  kdialog: (path, { title = "", filters = [] }) => [
    "--title",
    title,
    "--getsavefilename",
    path,
    filters.map((filter) => `${filter.name} (${patternsOf(filter)})`).join("|"),
  ],
};

/** Typed without its ending, a name would make a file that nothing opens. */
export const withEnding = (path: string, { defaultPath = "", filters = [] }: Options): string => {
  const endings = filters.flatMap(({ extensions }) => extensions).filter((extension) => extension !== "*");
  const isWanted = endings.some((ending) => path.toLowerCase().endsWith(`.${ending.toLowerCase()}`));
  const wanted = endings.find((ending) => defaultPath.endsWith(`.${ending}`)) ?? endings[0];
  return isWanted || !wanted ? path : `${path}.${wanted}`;
};

/**
 * Asks where a file shall go; null when the user does not want it. Tells which process shows the dialog. A desktop
 * without any dialog gets the file in its folder for downloads.
 */
export const askSavePath = async (
  options: Options,
  signal: AbortSignal,
  shownBy: (pid: number) => void,
): Promise<string | null> => {
  const folder = await downloadsFolder();
  const path = join(folder, basename(options.defaultPath ?? ""));
  for (const [program, argumentsOf] of Object.entries(PROGRAMS)) {
    try {
      const answer = run(program, argumentsOf(path, options), { signal });
      if (answer.child.pid) shownBy(answer.child.pid);
      const chosen = (await answer).stdout.trim();
      if (!chosen) return null;
      const named = withEnding(chosen, options);
      // The dialog has asked whether to overwrite what was typed, and nothing else.
      return named === chosen ? chosen : freePath(named);
    } catch (error) {
      if (signal.aborted || (error as { code?: unknown }).code === CANCELLED) return null;
      // The program is missing.
    }
  }
  mkdirSync(folder, { recursive: true });
  return freePath(path);
};
