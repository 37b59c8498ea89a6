import type { ApiClient } from "@rurove/api-client/create-client";
import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages";
import { registerApiClient } from "../../service/registry";
import { renderKit } from "../../ui/testing/render-kit";
import { openConnectorSettings } from "../requested-connector";
import { connectAccount } from "./connect-account";
import { ConnectorAccounts } from "./connector-accounts";

vi.mock("../../desktop/use-desktop-capabilities", () => ({ useDesktopCapabilities: () => ({}) }));
vi.mock("./connect-account", () => ({ connectAccount: vi.fn(() => new Promise(() => {})) }));

const t = createTranslator("ja", "connectors");
const jira = {
  id: "1",
  account_id: "1",
  provider: "jira",
  account_address: "",
  enabled: true,
  connection: "expired",
};
const list = {
  enabled: true,
  tenant_enabled: true,
  providers: ["jira"],
  oauth_providers: ["jira"],
  bindings: [jira],
};

test.each([
  ["begins at once", false],
  ["doesn't begin later, after the accounts couldn't be read", true],
])("connecting again %s", async (_name, fails) => {
  vi.mocked(connectAccount).mockClear();
  const get = vi.fn(async () => list);
  if (fails) get.mockRejectedValueOnce(new Error("offline"));
  registerApiClient({ get } as unknown as ApiClient);
  openConnectorSettings("jira");
  const { user } = renderKit(<ConnectorAccounts onDirtyChange={() => {}} />);
  if (fails) await user.click(await screen.findByRole("button", { name: t("reload") }));
  await screen.findByText("Jira");
  expect(vi.mocked(connectAccount).mock.calls.map(([provider]) => provider)).toEqual(fails ? [] : ["jira"]);
});
