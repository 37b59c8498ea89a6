import { spawn } from "node:child_process";

/** Every project has its own globals (page, Node, neither), so each is checked by itself. */
const PROJECTS = [
  "packages/desktop-contract",
  "packages/api-client",
  "packages/desktop-runtime",
  "apps/desktop",
  "apps/local-service",
  "apps/web",
  "mini-page",
  "e2e",
  "scripts",
];

const check = (project: string) =>
  new Promise<boolean>((resolve) => {
    spawn("npx", ["--no-install", "tsc", "--noEmit", "-p", project], { stdio: "inherit" }).on(
      "exit",
      (code) => resolve(code === 0),
    );
  });

const results = await Promise.all((process.argv.length > 2 ? process.argv.slice(2) : PROJECTS).map(check));
process.exitCode = results.every(Boolean) ? 0 : 1;
