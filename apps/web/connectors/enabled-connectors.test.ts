import type { OrgConnectorList } from "@rurove/api-client/resources/connectors";
import { expect, it } from "vitest";
import { enabledConnectorProviders } from "./enabled-connectors";

it.each<[string, Partial<OrgConnectorList>, string[]]>([
  ["switched off for the organisation", { enabled: true, tenant_enabled: false, providers: ["jira"] }, []],
  ["switched off, in an older service's words", { enabled: false }, []],
  [
    "a service that this application doesn't know",
    { tenant_enabled: true, providers: ["slack", "fax" as never, "jira"] },
    ["jira", "slack"],
  ],
])("offers what can be connected: %s", (_case, answer, offered) => {
  expect(enabledConnectorProviders({ bindings: [], ...answer })).toEqual(offered);
});
