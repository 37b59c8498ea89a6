import { spawnSync } from "node:child_process";
import { join } from "node:path";

export const ROOT = join(import.meta.dirname, "../..");
export const BUILT = join(ROOT, "apps/desktop/dist");

export const buildApplication = (output = BUILT) => {
  const { status } = spawnSync(
    process.execPath,
    ["--import", "tsx", "apps/desktop/tooling/build.ts", output],
    {
      cwd: ROOT,
      stdio: "inherit",
    },
  );
  if (status !== 0) throw new Error("The build failed.");
};
