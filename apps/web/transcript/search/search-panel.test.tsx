import { act, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { commonMessagesJa } from "../../messages/ja/common";
import { renderKit } from "../../ui/testing/render-kit";
import { exampleSegments } from "../testing/example-segments";
import { toSearchSegments } from "./local-matches";
import { TranscriptSearchPanel } from "./search-panel";
import { TranscriptSearchTrigger } from "./search-trigger";
import { useTranscriptSearch } from "./use-transcript-search";

const text = commonMessagesJa.transcriptSearch;
const segments = toSearchSegments(
  exampleSegments(...Array.from({ length: 35 }, (_, index) => `1 Line ${index + 1}`)),
);

function Page({ onSelect }: { onSelect: (seq: number) => void }) {
  const search = useTranscriptSearch({ scopeKey: "m", source: { kind: "local", segments, complete: true } });
  return (
    <>
      <TranscriptSearchTrigger search={search} />
      <TranscriptSearchPanel search={search} onSelect={({ seq }) => onSelect(seq)} placement="inline" />
    </>
  );
}

test("one steps through all matches by keyboard, and ends where one began", async () => {
  const onSelect = vi.fn();
  const { user } = renderKit(<Page onSelect={onSelect} />);
  const trigger = screen.getByRole("button", { name: text.open });
  await user.click(trigger);
  const field = screen.getByRole("textbox", { name: text.open });
  expect(document.activeElement).toBe(field);
  await user.type(field, "line");
  expect(screen.getByRole("status").textContent).toBe("35件");
  await user.keyboard("{Shift>}{Enter}{/Shift}");
  await user.keyboard("{Enter}");
  // More are listed as one comes to the end of those that are.
  for (let step = 0; step < 35; step++) await user.keyboard("{Enter}");
  expect(onSelect.mock.calls.flat()).toEqual([35, ...segments.map(({ seq }) => seq), 1]);

  const composing = new KeyboardEvent("keydown", { key: "Escape", isComposing: true, bubbles: true });
  act(() => void field.dispatchEvent(composing));
  expect(trigger.ariaExpanded ?? trigger.getAttribute("aria-expanded")).toBe("true");
  await user.keyboard("{Escape}");
  expect(trigger.getAttribute("aria-expanded")).toBe("false");
  expect(document.activeElement).toBe(trigger);
});
