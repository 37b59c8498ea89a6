import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderKit } from "../testing/render-kit";
import { ConfirmDialog } from "./confirm-dialog";

test("a reason that is asked for goes with the confirmation", async () => {
  const onConfirm = vi.fn();
  const { user } = renderKit(
    <ConfirmDialog title="Delete" confirmLabel="Yes" requireReason onConfirm={onConfirm} onClose={() => {}}>
      All data
    </ConfirmDialog>,
  );
  await user.click(screen.getByRole("button", { name: "Yes" }));
  expect(onConfirm).not.toHaveBeenCalled();
  await user.click(screen.getAllByRole("radio")[1] as HTMLElement);
  await user.click(screen.getByRole("button", { name: "Yes" }));
  expect(onConfirm).toHaveBeenCalledWith({ reason_code: "customer_request", reason_note: null });
});

test("what rises under a finger takes no press before it can have been read", async () => {
  const onConfirm = vi.fn();
  const { user } = renderKit(
    <ConfirmDialog sheet title="Delete" confirmLabel="Yes" onConfirm={onConfirm} onClose={() => {}}>
      All data
    </ConfirmDialog>,
  );
  const yes = screen.getByRole("button", { name: "Yes" });
  await user.click(yes);
  expect(onConfirm).not.toHaveBeenCalled();
  await vi.waitFor(async () => {
    await user.click(yes);
    expect(onConfirm).toHaveBeenCalledOnce();
  });
});
