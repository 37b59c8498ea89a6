import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderKit } from "../testing/render-kit";
import { Button } from "./button";

test("a busy button keeps the focus and submits nothing", () => {
  const onSubmit = vi.fn();
  const form = (busy: boolean) => (
    <form onSubmit={onSubmit}>
      <Button busy={busy}>Save</Button>
    </form>
  );
  const { rerender } = renderKit(form(false));
  screen.getByRole("button").focus();
  rerender(form(true));
  fireEvent.click(screen.getByRole("button"));
  expect(document.activeElement).toBe(screen.getByRole("button"));
  expect(onSubmit).not.toHaveBeenCalled();
});
