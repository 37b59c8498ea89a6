import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import type { MessageGroup } from "../messages/message-keys";

/** Groups below `connectors` that say why something didn't arrive */
type Explaining<Group> = Group extends `connectors.${infer Own}.reasons` ? Own : never;

/** Where each service is spoken of in its own words, below `connectors` */
export const PROVIDER_TEXTS = {
  backlog: "execution",
  jira: "execution",
  slack: "sendTo.slackModal",
  google_drive: "sendTo.driveModal",
  notion: "sendTo.notionModal",
  zoho_crm: "sendTo.zohoModal",
  dropbox: "sendTo.dropboxModal",
} as const satisfies Readonly<Record<ConnectorProvider, Explaining<MessageGroup>>>;
