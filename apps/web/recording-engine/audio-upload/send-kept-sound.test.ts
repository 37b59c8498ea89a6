// @vitest-environment node
import type { ApiClient } from "@rurove/api-client/create-client";
import "fake-indexeddb/auto";
import { expect, test, vi } from "vitest";
import { openKeptDatabase } from "../../kept-here/kept-database";
import { soundEndMs } from "../safekeeping/sound-journal";
import { sendKeptSound } from "./send-kept-sound";

test("sound that this version can't read isn't taken for lost", async () => {
  const sound = { sessionId: "m1", recordingId: "r1", idempotencyKey: "k1" };
  const slice = { ...sound, offset: 0, startMs: 0, epoch: 1 };
  const database = await openKeptDatabase();
  await database.put("slices", { ...slice, sequence: 0, pcm: new Uint8Array(32) });
  await database.put("slices", { ...slice, sequence: 1, pcm: "of a later version" as never });
  expect(await soundEndMs(sound)).toBe(1);

  const parts = [{ sequence: 0, start_ms: 0, stored_bytes: 32 }];
  const putBinary = vi.fn();
  const client = { post: async () => ({ id: "a1", state: "uploading", parts }), putBinary };
  await expect(sendKeptSound(client as unknown as ApiClient, sound)).rejects.toThrow("kept_sound_unreadable");
  expect(putBinary).not.toHaveBeenCalled();
});
