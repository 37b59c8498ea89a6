import { act, fireEvent, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { kitText, renderKit } from "../testing/render-kit";
import { Snackbar, type SnackbarNotice } from "./snackbar";
import { SuccessToast } from "./success-toast";
import { UndoNotice } from "./undo-notice";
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

test("a deletion is undone once, however often the button is pressed", async () => {
  const onUndo = vi.fn(() => new Promise(() => {}));
  const onClose = vi.fn();
  renderKit(<UndoNotice message="Deleted" onUndo={onUndo} onClose={onClose} />);
  const undo = button(kitText("undo"));
  act(() => {
    undo.click();
    undo.click();
  });
  await wait(10_000);
  expect(onUndo).toHaveBeenCalledOnce();
  expect(onClose).not.toHaveBeenCalled();
});

test("a failed undo stays and is tried again as the same wish", async () => {
  const onUndo = vi.fn().mockRejectedValueOnce(new Error("offline")).mockResolvedValueOnce(undefined);
  const onClose = vi.fn();
  renderKit(<UndoNotice message="Deleted" onUndo={onUndo} onClose={onClose} />);
  fireEvent.click(button(kitText("undo")));
  await wait(20_000);
  expect(screen.getByRole("alert").textContent).toBe(kitText("undoError"));
  expect(onClose).not.toHaveBeenCalled();

  fireEvent.click(button(kitText("retry")));
  await wait(0);
  expect(onClose).toHaveBeenCalledOnce();
  expect(onUndo.mock.calls[1]).toEqual(onUndo.mock.calls[0]);
});

function Deletions({ onRestore }: { onRestore: (name: string) => void }) {
  const { showUndo, undoNotice } = useUndoNotice();
  const remove = (name: string) => showUndo(`Deleted ${name}`, async () => onRestore(name));
  return (
    <>
      <button type="button" onClick={() => ["first", "second"].forEach(remove)}>
        Delete
      </button>
      {undoNotice}
    </>
  );
}

test("of several deletions each can be undone, the newest first", async () => {
  const onRestore = vi.fn();
  renderKit(<Deletions onRestore={onRestore} />);
  fireEvent.click(button("Delete"));
  for (const name of ["second", "first"]) {
    screen.getByText(`Deleted ${name}`);
    fireEvent.click(button(kitText("undo")));
    await wait(0);
  }
  expect(onRestore.mock.calls).toEqual([["second"], ["first"]]);
  expect(screen.queryByRole("button", { name: kitText("undo") })).toBeNull();
});
