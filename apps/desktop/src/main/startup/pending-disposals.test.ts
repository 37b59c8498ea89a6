import { expect, test } from "vitest";
import { keepAliveFor, settleDesktopRuntime } from "./pending-disposals";

test("waits also for what begins only when the last window has gone", async () => {
  let isDone = false;
  const settled = settleDesktopRuntime(1000);
  keepAliveFor(
    new Promise((resolve) => setTimeout(resolve, 20)).then(() => {
      isDone = true;
    }),
  );
  await settled;
  expect(isDone).toBe(true);
});
