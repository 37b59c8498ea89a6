import { describe, expect, test } from "vitest";
import { isSafeAdminPath, isSafeAppPath } from "./paths";

const ID = "0d000000-0000-4000-8000-000000000001";

describe("application paths", () => {
  test.each([
    "/ja/meetings",
    "/ja/sessions",
    "/en/folders",
    `/en/sessions/new?source=upload-audio&project=${ID}`,
    `/en/meetings/new?resume=${ID}`,
    "/vi/items?q=a+b&from=&to=2024-02-29&offset=0&tab=change_request",
    "/ja/items?q=%E4%BA%88%E7%AE%97",
    "/ja/items/saved?due=today&sort=due&type=",
    `/ja/sessions/${ID}/review?version=007&external_tools=1`,
    `/ja/meetings/${ID}/bot`,
    `/ja/folders/${ID}?tab=glossary`,
  ])("opens %s", (path) => expect(isSafeAppPath(path)).toBe(true));

  test.each([
    ["no page", "/ja"],
    ["an empty query", "/ja/meetings?"],
    ["a trailing slash", "/ja/meetings/"],
    ["another locale", "/JA/meetings"],
    ["a fragment", "/ja/meetings#x"],
    ["a foreign path", "//evil.example/ja/meetings"],
    ["a dot segment", "/ja/../meetings"],
    ["a query where none belongs", `/ja/meetings/${ID}/bot?version=1`],
    ["a repeated key", "/en/sessions/new?source=upload-audio&source=upload-audio"],
    ["an unknown key", "/en/sessions/new?mode=x"],
    ["a key that every object has", "/en/sessions/new?constructor=x"],
    ["an escaped line feed", "/vi/items?q=%0A"],
    ["broken UTF-8", "/vi/items?q=%E0"],
    ["an empty number", "/vi/items?offset="],
    ["a day that does not exist", "/vi/items?from=2023-02-29"],
    ["the year 0", "/vi/items?from=0000-01-01"],
    ["an empty order", "/ja/items/saved?sort="],
    ["version 0", `/ja/sessions/${ID}/review?version=0`],
    ["an upper-case id", `/ja/sessions/${ID.toUpperCase()}/review`],
    ["a renamed word further inside", "/ja/items/meetings"],
    ["an overlong path", `/ja/items?q=${"a".repeat(2048)}`],
    ["no text", null],
  ])("refuses %s", (_, path) => expect(isSafeAppPath(path)).toBe(false));
});

test.each([
  ["/ja/org-admin", true],
  ["/ja/org-admin/members", true],
  ["/en/redado-admin", true],
  ["/en/redado-admin/logs", true],
  [`/ja/redado-admin/organizations/${ID}`, true],
  [`/ja/redado-admin/organizations/${ID}/seats`, true],
  ["/ja/org-admin/members?x=1", false],
  ["/ja/org-admin/", false],
  ["/ja/org-admin/billing", false],
  [`/ja/redado-admin/models/${ID}`, false],
  [`/ja/redado-admin/organizations/${ID}/seats/1`, false],
  ["/ja/meetings", false],
])("administration path %s: %s", (path, safe) => expect(isSafeAdminPath(path)).toBe(safe));
