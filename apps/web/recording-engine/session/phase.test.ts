import { expect, it } from "vitest";
import { createPhase } from "./phase";

it("lets nothing that was begun before go on after the stop", async () => {
  const seen: string[] = [];
  const phase = createPhase((state) => seen.push(state));
  phase.enter("recording");
  const { signal } = phase;
  phase.enter("stopping");
  expect(signal.aborted).toBe(true);
  expect(() => phase.enter("recording")).toThrow();
  phase.enter("stopped");
  expect(seen).toEqual(["recording", "stopped"]);
});
