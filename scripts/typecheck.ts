import { execFile } from "node:child_process";
import { join } from "node:path";

/** One for each kind of globals: neither page nor Node (two of them), page, and Node for all the rest. */
const PROJECTS = ["packages/desktop-contract", "packages/api-client", "apps/web", "."];

const TSC = "node_modules/typescript/bin/tsc";

const said = new Set<string>();

/** The projects share files, so the same fault turns up in several of them. */
const sayOnce = (output: string) => {
  for (const fault of output.trimEnd().split(/\n(?=\S)/)) {
    if (fault && !said.has(fault)) console.error(fault);
    said.add(fault);
  }
};

const check = (project: string) =>
  new Promise<boolean>((resolve) => {
    const options = { maxBuffer: Number.POSITIVE_INFINITY };
    // What it learns is kept, and the next check looks at changes only.
    const memory = ["--incremental", "--tsBuildInfoFile", join(".run/types", project, "memory.json")];
    // The projects run beside each other. Threads within one would each find out the same types again.
    const args = [TSC, "--noEmit", "-p", project, "--singleThreaded", ...memory];
    execFile(process.execPath, args, options, (error, found, trouble) => {
      sayOnce(found);
      sayOnce(trouble);
      resolve(!error);
    });
  });

const results = await Promise.all((process.argv.length > 2 ? process.argv.slice(2) : PROJECTS).map(check));
process.exitCode = results.every(Boolean) ? 0 : 1;
