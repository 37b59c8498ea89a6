import { CONNECTOR_PROVIDERS, type ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { CONNECTOR_HOSTS } from "@rurove/desktop-contract/settings";
import { companyDataFor } from "../outside/company-data/company-data-for";
import type { Service } from "../service";
import { exampleId } from "../store/ids";
import type { Binding } from "../store/records/connectors";
import { exampleMemberId, KOMOREBI, LARKFIELD } from "./accounts";

/** Number of a member's account; the accounts of one member follow each other in the order of the providers. */
const NUMBERS = { "misaki.sato": 1, "kenta.suzuki": 101, "naoto.takahashi": 201, "emma.clarke": 301 };
type Owner = keyof typeof NUMBERS;

export const exampleBindingId = (owner: Owner, provider: ConnectorProvider): string =>
  exampleId("binding", NUMBERS[owner] + CONNECTOR_PROVIDERS.indexOf(provider));

export function seedConnectors({ store }: Service): void {
  const connect = (owner: Owner, provider: ConnectorProvider, binding: Partial<Binding> = {}) => {
    const member_id = exampleMemberId(owner === "emma.clarke" ? LARKFIELD : KOMOREBI, owner);
    const { sites, slackTeam } = companyDataFor(store, { member_id });
    store.bindings.put({
      id: exampleBindingId(owner, provider),
      account_id: exampleId("account", NUMBERS[owner] + CONNECTOR_PROVIDERS.indexOf(provider)),
      member_id,
      provider,
      account_address: sites[provider][0] ?? CONNECTOR_HOSTS[provider][0],
      label: provider === "backlog" ? slackTeam : "",
      connection: "connected",
      enabled: true,
      retained: false,
      defaults: { project: null, by_type: {} },
      ...binding,
    });
  };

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
  connect("naoto.takahashi", "jira", { connection: "unsupported" });
  for (const provider of CONNECTOR_PROVIDERS) {
    connect("kenta.suzuki", provider);
    connect("emma.clarke", provider);
  }
}
