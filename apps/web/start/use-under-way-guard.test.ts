import { renderHook } from "@testing-library/react";
import { expect, test } from "vitest";
import { confirmLeave } from "../navigation/leaving/confirm-leaving";
import { createUnderWay } from "../saving/under-way";
import { useUnderWayGuard } from "./use-under-way-guard";

/** Who signs out while a change is on its way */
test.each<[how: string, hasFailed: boolean, isPageHere: boolean, answer: "allow" | "cancel"]>([
  ["leaves when it is saved", false, true, "allow"],
  ["stays when it has failed and the page says so", true, true, "cancel"],
  ["stays when it has failed and a notice says so", true, false, "cancel"],
])("%s", async (_, hasFailed, isPageHere, answer) => {
  const changes = createUnderWay();
  changes.follow(new Promise((resolve, reject) => setTimeout(hasFailed ? reject : resolve, 50)), {
    texts: () => ({ failed: "" }),
    isWaitedFor: () => isPageHere,
    again: async () => {},
  });
  const { unmount } = renderHook(() => useUnderWayGuard(changes));
  expect(await confirmLeave()).toBe(answer);
  unmount();
});
