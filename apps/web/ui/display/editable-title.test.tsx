import { act, fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { confirmLeave } from "../../navigation/leaving/confirm-leaving";
import { renderKit } from "../testing/render-kit";
import { EditableTitle, TitleKeeper } from "./editable-title";

const pencil = () => screen.getByRole("button", { name: "Rename" });
const field = () => screen.queryByRole<HTMLInputElement>("textbox");
const nextFrame = () => act(() => new Promise<void>((resolve) => requestAnimationFrame(() => resolve())));

test("a refused title stays in its field, to be corrected", async () => {
  const onSave = vi.fn().mockResolvedValueOnce(false).mockResolvedValueOnce(true);
  const { user } = renderKit(<EditableTitle title="Standup" label="Rename" onSave={onSave} />);
  await user.click(pencil());
  await user.clear(field() as Element);
  await user.keyboard("{Enter}");
  expect(document.activeElement).toBe(field());
  await user.keyboard("Review{Enter}");
  await nextFrame();
  expect(onSave.mock.calls).toEqual([[""], ["Review"]]);
  expect(document.activeElement).toBe(pencil());
});

test.each([true, false])("whoever types elsewhere meanwhile goes on there (taken: %s)", async (isTaken) => {
  let answer = (_isTaken: boolean) => {};
  const onSave = () =>
    new Promise<boolean>((resolve) => {
      answer = resolve;
    });
  const { user } = renderKit(
    <>
      <EditableTitle title="Standup" label="Rename" onSave={onSave} />
      <input type="search" />
    </>,
  );
  await user.click(pencil());
  await user.keyboard("!");
  await user.click(screen.getByRole("searchbox"));
  await act(async () => answer(isTaken));
  await nextFrame();
  expect(document.activeElement).toBe(screen.getByRole("searchbox"));
});

test("whoever types on while the title is being saved loses no key, and has the last one saved", async () => {
  const answers: ((isTaken: boolean) => void)[] = [];
  const onSave = vi.fn(() => new Promise<boolean>((resolve) => answers.push(resolve)));
  const { user } = renderKit(<EditableTitle title="Standup" label="Rename" onSave={onSave} />);
  await user.click(pencil());
  await user.keyboard("Review 2{Enter}7");
  await act(async () => answers[0]?.(true));
  expect(field()?.value).toBe("Review 27");
  await user.keyboard("{Enter}");
  await act(async () => answers[1]?.(true));
  expect(onSave.mock.calls).toEqual([["Review 2"], ["Review 27"]]);
  expect(field()).toBeNull();
});

test("a title that is being typed is saved before the page is left", async () => {
  const onSave = vi.fn().mockResolvedValue(true);
  const { user } = renderKit(<EditableTitle title="Standup" label="Rename" onSave={onSave} />);
  await user.click(pencil());
  await user.keyboard("Review");
  expect(await act(() => confirmLeave())).toBe("allow");
  expect(onSave.mock.calls).toEqual([["Review"]]);
});

test("Escape saves nothing, nor does the Enter of an input method", async () => {
  const onSave = vi.fn();
  const { user } = renderKit(<EditableTitle title="朝会" label="Rename" onSave={onSave} />);
  await user.click(pencil());
  fireEvent.keyDown(field() as Element, { key: "Enter", isComposing: true });
  fireEvent.keyDown(field() as Element, { key: "Enter", keyCode: 229 });
  await user.keyboard("x{Escape}");
  await nextFrame();
  expect(onSave).not.toHaveBeenCalled();
  expect(screen.getByRole("heading").textContent).toBe("朝会");
  expect(document.activeElement).toBe(pencil());
});

test("a title that is being typed goes along to the page that takes this one's place", async () => {
  const onSave = vi.fn().mockResolvedValue(true);
  const page = (key: string) => (
    <TitleKeeper>
      <EditableTitle key={key} title="Standup" label="Rename" onSave={onSave} />
    </TitleKeeper>
  );
  const { user, rerender } = renderKit(page("waiting"));
  await user.click(pencil());
  await user.keyboard("Review 2");
  rerender(page("arrived"));
  expect(document.activeElement).toBe(field());
  await user.keyboard("7{Enter}");
  await nextFrame();
  expect(onSave.mock.calls).toEqual([["Review 27"]]);
  expect(field()).toBeNull();
});
