import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { expect, it } from "vitest";
import { saveSentences } from "./save-sentences";

const sentence = (seq: number) => ({
  seq,
  speaker_key: "1",
  t_start_ms: 0,
  t_end_ms: 900,
  text_ja: "はい。",
  text_translated: null,
  source_language_durations: null,
});

it("never uses the numbers of whoever has the recording, also when that changes again and again", async () => {
  const saved: number[] = [];
  const client = {
    async post(
      _path: string,
      { recorder_id, segments }: { recorder_id?: string; segments: { seq: number }[] },
    ) {
      if (recorder_id) throw new ApiClientError(409, "conflict", "");
      saved.push(...segments.map(({ seq }) => seq));
      return {};
    },
    get: async () => ({ transcript: [] }),
  } as unknown as ApiClient;
  for (let seq = 3; saved.length < 5; seq = (saved.at(-1) ?? 0) + 1) {
    await saveSentences(client, "meeting", [sentence(seq)], "page");
    expect(Math.abs((saved.at(-1) ?? 0) - seq)).toBeGreaterThan(100_000);
  }
});

it("is refused for the recording that others have, and not as if the meeting were gone", async () => {
  const refuse = (status: number) => Promise.reject(new ApiClientError(status, "refused", ""));
  const client = {
    post: (_path: string, { recorder_id }: { recorder_id?: string }) => refuse(recorder_id ? 409 : 403),
    get: async () => ({ transcript: [] }),
  } as unknown as ApiClient;
  await expect(saveSentences(client, "meeting", [sentence(3)], "page")).rejects.toMatchObject({
    status: 409,
  });
});
