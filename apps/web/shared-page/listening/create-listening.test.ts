import type { LiveDraft } from "@rurove/api-client/resources/live-draft";
import { expect, test } from "vitest";
import { sharedSentence } from "../testing/shared-sentence";
import { createListening, type ShownWords } from "./create-listening";
import type { ListenLanguage } from "./listen-language";

const JA_VI = ["価格の話です。", "Nói về giá."] as const;
const VI_JA = ["Được rồi.", "わかりました。"] as const;

const line = (seq: number, [original, translation]: readonly [string, string]) =>
  sharedSentence(seq, original, translation);
const shows = (isComplete: boolean, ...segments: ShownWords["segments"]): ShownWords => ({
  segments,
  draft: null,
  isComplete,
});
const textsOf = (items: readonly { text: string }[]) => items.map(({ text }) => text);

test("nothing is read that was shown before, however late the older sentences arrive", () => {
  const listening = createListening("vi", shows(false, line(1, JA_VI)));
  expect(listening.next(shows(false, line(1, JA_VI), line(2, JA_VI)), 0)).toEqual([]);
  expect(listening.next(shows(true, line(1, JA_VI), line(2, JA_VI)), 0)).toEqual([]);
  const items = listening.next(shows(true, line(1, JA_VI), line(2, JA_VI), line(3, JA_VI)), 0);
  expect(items.map((item) => [item.text, listening.idOf(item)])).toEqual([[JA_VI[1], "s3"]]);
});

test.each<[ListenLanguage, string[]]>([
  ["vi", [JA_VI[1]]],
  ["ja", [VI_JA[1]]],
  ["both", [JA_VI[1], VI_JA[1]]],
])("who listens to %s hears translations into it", (wanted, read) => {
  const listening = createListening(wanted, shows(true));
  const english = line(4, ["Okay.", "わかりました。"]);
  const others = [english, line(5, ["価格です。", "á, à, é"])];
  expect(textsOf(listening.next(shows(true, line(1, JA_VI), line(2, VI_JA), ...others), 0))).toEqual(read);
});

test("a sentence is read once, whether it is saved already or not, and when its translation comes late", () => {
  const listening = createListening("vi", shows(true));
  const [said, translated] = JA_VI;
  const draft = (text_translation: string | null): LiveDraft => ({
    tail: [{ ...line(1, JA_VI), text_translation }],
    interim: [],
    translation: [],
  });
  expect(listening.next({ ...shows(true), draft: draft(null) }, 0)).toEqual([]);
  expect(textsOf(listening.next({ ...shows(true), draft: draft(translated) }, 0))).toEqual([translated]);
  expect(listening.next(shows(true, line(1, [said, translated])), 0)).toEqual([]);
});
