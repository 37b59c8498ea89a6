import type { MenuItemConstructorOptions } from "electron";
import { expect, test } from "vitest";
import { productMenu } from "./product-menu";

const actions = { reload() {}, close() {}, about() {} };
/** The labels and roles of the menus, "-" for a separator. */
const outline = (...[platform, update]: [NodeJS.Platform, { label: string }[]?]) =>
  productMenu("en", actions, platform, update).map((menu) =>
    (menu.submenu as { label?: string; role?: string }[]).map((item) => item.label ?? item.role ?? "-"),
  );

test("every item has a label of ours: the platform's are English", () => {
  for (const menu of productMenu("ja", actions, "darwin"))
    for (const { type, label } of menu.submenu as MenuItemConstructorOptions[])
      if (type !== "separator") expect(label).toMatch(/[ぁ-龠]/);
});

test("closing comes last on Linux and Windows, quitting on macOS", () => {
  expect(outline("linux")[0]).toEqual(["About RUROVE", "-", "Reload", "Close window"]);
  expect(outline("linux", [{ label: "Update" }])[0]?.slice(-3)).toEqual(["Close window", "-", "Update"]);
  expect(outline("darwin")[0]?.slice(-2)).toEqual(["-", "Quit RUROVE"]);
  expect(outline("linux")).toHaveLength(2);
  expect(outline("darwin")[2]).toEqual(["Minimize", "Zoom", "Bring all to front"]);
});
