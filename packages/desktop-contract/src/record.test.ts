import { expect, test } from "vitest";
import { isDesktopProtection } from "./lifecycle";

test("a record is plain data and nothing else", () => {
  const plain = { reason: null, sessionId: null };
  expect(isDesktopProtection(plain)).toBe(true);
  expect(isDesktopProtection(Object.assign(Object.create(null), plain))).toBe(true);
  const impostors = [
    null,
    [null, null],
    { reason: null },
    { ...plain, extra: 0 },
    { ...plain, [Symbol("hidden")]: 0 },
    Object.defineProperty({ sessionId: null }, "reason", { enumerable: true, get: () => null }),
    Object.assign(Object.create({ inherited: 1 }), plain),
    new Proxy(plain, {
      ownKeys: () => {
        throw new Error("unreadable");
      },
    }),
  ];
  for (const impostor of impostors) expect(isDesktopProtection(impostor)).toBe(false);
});
