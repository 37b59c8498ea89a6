import type { OrgConnectorList } from "@rurove/api-client/resources/connectors";
import { expect, it } from "vitest";
import { providerEntries } from "./provider-entries";

const jira = { id: "1", account_id: "1", provider: "jira", enabled: true, connection: "expired" };
const list = (changes: object) =>
  ({
    enabled: true,
    tenant_enabled: true,
    providers: ["slack", "jira"],
    oauth_providers: ["jira"],
    bindings: [jira],
    ...changes,
  }) as OrgConnectorList;

it.each<[string, object, [string, { isAvailable: boolean; canConnect: boolean }][]]>([
  [
    "one of them has no way to connect yet",
    {},
    [
      ["jira", { isAvailable: true, canConnect: true }],
      ["slack", { isAvailable: true, canConnect: false }],
    ],
  ],
  ["switched off for the member", { enabled: false }, [["jira", { isAvailable: false, canConnect: false }]]],
  [
    "no longer offered, but still connected",
    { providers: ["slack"], oauth_providers: [] },
    [
      ["jira", { isAvailable: false, canConnect: false }],
      ["slack", { isAvailable: true, canConnect: false }],
    ],
  ],
])("lists what can be connected and what can be disconnected: %s", (_case, changes, expected) => {
  const entries = providerEntries(list(changes));
  expect(entries.map(({ provider, accounts, ...rights }) => [provider, rights])).toEqual(expected);
});
