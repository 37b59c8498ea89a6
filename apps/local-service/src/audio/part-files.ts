import { mkdir, open, rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import type { AudioRecording } from "../store/records/recordings";
import { endToEnd } from "./end-to-end";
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

    sound: ({ id, parts }: AudioRecording): Sound =>
      endToEnd(
        parts.map(({ sequence, bytes }) => ({
          length: bytes,
          async read(from, to) {
            const result = Buffer.alloc(to - from);
            const file = await open(fileOf(id, sequence));
            await file.read(result, 0, result.length, from).finally(() => file.close());
            return result;
          },
        })),
      ),
  };
}
