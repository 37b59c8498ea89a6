import { expect, test } from "vitest";
import { admitSource } from "./connect-policy";

// The browser objects on each page to a directive that stands there twice, and to 'none' beside a place.
test.each([
  ["script-src 'self'; Connect-Src wss://speech", "connect-src wss://speech ws://own; script-src 'self'"],
  [
    "default-src 'self'; script-src 'none'",
    "connect-src 'self' ws://own; default-src 'self'; script-src 'none'",
  ],
  ["default-src 'none'", "connect-src ws://own; default-src 'none'"],
  ["script-src 'self'", "script-src 'self'"],
])("%s admits one place more and loses none", (policy, admitted) => {
  expect(admitSource(policy, "ws://own")).toBe(admitted);
});
