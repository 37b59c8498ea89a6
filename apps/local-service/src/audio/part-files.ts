import { mkdir, open, rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import type { AudioRecording } from "../store/records/recordings";
import type { Sound } from "./sound";

/** The uploaded parts of recordings, a file each. */
export function createPartFiles(folder: string) {
  const folderOf = (id: string) => join(folder, id);
  const fileOf = (id: string, sequence: number) => join(folderOf(id), `${sequence}.pcm`);

  return {
    async write(id: string, sequence: number, bytes: Uint8Array): Promise<void> {
      await mkdir(folderOf(id), { recursive: true });
      await writeFile(fileOf(id, sequence), bytes);
    },

    remove: (id: string): Promise<void> => rm(folderOf(id), { recursive: true, force: true }),

    /** The parts end to end. */
    sound({ id, parts }: AudioRecording): Sound {
      return {
        length: parts.reduce((sum, { bytes }) => sum + bytes, 0),
        async read(from, to) {
          const result = Buffer.alloc(to - from);
          let start = 0;
          for (const { sequence, bytes } of parts) {
            const first = Math.max(from, start);
            const length = Math.min(to, start + bytes) - first;
            if (length > 0) {
              const file = await open(fileOf(id, sequence));
              await file.read(result, first - from, length, first - start).finally(() => file.close());
            }
            start += bytes;
          }
          return result;
        },
      };
    },
  };
}
