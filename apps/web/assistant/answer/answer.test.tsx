import type { AssistantBlock, AssistantSource } from "@rurove/api-client/resources/assistant";
import { screen, within } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderKit } from "../../ui/testing/render-kit";
import { Answer, copiedText } from "./answer";

const source = {
  number: 1,
  id: "s1",
  t_start_ms: 65_000,
  line_start: null,
  text_original: "火曜までに直します。",
  edited: false,
  cut: true,
} as AssistantSource;

function show(text: string) {
  const onSourceOpen = vi.fn();
  const { user } = renderKit(
    <Answer
      answer={{ blocks: [{ kind: "text", text }], sources: [source], not_found: false, as_of_ms: null }}
      speaker={() => ({ label: "鈴木", number: 2 })}
      onSourceOpen={onSourceOpen}
    />,
  );
  return { user, onSourceOpen };
}

test("a number leads to its statement beneath the line that cites it, and on into the transcript", async () => {
  const { user, onSourceOpen } = show("**鈴木**\n- 直す[1](火曜)\n- 送る");
  const [first, second] = screen.getAllByRole("listitem") as [HTMLElement, HTMLElement];
  expect(first.textContent).toBe("•直す1(火曜)");

  await user.click(within(first).getByRole("button", { name: "根拠 1 を表示" }));
  expect(first.textContent).toContain(source.text_original);
  expect(first.textContent).toContain("01:05");
  expect(first.textContent).toContain("カット済み");
  expect(second.textContent).toBe("•送る");
  await user.click(screen.getByRole("button", { name: "文字起こしで見る" }));
  expect(onSourceOpen).toHaveBeenCalledWith(source, [source]);

  await user.click(screen.getByRole("button", { name: "根拠を閉じる" }));
  expect(document.activeElement).toBe(screen.getByRole("button", { name: "根拠 1 を表示" }));
});

test("a statement stands beneath its own line, also within a paragraph", async () => {
  const { user } = show("直します。[1]\n送ります。");
  await user.click(screen.getByRole("button", { name: "根拠 1 を表示" }));
  const [statement, next] = [source.text_original, "送ります。"].map((text) => screen.getByText(text));
  expect(statement?.compareDocumentPosition(next as Node)).toBe(Node.DOCUMENT_POSITION_FOLLOWING);
});

test("what isn't a source stays text", () => {
  show("売上[2026]は <b>[資料](https://example.com)</b>");
  expect(screen.queryByRole("link")).toBeNull();
  expect(screen.getByText(/売上/).textContent).toBe("売上[2026]は <b>資料</b>");
});

test.each<[AssistantBlock[], string]>([
  [[{ kind: "text", text: "**鈴木** 直す [1]。2026年[2026]" }], "鈴木 直す。2026年[2026]"],
  [
    [
      { kind: "text", text: "こちらです。[1]" },
      { kind: "draft", text: "お疲れさまです。\n- 直す" },
    ],
    "お疲れさまです。\n- 直す",
  ],
  [
    [
      { kind: "text", text: "話は出ていません。" },
      { kind: "general", text: "1年が目安です。" },
    ],
    "話は出ていません。\n\n1年が目安です。",
  ],
])("copies what another program can use", (blocks, copied) => {
  expect(copiedText(blocks, new Set([1]))).toBe(copied);
});
