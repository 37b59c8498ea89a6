import { expect, test } from "vitest";
import { oncePerTurn } from "./once-per-turn";

test("callers of one turn share a check that runs after they have asked", async () => {
  let state = 1;
  let runs = 0;
  const check = oncePerTurn(() => {
    runs += 1;
    return state;
  });
  const first = check();
  const second = check();
  state = 2;
  expect(await Promise.all([first, second])).toEqual([2, 2]);
  expect(runs).toBe(1);
  state = 3;
  expect(await check()).toBe(3);
});

test("a failed check does not stop the next", async () => {
  let broken = true;
  const check = oncePerTurn(() => {
    if (broken) throw new Error("broken");
    return "sound";
  });
  await expect(check()).rejects.toThrow("broken");
  broken = false;
  expect(await check()).toBe("sound");
});
