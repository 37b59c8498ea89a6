import { render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeAll, expect, test, vi } from "vitest";
import { AppIntlProvider } from "../../messages";
import { commonMessagesJa } from "../../messages/ja/common";
import type { LiveTranscriptLine } from "../lines";
import { LiveTranscriptView, type LiveTranscriptViewProps } from "./live-transcript-view";

const { live, transcriptMarks, transcriptSearch } = commonMessagesJa;

// The test page has no layout and lacks what belongs to one.
beforeAll(() => {
  vi.stubGlobal("CSS", { escape: (text: string) => text });
  vi.stubGlobal(
    "ResizeObserver",
    class {
      observe() {}
      disconnect() {}
    },
  );
});

const line = (seq: number, text: string, more: Partial<LiveTranscriptLine> = {}): LiveTranscriptLine => ({
  key: `s${seq}`,
  seq,
  speaker: String(seq),
  text,
  translated: null,
  tStartMs: seq * 1000,
  tEndMs: null,
  ...more,
});

const show = (props: Partial<LiveTranscriptViewProps>) => {
  const drawn = (changes: Partial<LiveTranscriptViewProps>) => (
    <AppIntlProvider locale="ja">
      <LiveTranscriptView
        finals={[]}
        interim={[]}
        translating={false}
        fontSize={14}
        {...props}
        {...changes}
      />
    </AppIntlProvider>
  );
  const { rerender } = render(drawn({}));
  return (changes: Partial<LiveTranscriptViewProps>) => rerender(drawn(changes));
};
const isShown = (text: string) => screen.queryByText(text) !== null;

test("with translations only, what has none is hidden until a search leads there", () => {
  const finals = [line(1, "はい。"), line(2, "進めましょう。", { translated: "Let's go." })];
  const change = show({ finals, translating: true, contentMode: "translation" });
  expect([isShown("はい。"), isShown("進めましょう。"), isShown("Let's go.")]).toEqual([false, false, true]);
  change({ searchTarget: { key: "s1", language: "original", occurrence: 1 } });
  expect(isShown("はい。")).toBe(true);
  expect(document.activeElement?.textContent).toBe("はい。");
});

test("the place says that nothing was said until something is being said", () => {
  const change = show({});
  expect(isShown(live.finalEmpty)).toBe(true);
  change({ interim: [{ text: "それ", speaker: "1" }] });
  expect([isShown(live.finalEmpty), isShown("それ")]).toEqual([false, true]);
  // A translation shows words only together with theirs.
  change({ interim: [{ text: "それ", speaker: "1" }], translating: true, contentMode: "translation" });
  expect([isShown(live.translationEmpty), isShown("それ")]).toEqual([true, false]);
});

test("each sentence can be marked by keyboard, though only the last is a tab stop", async () => {
  const user = userEvent.setup();
  const onToggle = vi.fn();
  const finals = [line(1, "はい。"), line(2, "進めましょう。")];
  show({ finals, marking: { isMarked: () => false, onToggle, target: null } });
  screen.getByRole("region").focus();
  await user.tab();
  await user.tab();
  await user.keyboard("{Enter}");
  await user.keyboard("{ArrowUp}");
  await user.tab();
  await user.keyboard("{Enter}");
  expect(onToggle.mock.calls).toEqual([[finals[1]], [finals[0]]]);
  expect(screen.getAllByRole("button", { name: transcriptMarks.mark })).toHaveLength(1);
});

test("a mark is named where lines may be missing and where voices are numbered anew", () => {
  const finals = [
    line(1, "a", { isFetched: true }),
    line(8, "b"),
    line(90, "c"),
    line(91, "d", { speaker: "r2_1", epochBoundary: true, boundaryReason: "auto_renew" }),
  ];
  show({ finals });
  expect(screen.getAllByText(transcriptSearch.historyGap)).toHaveLength(1);
  expect(isShown(live.streamAutoAdjusted)).toBe(true);
  expect(screen.getByRole("img", { name: /\*$/ }).textContent).toBe("4*");
});

test("what is still being said stays in the last card when a line arrives above", () => {
  const spoken = {
    speaker: "1",
    translated: "A",
    presentationMode: "paragraph",
    presentationEpoch: 0,
  } as const;
  const finals = [line(5, "a", spoken)];
  const translationDrafts = [{ id: "d", source: "b", translated: "", speaker: "1" }];
  const speakerOrder = ["1", "2"];
  const change = show({ finals, speakerOrder, translationDrafts, translating: true, cardMode: "paragraph" });
  const paragraph = () => screen.getByText("b").closest("p")?.textContent;
  expect(paragraph()).toBe("a b");
  change({ finals: [line(2, "z"), ...finals] });
  expect(paragraph()).toBe("a b");
});
