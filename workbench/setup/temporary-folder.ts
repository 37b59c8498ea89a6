import { mkdirSync, readdirSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { isRunning } from "../../apps/desktop/tooling/is-running.ts";

const NAME = /^rurove-run-(\d+)$/;

const remove = (folder: string) => {
  try {
    rmSync(folder, { recursive: true, force: true, maxRetries: 10 });
  } catch {
    // A browser that was killed writes to the last; the next run takes it along.
  }
};

/**
 * From now on we, and whatever we start, keep temporary files in a folder that goes when we end. Many of them belong to
 * programs that tests kill, and nobody else would remove them. What a killed run has left goes with the next one.
 */
export const useOwnTemporaryFolder = (): void => {
  const shared = tmpdir();
  if (NAME.test(shared.split("/").at(-1) ?? "")) return;
  for (const name of readdirSync(shared)) {
    const [, pid] = NAME.exec(name) ?? [];
    if (pid && !isRunning(Number(pid))) remove(join(shared, name));
  }
  const own = join(shared, `rurove-run-${process.pid}`);
  mkdirSync(own, { mode: 0o700 });
  process.env.TMPDIR = own;
  process.once("exit", () => remove(own));
};
