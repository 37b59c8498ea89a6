import { act, fireEvent, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { kitText, renderKit } from "../testing/render-kit";
import { Snackbar, type SnackbarNotice } from "./snackbar";
import { SuccessToast } from "./success-toast";
import { useUndoNotice } from "./use-undo-notice";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
const button = (name: string) => screen.getByRole("button", { name });

test.each([
  ["a plain notice", {}, 3200],
  ["one with an undo", { undoLabel: "Undo", onUndo: () => {} }, 6000],
  ["an error", { error: true }, 6000],
])("the snackbar shows %s for its time", async (_, more, time) => {
  const onDismiss = vi.fn();
  const notice = { key: 1, message: "Removed", ...more };
  renderKit(<Snackbar notice={notice} closeLabel="Close" onDismiss={onDismiss} />);
  await wait(time - 1);
  expect(onDismiss).not.toHaveBeenCalled();
  await wait(1);
  expect(onDismiss).toHaveBeenCalledOnce();
});

test.each([
  [1000, 2200],
  [3000, 1500],
])("a snackbar pointed at after %i ms has %i ms left", async (before, left) => {
  const onDismiss = vi.fn();
  const notice = { key: 1, message: "Removed" };
  renderKit(<Snackbar notice={notice} closeLabel="Close" onDismiss={onDismiss} />);
  await wait(before);
  fireEvent.pointerEnter(screen.getByRole("status"));
  await wait(10_000);
  fireEvent.pointerLeave(screen.getByRole("status"));
  await wait(left - 1);
  expect(onDismiss).not.toHaveBeenCalled();
  await wait(1);
  expect(onDismiss).toHaveBeenCalledOnce();
});

test("the time of an older notice doesn't end a newer one", async () => {
  const onDismiss = vi.fn();
  const bar = (notice: SnackbarNotice) => (
    <Snackbar notice={notice} closeLabel="Close" onDismiss={onDismiss} />
  );
  const { rerender } = renderKit(bar({ key: 1, message: "First" }));
  await wait(3000);
  rerender(bar({ key: 2, message: "Second" }));
  await wait(3000);
  expect(onDismiss).not.toHaveBeenCalled();
});

test("a toast with another text starts its time anew", async () => {
  const onClose = vi.fn();
  const toast = (text: string | null) => <SuccessToast text={text} onClose={onClose} closeLabel="Close" />;
  const { rerender } = renderKit(toast("Restored"));
  await wait(4000);
  rerender(toast("Moved"));
  await wait(4999);
  expect(onClose).not.toHaveBeenCalled();
  rerender(toast(null));
  await wait(10_000);
  expect(onClose).not.toHaveBeenCalled();
});

type Undo = () => Promise<unknown>;

/** Deletes one after the other, each to be undone in its way. */
function Deletions({ undo }: { undo: Readonly<Record<string, Undo>> }) {
  const { showUndo, undoNotice } = useUndoNotice();
  return (
    <>
      {Object.entries(undo).map(([name, run]) => (
        <button key={name} type="button" onClick={() => showUndo(`Deleted ${name}`, run)}>
          {`Delete ${name}`}
        </button>
      ))}
      {undoNotice}
    </>
  );
}
const press = (name: string) => fireEvent.click(button(name));
const undo = () => press(kitText("undo"));

test("a deletion is undone once, however often the button is pressed", async () => {
  const first = vi.fn(() => new Promise(() => {}));
  renderKit(<Deletions undo={{ first }} />);
  press("Delete first");
  const offer = button(kitText("undo"));
  act(() => {
    offer.click();
    offer.click();
  });
  await wait(10_000);
  expect(first).toHaveBeenCalledOnce();
  button(kitText("undoing"));
});

test("a failed undo stays and is tried again as the same wish", async () => {
  const first = vi.fn().mockRejectedValueOnce(new Error("offline")).mockResolvedValueOnce(undefined);
  renderKit(<Deletions undo={{ first }} />);
  press("Delete first");
  undo();
  await wait(20_000);
  expect(screen.getByRole("alert").textContent).toContain(kitText("undoError"));

  press(kitText("retry"));
  await wait(0);
  expect(screen.queryByRole("alert")).toBeNull();
  expect(first.mock.calls[1]).toEqual(first.mock.calls[0]);
});

test("of several deletions each can be undone, the newest first", async () => {
  const [first, second] = [vi.fn<Undo>(), vi.fn<Undo>()];
  renderKit(<Deletions undo={{ first, second }} />);
  press("Delete first");
  press("Delete second");
  undo();
  await wait(0);
  expect([first, second].map((run) => run.mock.calls.length)).toEqual([0, 1]);
  undo();
  await wait(0);
  expect(first).toHaveBeenCalledOnce();
  expect(screen.queryByRole("button", { name: kitText("undo") })).toBeNull();
});

test.each([true, false])(
  "an undo goes on while the next thing is deleted (it succeeds: %s)",
  async (succeeds) => {
    const first = () => new Promise((resolve, reject) => setTimeout(succeeds ? resolve : reject, 3000));
    renderKit(<Deletions undo={{ first, second: async () => {} }} />);
    press("Delete first");
    undo();
    press("Delete second");
    await wait(7999);
    screen.getByText("Deleted second");
    await wait(1);
    const told = screen.queryByRole("alert")?.textContent ?? null;
    if (succeeds) expect([told, screen.queryByText("Deleted first")]).toEqual([null, null]);
    else expect(told).toContain("Deleted first");
  },
);
