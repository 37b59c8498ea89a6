import type { MinutesContent } from "@rurove/api-client/resources/minutes";
import { screen, within } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { commonMessagesJa } from "../messages/ja/common";
import { TranscriptPane } from "../transcript/read/transcript-pane";
import { exampleSegments } from "../transcript/testing/example-segments";
import { renderKit } from "../ui/testing/render-kit";
import { ReadMinutes } from "./read-minutes";
import { useEvidenceLinks } from "./use-evidence-links";

const said = exampleSegments("1 始めます。", "2 月末で合意します。");
const minutes = {
  body_markdown: "## 討議内容\n- 月末までに終える。 <!-- source: b -->",
  structured_content: null,
  items: [
    {
      document_key: "k",
      type: "decision",
      title: "納期は月末",
      detail: "",
      evidence_segment_ids: ["b"],
      evidence_quotes: {},
    },
  ],
} as unknown as MinutesContent;

function SharedMeeting() {
  const reading = useEvidenceLinks(said);
  return (
    <>
      <ReadMinutes minutes={minutes} links={reading.links} />
      <TranscriptPane {...reading.pane} scopeKey="s" transcript={said} speakers={{}} fontSize={14} />
    </>
  );
}

// Nobody is signed in here: whatever asked the service for something would fail.
test("whoever is no member reads minutes, and what was said for them", async () => {
  vi.stubGlobal("CSS", { escape: String });
  const { user } = renderKit(<SharedMeeting />);
  const cited = () =>
    within(screen.getByRole("region", { name: commonMessagesJa.review.sentences })).queryByText("1", {
      selector: "b",
    });
  expect(cited()).toBeNull();
  await user.click(screen.getByRole("button", { name: "納期は月末" }));
  expect(cited()?.closest("article")?.textContent).toContain("月末で合意します。");
  // The focus stays with the minutes, so a screen reader has to be told.
  expect(screen.getByText(/月末で合意します。/, { selector: "[role=status] *" })).toBeTruthy();
});

test("a line whose statement was cut leads nowhere", () => {
  const links = { transcript: said.slice(0, 1), onItem: vi.fn(), onSegments: vi.fn() };
  renderKit(<ReadMinutes minutes={minutes} links={{ ...links, selectedItem: null, selectedSegments: [] }} />);
  expect(screen.queryByRole("button", { name: /月末までに終える。/ })).toBeNull();
});

test("where the transcript is kept back, nothing in the minutes leads to it", () => {
  renderKit(<ReadMinutes minutes={minutes} />);
  expect(screen.getByText("納期は月末")).toBeTruthy();
  expect(screen.getByText("月末までに終える。")).toBeTruthy();
  expect(document.querySelector("[aria-pressed]")).toBeNull();
});
