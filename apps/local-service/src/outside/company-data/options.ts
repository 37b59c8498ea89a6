import type { ConnectorChoice } from "@rurove/api-client/resources/connectors";

/** Options that are sent by their names, as Jira wants them. */
export const named = (...labels: string[]): ConnectorChoice[] =>
  labels.map((label) => ({ value: label, label }));

/** Options that are sent by their numbers, as Backlog wants them. */
export const numbered = (first: number, ...labels: string[]): ConnectorChoice[] =>
  labels.map((label, index) => ({ value: String(first + index), label }));
