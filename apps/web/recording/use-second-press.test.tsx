import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { openLayer, takeLayerOrder } from "../ui/layers/open-layers";
import { useSecondPress } from "./use-second-press";

function Page({ view, onPress }: { view: string; onPress: () => void }) {
  useSecondPress(view);
  return (
    <button type="button" onClick={onPress}>
      {view}
    </button>
  );
}

test.each([
  ["presses nothing that a new view has brought there", false, 1],
  ["counts in a dialog, whatever happens on the page behind it", true, 2],
])("a second press %s", (_, isCovered, heard) => {
  const onPress = vi.fn();
  const { rerender } = render(<Page view="recording" onPress={onPress} />);
  const close = isCovered
    ? openLayer({ order: takeLayerOrder(), elements: () => [], onEscape: vi.fn(), isModal: true }, document)
    : vi.fn();
  fireEvent.click(screen.getByRole("button"), { detail: 1 });
  rerender(<Page view="saved" onPress={onPress} />);
  fireEvent.click(screen.getByRole("button"), { detail: 1 });
  expect(onPress).toHaveBeenCalledTimes(heard);
  close();
});
