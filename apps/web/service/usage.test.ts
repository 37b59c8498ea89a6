import { expect, it } from "vitest";
import { usageMeterLevel, usagePercent } from "./usage";

it("grades usage", () => {
  const left: [number, number, string][] = [
    [0.2, 100, "ok"],
    [0, 100, "out"],
    [150, 100, "ok"],
    [290, 1000, "ok"],
  ];
  expect(left.map((amounts) => usagePercent(...amounts))).toEqual([1, 0, 100, 29]);
  expect(usageMeterLevel("80", "100")).toEqual({ percent: 80, tone: "warn" });
  expect(usageMeterLevel(1, 0)).toEqual({ percent: 100, tone: "danger" });
});
