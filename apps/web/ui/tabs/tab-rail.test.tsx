import { screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test } from "vitest";
import { renderKit } from "../testing/render-kit";
import { TabRail } from "./tab-rail";

const items = ["general", "locked", "usage"].map((id) => ({ id, label: id }));

function Settings() {
  const [section, setSection] = useState("general");
  return (
    <TabRail
      label="Settings"
      value={section}
      items={items}
      onRequest={(id) => id !== "locked" && setSection(id)}
      panelId="panel"
    />
  );
}

test("the focus follows the tab that was chosen, and stays when the change is refused", async () => {
  const { user } = renderKit(<Settings />);
  await user.tab();
  const chosen = [];
  for (const key of ["{ArrowDown}", "{End}", "{ArrowDown}"]) {
    await user.keyboard(key);
    expect(document.activeElement).toBe(screen.getByRole("tab", { selected: true }));
    chosen.push(document.activeElement?.textContent);
  }
  expect(chosen).toEqual(["general", "usage", "general"]);
});
