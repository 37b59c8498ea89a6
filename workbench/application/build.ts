import { once } from "node:events";
import { join } from "node:path";
import { spawnTied } from "../setup/spawn-tied";

export const ROOT = join(import.meta.dirname, "../..");
export const BUILT = join(ROOT, "apps/desktop/dist");

export const buildApplication = async () => {
  const args = ["--import", "tsx", "apps/desktop/tooling/build.ts", BUILT];
  const [code] = await once(spawnTied(process.execPath, args, { cwd: ROOT, stdio: "inherit" }), "exit");
  if (code !== 0) throw new Error("The build failed.");
};
