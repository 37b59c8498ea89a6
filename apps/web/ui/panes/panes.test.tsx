import { screen } from "@testing-library/react";
import { useRef } from "react";
import { expect, test } from "vitest";
import { renderKit } from "../testing/render-kit";
import { PaneResizer } from "./pane-resizer";
import { storedPane, usePersistedWidth } from "./use-persisted-width";

const pane = storedPane("dk.live.assistantWidth", { min: 25, max: 50, default: 30, step: 2, wideFrom: "md" });

function Panes() {
  const row = useRef<HTMLDivElement>(null);
  const [width, setWidth] = usePersistedWidth(pane);
  return (
    <div ref={row}>
      <PaneResizer container={row} width={width} onChange={setWidth} label="Transcript" pane={pane} />
    </div>
  );
}

test("a pane keeps its width within the limits and for the next time", async () => {
  localStorage.setItem(pane.key, "90");
  const { user, unmount } = renderKit(<Panes />);
  const width = () => screen.getByRole("separator").ariaValueNow;
  expect(width()).toBe("30");
  await user.tab();
  await user.keyboard("{ArrowLeft}");
  expect(width()).toBe("32");
  await user.keyboard("{End}{ArrowRight}");
  expect(width()).toBe("25");

  unmount();
  renderKit(<Panes />);
  expect(width()).toBe("25");
});
