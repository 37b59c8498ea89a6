import { expect, it } from "vitest";
import { usagePercent, usageTone } from "./usage";

it("grades usage", () => {
  const left: [number, number, string][] = [
    [0.2, 100, "ok"],
    [0, 100, "out"],
    [150, 100, "ok"],
    [290, 1000, "ok"],
  ];
  expect(left.map((amounts) => usagePercent(...amounts))).toEqual([1, 0, 100, 29]);
  expect(usageTone("80", "100")).toBe("warn");
  expect(usageTone(1, 0)).toBe("danger");
});
