import { expect, test } from "vitest";
import { isDesktopConnectorInput } from "./connectors";

test("a connector's account address holds no white space", () => {
  const input = { provider: "jira", address: "a@example.com", label: "", returnPath: "/ja/meetings" };
  expect(isDesktopConnectorInput(input)).toBe(true);
  expect(isDesktopConnectorInput({ ...input, address: "a\u3000b" })).toBe(false);
  expect(isDesktopConnectorInput({ ...input, address: "" })).toBe(false);
});
