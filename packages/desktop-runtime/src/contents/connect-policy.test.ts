import { expect, test } from "vitest";
import { admitSource, connectSources } from "./connect-policy";

test.each([
  ["script-src 'self'; Connect-Src wss://speech", ["wss://speech", "ws://own"]],
  ["default-src 'self'; script-src 'none'", ["'self'", "ws://own"]],
  ["script-src 'self'", []],
])("%s admits one place more and loses none", (policy, sources) => {
  const admitted = admitSource(policy, "ws://own");
  expect(connectSources(admitted)).toEqual(sources);
  expect(admitted).toContain(policy);
});
