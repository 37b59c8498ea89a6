import { type ChildProcess, type SpawnOptions, spawn } from "node:child_process";
import { existsSync } from "node:fs";

const SETPRIV = "/usr/bin/setpriv";

/** Starts a program that never outlives us: where we are killed before we can end it, the system does. */
export const spawnTied = (program: string, args: string[], options: SpawnOptions): ChildProcess => {
  const child = existsSync(SETPRIV)
    ? spawn(SETPRIV, ["--pdeathsig", "TERM", program, ...args], options)
    : spawn(program, args, options);
  const end = () => child.kill();
  // Before whatever else we do at the end: it may still use what is removed then.
  process.prependOnceListener("exit", end);
  return child.once("exit", () => process.off("exit", end));
};
