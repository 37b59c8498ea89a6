import { appendFileSync, mkdirSync, writeFileSync } from "node:fs";
import { readdir, readFile, rm, stat } from "node:fs/promises";
import { join } from "node:path";
import { DAY } from "../store/clock";

/** Hours of talk take up much space, and only the latest are ever looked at. */
export async function forgetHeardSound(filesFolder: string): Promise<void> {
  const folder = join(filesFolder, "speech");
  for (const meeting of await readdir(folder).catch(() => [])) {
    const { mtimeMs } = await stat(join(folder, meeting));
    if (Date.now() - mtimeMs > DAY) await rm(join(folder, meeting), { recursive: true, force: true });
  }
}

/** The samples that arrived over the speech sockets of a meeting, as they came, a file for each connection. */
export function heardSound(filesFolder: string, meeting: string) {
  const folder = join(filesFolder, "speech", meeting);

  return {
    /** Returns how to add to it. */
    begin(epoch: number): (samples: Buffer) => void {
      mkdirSync(folder, { recursive: true });
      const file = join(folder, `${Date.now()}-${epoch}.pcm`);
      writeFileSync(file, "");
      // A few kilobytes at a time, and whoever asks next finds all of them.
      return (samples) => appendFileSync(file, samples);
    },

    /** In the order in which they were opened. */
    async list() {
      const names = (await readdir(folder).catch(() => [])).sort();
      return Promise.all(
        names.map(async (name) => {
          const [opened_ms, epoch] = name.replace(".pcm", "").split("-").map(Number);
          return { name, epoch, opened_ms, bytes: (await stat(join(folder, name))).size };
        }),
      );
    },

    async read(name: string): Promise<Buffer | null> {
      const known = await this.list();
      return known.some((file) => file.name === name) ? readFile(join(folder, name)) : null;
    },
  };
}
