import { screen } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { renderKit } from "../testing/render-kit";
import { TabBar } from "./tab-bar";

afterEach(() => void vi.restoreAllMocks());

/** A strip of 300 px that shows 200, and a selected tab whose right edge is at `right`. */
function layOut(right: number) {
  vi.spyOn(Element.prototype, "scrollWidth", "get").mockReturnValue(300);
  vi.spyOn(Element.prototype, "clientWidth", "get").mockReturnValue(200);
  vi.spyOn(Element.prototype, "getBoundingClientRect").mockImplementation(function (this: Element) {
    return this.matches("[data-active]") ? new DOMRect(right - 60, 0, 60, 44) : new DOMRect(0, 0, 200, 44);
  });
}

test.each([
  ["near the end", 190, 14],
  ["well inside", 170, 0],
  ["cut off at the start", 40, -44],
])("a selected tab %s scrolls the strip by what its margin lacks", (_, right, scrolled) => {
  layOut(right);
  const scrollLeft = vi.spyOn(Element.prototype, "scrollLeft", "set");
  const items = ["all", "tasks"].map((id) => ({ id, label: id }));
  renderKit(<TabBar value="tasks" onChange={() => {}} items={items} scrollHint="surface" />);
  expect(scrollLeft.mock.calls.flat()).toEqual(scrolled === 0 ? [] : [scrolled]);
});

test("in a tab list only the selected tab is in the tab order, and the arrow keys reach the others", async () => {
  const items = [
    { id: "all", label: "All", count: 0 },
    { id: "tasks", label: "Tasks" },
  ];
  const onChange = vi.fn();
  const { user } = renderKit(
    <TabBar value="tasks" onChange={onChange} items={items} aria={{ label: "Items", panelId: "p" }} />,
  );
  const tabs = screen.getAllByRole("tab").map((tab) => [tab.id, tab.tabIndex, tab.textContent]);
  expect(tabs).toEqual([
    ["p-tab-all", -1, "All0"],
    ["p-tab-tasks", 0, "Tasks"],
  ]);
  await user.tab();
  await user.keyboard("{ArrowRight}{Enter}");
  expect(onChange).toHaveBeenCalledExactlyOnceWith("all");
});
