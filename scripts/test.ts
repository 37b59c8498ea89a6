import { spawnSync } from "node:child_process";
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { ROOT } from "./application/build";
import { ensureBrowser } from "./setup/browser";
import { ensureDisplayTools } from "./setup/display";
import { ensureSoundServer } from "./setup/sound";

interface Outcome {
  passed: number;
  failed: number;
}

const results = mkdtempSync(join(tmpdir(), "rurove-test-"));

const run = (title: string, args: string[]): boolean => {
  console.log(`\n── ${title}`);
  return spawnSync(process.execPath, args, { cwd: ROOT, stdio: "inherit" }).status === 0;
};

const check = (title: string, args: string[]): Outcome => {
  const good = run(title, args);
  return { passed: Number(good), failed: Number(!good) };
};

const vitest = (title: string, config: string): Outcome => {
  const report = join(results, `${title}.json`);
  const good = run(title, [
    "node_modules/vitest/vitest.mjs",
    "run",
    `--config=${config}`,
    "--reporter=default",
    "--reporter=json",
    `--outputFile=${report}`,
  ]);
  try {
    const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, "utf8"));
    // A run can fail without a failed test: a file that doesn't load, a set-up that throws.
    return { passed: numPassedTests, failed: Math.max(numFailedTests, Number(!good)) };
  } catch {
    return { passed: 0, failed: 1 };
  }
};

try {
  ensureBrowser();
  ensureDisplayTools();
  ensureSoundServer();
  const outcomes = [
    check("Types", ["--import", "tsx", "scripts/typecheck.ts"]),
    check("Lint", ["node_modules/@biomejs/biome/bin/biome", "check", "."]),
    vitest("Unit tests", "vitest.config.ts"),
    vitest("End-to-end tests", "e2e/vitest.config.ts"),
  ];
  const sum = (kind: keyof Outcome) => outcomes.reduce((total, outcome) => total + outcome[kind], 0);
  console.log(`\n${sum("passed")} passed, ${sum("failed")} failed`);
  process.exitCode = sum("failed") ? 1 : 0;
} finally {
  rmSync(results, { recursive: true, force: true });
}
