import type { ConnectorChoice, ConnectorOptions } from "@rurove/api-client/resources/connectors";
import type { DestinationTarget } from "@rurove/api-client/resources/minutes-destinations";
import type { ConnectorProvider, Destination, Tracker } from "@rurove/desktop-contract/connectors";

/** What a company has at the outside services before anything is sent there. */
export interface CompanyData {
  slackTeam: string;
  /** Addresses that the company's accounts can have; where it has none, they have that of the service. */
  sites: Record<ConnectorProvider, readonly string[]>;
  places: Record<Destination, DestinationTarget[]>;
  projects: ConnectorChoice[];
  /** The same in every project; the people to choose from are those of the folder. */
  choices: Record<Tracker, Omit<ConnectorOptions, "projects" | "assignees">>;
  /** Parents for new issues. */
  issues: ConnectorChoice[];
}
