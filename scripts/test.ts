import { once } from "node:events";
import { existsSync, readFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, relative, resolve } from "node:path";
import { PassThrough } from "node:stream";
import { ROOT } from "../workbench/application/build";
import { endOnSignals } from "../workbench/setup/end-on-signals";
import { spawnTied } from "../workbench/setup/spawn-tied";
import { useOwnTemporaryFolder } from "../workbench/setup/temporary-folder";
import { ensureTools } from "../workbench/setup/tools";

interface Outcome {
  passed: number;
  failed: number;
}

useOwnTemporaryFolder();
const report = join(tmpdir(), "tests.json");

/** Begins at once; what it prints is kept until its turn comes. */
const begin = (title: string, args: string[], program = process.execPath, count = countStep) => {
  const color = process.stdout.isTTY ? { FORCE_COLOR: "1" } : {};
  const child = spawnTied(program, args, {
    cwd: ROOT,
    stdio: ["ignore", "pipe", "pipe"],
    env: { ...process.env, ...color },
    shell: process.platform === "win32",
  });
  const output = new PassThrough({ highWaterMark: Number.MAX_SAFE_INTEGER });
  child.stdout?.pipe(output, { end: false });
  child.stderr?.pipe(output, { end: false });
  const ended = once(child, "close").then(([code]) => {
    output.end();
    return count(code === 0);
  });
  return async (): Promise<Outcome> => {
    console.log(`\n── ${title}`);
    for await (const text of output) process.stdout.write(text);
    return ended;
  };
};

const countStep = (good: boolean): Outcome => ({ passed: Number(good), failed: Number(!good) });

/** A run can fail without a failed test: a file that doesn't load, a set-up that throws. */
const countTests = (good: boolean): Outcome => {
  try {
    const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, "utf8"));
    return { passed: numPassedTests, failed: Math.max(numFailedTests, Number(!good)) };
  } catch {
    return { passed: 0, failed: 1 };
  }
};

const VITEST = ["node_modules/vitest/vitest.mjs", "run"];

const checkEverything = async (): Promise<boolean> => {
  const steps = [
    begin("Types", ["--import", "tsx", "scripts/typecheck.ts"]),
    begin("Lint", ["run", "--silent", "lint"], "npm"),
    begin(
      "Tests, the end-to-end ones included",
      [...VITEST, "--reporter=default", "--reporter=json", `--outputFile.json=${report}`],
      process.execPath,
      countTests,
    ),
  ];
  const total = { passed: 0, failed: 0 };
  for (const show of steps) {
    const { passed, failed } = await show();
    total.passed += passed;
    total.failed += failed;
  }
  console.log(`\n${total.passed} passed, ${total.failed} failed`);
  return total.failed === 0;
};

/** Files are named from where the user stands, or by a part of their names. */
const checkFiles = async (names: string[]): Promise<boolean> => {
  const fromRoot = (name: string) => {
    const path = resolve(process.env.INIT_CWD ?? ".", name);
    return existsSync(path) ? relative(ROOT, path) : name;
  };
  const run = spawnTied(process.execPath, [...VITEST, ...names.map(fromRoot)], {
    cwd: ROOT,
    stdio: "inherit",
  });
  const [code] = await once(run, "exit");
  return code === 0;
};

endOnSignals();
ensureTools("browser", "display", "sound");
const names = process.argv.slice(2);
process.exit((await (names.length > 0 ? checkFiles(names) : checkEverything())) ? 0 : 1);
