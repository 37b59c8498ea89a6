import { mkdtempSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";
import type { Sender } from "../bridge/trusted-window-registry";
import { createUnkeptMarks } from "./unkept-marks";

test("the next start knows which recording the disk didn't take", async () => {
  const folder = mkdtempSync(join(tmpdir(), "unkept-"));
  const [recordingId, other] = [crypto.randomUUID(), crypto.randomUUID()];
  const mark = (isUnkept: boolean) =>
    createUnkeptMarks(folder).markUnkept({ recordingId, isUnkept }, {} as Sender, () => true);
  const isMarked = (id: string) => createUnkeptMarks(folder).isMarkedUnkept(id, {} as Sender, () => true);
  mark(false);
  expect([isMarked(recordingId), isMarked(other)]).toEqual([false, false]);
  mark(true);
  expect([isMarked(recordingId), isMarked(other)]).toEqual([true, false]);
  mark(false);
  expect(isMarked(recordingId)).toBe(false);
});
