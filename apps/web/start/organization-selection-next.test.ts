import { expect, it } from "vitest";
import { organizationSelectionNext } from "./organization-selection-next";

it.each([
  ["/en/select-organization?next=/en/folders/abc", "/en/folders/abc"],
  ["/en/select-organization/?next=/ja/folders", "/en/meetings"],
  ["/en/select-organization?next=//evil.example", "/en/meetings"],
  ["/en/select-organization?next=/en/select-organization%3Fx=1", "/en/meetings"],
  ["/en/select-organization", "/en/meetings"],
  ["/en/meetings?next=/en/items", null],
])("%s goes on to %s", (path, expected) => {
  expect(organizationSelectionNext(new URL(path, "rurove://app"))).toBe(expected);
});
