import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { ownData, type PlainRecord } from "@rurove/desktop-contract/record";

/**
 * Small files that the shell keeps for its user from one version to the next. One that cannot be read counts as empty,
 * one that cannot be written is let go.
 */
export interface StateFile<State extends object | null, Name extends StateFileName = StateFileName> {
  readonly name: Name;
  /** Completes what another version has written; what is missing or unknown costs only itself. */
  read(kept: PlainRecord): State;
}

/** `state-file.test.ts` has a row for each. */
export type StateFileName =
  | "applications-folder.json"
  | "mini-window-state.json"
  | "notifications.json"
  | "window-state.json"
  | "zoom.json";

const keptIn = (path: string): PlainRecord => {
  try {
    return ownData(JSON.parse(readFileSync(path, "utf8"))) ?? {};
  } catch {
    return {};
  }
};

export const readState = <State extends object | null>(folder: string, file: StateFile<State>): State =>
  file.read(keptIn(join(folder, file.name)));

export const writeState = <State extends object>(
  folder: string,
  { name }: StateFile<State | null>,
  state: State,
): void => {
  try {
    mkdirSync(folder, { recursive: true });
    writeFileSync(join(folder, name), JSON.stringify(state));
  } catch {
    // The next start knows less; this one works on.
  }
};
