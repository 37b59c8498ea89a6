import { spawnSync } from "node:child_process";
import { mkdirSync, mkdtempSync, readdirSync, writeFileSync } from "node:fs";
import { mkdir } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";
import { replaceFolder } from "./replace-folder";

test("a build takes the place of the last one and of what a killed one has left, but touches no running one", async () => {
  const parent = mkdtempSync(join(tmpdir(), "build-"));
  const { pid: killed } = spawnSync("true");
  for (const name of ["dist", `dist.${killed}`, `dist.${process.ppid}`]) mkdirSync(join(parent, name));
  await replaceFolder(join(parent, "dist"), async (fresh) => {
    await mkdir(fresh);
    writeFileSync(join(fresh, "new"), "");
  });
  expect(readdirSync(parent)).toEqual(["dist", `dist.${process.ppid}`]);
  expect(readdirSync(join(parent, "dist"))).toEqual(["new"]);
});
