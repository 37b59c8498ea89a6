import { CONNECTOR_PROVIDERS, type ConnectorProvider } from "@rurove/desktop-contract/connectors";
import type { Service } from "../service";
import { exampleId } from "../store/ids";
import type { Binding } from "../store/records/connectors";
import { exampleMemberId, KOMOREBI, LARKFIELD } from "./accounts";

const ADDRESSES: Record<ConnectorProvider, string> = {
  backlog: "komorebi.backlog.com",
  jira: "komorebi.atlassian.net",
  slack: "slack.com",
  google_drive: "drive.google.com",
  notion: "www.notion.so",
  zoho_crm: "crm.zoho.jp",
  dropbox: "www.dropbox.com",
};

const LARKFIELD_ADDRESSES = {
  ...ADDRESSES,
  backlog: "larkfield.backlog.com",
  jira: "larkfield.atlassian.net",
  zoho_crm: "crm.zoho.com",
};

/** Number of a member's account; the accounts of one member follow each other in the order of the providers. */
const NUMBERS = { "misaki.sato": 1, "kenta.suzuki": 11, "naoto.takahashi": 21, "emma.clarke": 31 };
type Owner = keyof typeof NUMBERS;

export const exampleBindingId = (owner: Owner, provider: ConnectorProvider): string =>
  exampleId("binding", NUMBERS[owner] + CONNECTOR_PROVIDERS.indexOf(provider));

export function seedConnectors({ store }: Service): void {
  const connect = (owner: Owner, provider: ConnectorProvider, binding: Partial<Binding> = {}) =>
    store.bindings.put({
      id: exampleBindingId(owner, provider),
      account_id: exampleId("account", NUMBERS[owner] + CONNECTOR_PROVIDERS.indexOf(provider)),
      member_id: exampleMemberId(KOMOREBI, owner),
      provider,
      account_address: ADDRESSES[provider],
      label: provider === "backlog" ? "komorebi" : "",
      connection: "connected",
      enabled: true,
      retained: false,
      defaults: { project: null, by_type: {} },
      ...binding,
    });

  connect("misaki.sato", "backlog", {
    defaults: {
      project: { project_id: "KMR", project_label: "マイページ刷新" },
      by_type: { task: { issue_type_id: "11", priority_id: "3" } },
    },
  });
  connect("misaki.sato", "jira", { connection: "expired" });
  connect("misaki.sato", "slack");
  connect("misaki.sato", "google_drive");
  connect("misaki.sato", "notion", { connection: "not_connected" });
  connect("misaki.sato", "zoho_crm", { retained: true });
  for (const provider of CONNECTOR_PROVIDERS) connect("kenta.suzuki", provider);
  connect("naoto.takahashi", "jira", { connection: "unsupported" });
  for (const provider of CONNECTOR_PROVIDERS) {
    connect("emma.clarke", provider, {
      member_id: exampleMemberId(LARKFIELD, "emma.clarke"),
      account_address: LARKFIELD_ADDRESSES[provider],
      label: provider === "backlog" ? "larkfield" : "",
    });
  }
}
