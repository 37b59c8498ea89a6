import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { kitText, renderKit } from "../testing/render-kit";
import { useDiscardGuard } from "./use-discard-guard";

function Form({ onDiscard, ...state }: { dirty: boolean; busy?: boolean; onDiscard: () => void }) {
  const { requestClose, discardDialog } = useDiscardGuard({ ...state, onDiscard });
  return (
    <>
      <button type="button" onClick={requestClose}>
        Close
      </button>
      {discardDialog}
    </>
  );
}

test("only input that would be lost is asked about", async () => {
  const onDiscard = vi.fn();
  const { user, rerender } = renderKit(<Form dirty={false} busy onDiscard={onDiscard} />);
  const close = () => user.click(screen.getByRole("button", { name: "Close" }));
  await close();
  expect(onDiscard).not.toHaveBeenCalled();

  rerender(<Form dirty={false} onDiscard={onDiscard} />);
  await close();
  expect(onDiscard).toHaveBeenCalledOnce();

  rerender(<Form dirty onDiscard={onDiscard} />);
  await close();
  await user.keyboard("{Enter}");
  expect(screen.queryByRole("alertdialog")).toBeNull();
  expect(onDiscard).toHaveBeenCalledOnce();

  await close();
  await user.click(screen.getByRole("button", { name: kitText("discardConfirm") }));
  expect(onDiscard).toHaveBeenCalledTimes(2);
  expect(document.activeElement?.textContent).toBe("Close");
});
