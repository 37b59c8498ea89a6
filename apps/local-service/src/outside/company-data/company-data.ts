import type { ConnectorChoice, ConnectorOptions } from "@rurove/api-client/resources/connectors";
import type { DestinationTarget } from "@rurove/api-client/resources/minutes-destinations";
import type { Destination, Tracker } from "@rurove/desktop-contract/connectors";

/** What a company has at the outside services before anything is sent there. */
export interface CompanyData {
  slackTeam: string;
  jiraSites: readonly [string, ...string[]];
  places: Record<Destination, DestinationTarget[]>;
  projects: ConnectorChoice[];
  /** The same in every project; the people to choose from are those of the folder. */
  choices: Record<Tracker, Omit<ConnectorOptions, "projects" | "assignees">>;
  /** Parents for new issues. */
  issues: ConnectorChoice[];
}
