import type { RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import type { NewSessionContext } from "@rurove/api-client/resources/sessions";
import { act, fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { DAY_MS } from "../../lib/time-zone";
import { renderKit } from "../../ui/testing/render-kit";
import { type MeetingDraftChoices, useMeetingDraft } from "./use-meeting-draft";

const newContext = {
  project_default_contexts: { a: "folder a" },
  linkable: [
    { id: "told", project_id: "a", inherited_context: "earlier" },
    { id: "bare", project_id: "a", inherited_context: null },
    { id: "other", project_id: "b", inherited_context: "other" },
  ],
} as unknown as NewSessionContext;
const projects = ["a", "b"].map((id) => ({ id, name: id, kind: "shared" as const }));

interface DraftProps {
  wanted?: string | null;
  kept?: MeetingDraftChoices;
  resumed?: RecordingRecoveryInfo;
}

function Draft({ wanted = "a", kept, resumed }: DraftProps) {
  const draft = useMeetingDraft({
    projects,
    newContext,
    preferenceScope: null,
    wantedFolderId: wanted,
    resumed: resumed ?? null,
    kept,
  });
  return (
    <>
      <h1>{draft.title}</h1>
      <button type="button" onClick={draft.settle}>
        begin
      </button>
      <output>{`${draft.folderId} ${draft.linkedId}`}</output>
      <ul aria-label="earlier">{draft.linkable.map(({ id }) => id).join(" ")}</ul>
      <input value={draft.context} onChange={(event) => draft.setContext(event.target.value)} />
      {["told", "bare", ""].map((id) => (
        <button key={id} type="button" onClick={() => draft.chooseLinked(id)}>{`link ${id}`}</button>
      ))}
      <button type="button" onClick={() => draft.chooseFolder("b")}>
        folder b
      </button>
    </>
  );
}

test("a background that was written is there again when no earlier meeting's stands in its place", async () => {
  const { user } = renderKit(<Draft />);
  const text = screen.getByRole<HTMLInputElement>("textbox");
  const press = (name: string) => user.click(screen.getByRole("button", { name }));
  await press("link told");
  expect(text.value).toBe("earlier");
  await press("link");
  expect(text.value).toBe("folder a");

  await user.type(text, "!");
  for (const [name, shown] of [
    ["link told", "earlier"],
    ["link bare", "folder a!"],
    ["link told", "earlier"],
    ["folder b", "folder a!"],
  ] as const) {
    await press(name);
    expect(text.value).toBe(shown);
  }
});

test("a meeting continues one of its own folder", async () => {
  const { user } = renderKit(<Draft />);
  const earlier = screen.getByRole("list", { name: "earlier" });
  expect(earlier.textContent).toBe("told bare");
  await user.click(screen.getByRole("button", { name: "folder b" }));
  expect(earlier.textContent).toBe("other");
});

test.each([
  ["where it was", null, "told", "a told", "earlier"],
  ["without a meeting that is gone", null, "gone", "a ", "mine"],
  ["in the folder that is wanted now", "b", "told", "b ", "mine"],
])("a draft is taken up again %s", (_, wanted, linkedId, place, context) => {
  const kept = { folderId: "a", linkedId, background: { own: "mine", isCovered: true } };
  renderKit(<Draft wanted={wanted} kept={kept} />);
  expect(screen.getByRole("status").textContent).toBe(place);
  expect(screen.getByRole<HTMLInputElement>("textbox").value).toBe(context);
});

test("a meeting that is taken up again without a background doesn't get its folder's", () => {
  renderKit(<Draft resumed={{ title: "Weekly", context: null } as RecordingRecoveryInfo} />);
  expect(screen.getByRole<HTMLInputElement>("textbox").value).toBe("");
});

test("a meeting has the date of the day on which it begins, however long its page has waited", () => {
  vi.useFakeTimers({
    now: Date.parse("2026-09-24T12:00:00Z"),
    toFake: ["Date", "setTimeout", "clearTimeout"],
  });
  renderKit(<Draft />);
  const title = () => screen.getByRole("heading").textContent;
  expect(title()).toBe("a — 2026-09-24");
  act(() => vi.advanceTimersByTime(DAY_MS));
  expect(title()).toBe("a — 2026-09-25");
  fireEvent.click(screen.getByRole("button", { name: "begin" }));
  act(() => vi.advanceTimersByTime(DAY_MS));
  expect(title()).toBe("a — 2026-09-25");
  vi.useRealTimers();
});
