import { expect, test, vi } from "vitest";
import { createLiveTranscript } from "./create-live-transcript";
import { mergeStoredSegments } from "./merge-stored-segments";
import { withComingLines } from "./with-coming-lines";

const said = (seq: number, speaker = "1") => ({
  seq,
  speaker,
  text: `${seq}`,
  translated: null,
  tStartMs: null,
  tEndMs: null,
});
const keysOf = (lines: readonly { key: string }[]) => lines.map(({ key }) => key);

test("a finished sentence takes the place of its own drafts only", () => {
  const store = createLiveTranscript();
  const other = { id: "b", source: "そ", translated: "", speaker: "2" };
  store.onInterim("それ", "1");
  store.onInterimDrafts([
    { text: "それ", speaker: "1" },
    { text: "はい", speaker: "2" },
  ]);
  store.onTranslationDrafts([{ ...other, id: "a" }, other]);
  store.onFinal(said(1), "a");
  expect(store.read()).toMatchObject({
    finals: [{ key: "s1" }],
    interim: { text: "" },
    interimDrafts: [{ text: "はい", speaker: "2" }],
    translationDrafts: [other],
  });
  store.onInterim("はい", "2");
  store.onFinal(said(2));
  expect(store.read().interim.text).toBe("はい");
});

test("what is heard late goes to its place and leaves everything else as it is", () => {
  const store = createLiveTranscript();
  for (const seq of [1, 2, 40]) store.onFinal(said(seq));
  store.onInterim("つぎ", "1");
  const [first, , last] = store.read().finals;
  const listener = vi.fn();
  store.subscribe(listener);
  store.onFinal({ ...said(10, "r2_1"), backfilled: true });
  const { finals, interim } = store.read();
  expect(keysOf(finals)).toEqual(["s1", "s2", "s10", "s40"]);
  expect(finals[0]).toBe(first);
  expect(finals[3]).toBe(last);
  expect(finals[2]?.epochBoundary).toBe(true);
  expect(interim.text).toBe("つぎ");
  expect(listener).toHaveBeenCalledOnce();
});

test("what is still to come keeps its place between the words that are there", () => {
  const store = createLiveTranscript();
  for (const seq of [1, 40]) store.onFinal(said(seq));
  store.onWaitingSound([{ seqEnd: 40, startMs: 5000, endMs: 9000 }]);
  store.onFinal({ ...said(10), backfilled: true });
  const shown = () => keysOf(withComingLines(store.read().finals, store.read().coming));
  expect(shown()).toEqual(["s1", "s10", "until 9000", "s40"]);
  store.onWaitingSound([]);
  expect(shown()).toEqual(["s1", "s10", "s40"]);
});

test("voices keep their numbers when a recording goes on, also where a line is heard late", () => {
  const store = createLiveTranscript();
  store.onFinal(said(40, "r2_1"));
  store.onEarlierSpeakers(["2", "speaker_unknown", "1"]);
  store.onFinal(said(41, "r2_2"));
  expect(store.read().speakers).toEqual(["2", "1", "r2_1", "r2_2"]);
  store.onFinal({ ...said(30, "1"), backfilled: true });
  expect(store.read().speakers).toEqual(["2", "1", "r2_1", "r2_2"]);
});

test("where voices are numbered anew, the first line says so, and why", () => {
  const store = createLiveTranscript();
  store.onFinal(said(1));
  store.onFinal({ ...said(2, ""), autoRenewed: true });
  store.onFinal({ ...said(3, "r2_1"), autoRenewed: true });
  store.onFinal({ ...said(4, "r2_2"), autoRenewed: true });
  store.onFinal(said(5, "r3_1"));
  expect(store.read().finals.map((line) => line.epochBoundary && (line.boundaryReason ?? "lost"))).toEqual([
    undefined,
    undefined,
    "auto_renew",
    undefined,
    "lost",
  ]);
});

test("stored sentences correct those that are here and fill in those that aren't", () => {
  const store = createLiveTranscript();
  store.onFinal(said(50));
  store.onFinal(said(51));
  const stored = (seq: number) => ({
    seq,
    speaker_key: "speaker_unknown",
    t_start_ms: 5,
    t_end_ms: 6,
    text_original: "直した",
    text_translation: null,
  });
  const { finals } = store.read();
  const merged = mergeStoredSegments(finals, [stored(3), stored(51)]);
  expect(keysOf(merged)).toEqual(["s3", "s50", "s51"]);
  expect(merged[0]).toMatchObject({ isFetched: true, speaker: "", text: "直した" });
  expect(merged[1]).toBe(finals[0]);
  expect(merged[2]).toMatchObject({ text: "直した" });
  expect(merged[2]?.isFetched).toBeUndefined();
});
