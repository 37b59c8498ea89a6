import { existsSync, mkdirSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { HandlersOf } from "../bridge/bridge-handlers";

/**
 * Recordings of which the disk has taken only a part. The page can't write that itself: its database changes nothing on a
 * full disk, while there is room for the name of an empty file.
 */
export const createUnkeptMarks = (userData: string): HandlersOf<"unkeptMarks"> => {
  const folder = join(userData, "unkept-recordings");
  const fileOf = (recordingId: string) => join(folder, recordingId);
  return {
    markUnkept({ recordingId, isUnkept }) {
      if (isUnkept) {
        mkdirSync(folder, { recursive: true });
        writeFileSync(fileOf(recordingId), "");
      } else rmSync(fileOf(recordingId), { force: true });
      return null;
    },
    isMarkedUnkept: (recordingId) => existsSync(fileOf(recordingId)),
  };
};
