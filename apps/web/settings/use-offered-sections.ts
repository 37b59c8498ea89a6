import { listAssistantSuggestions } from "@rurove/api-client/resources/assistant-suggestions";
import { listConnectors, type OrgConnectorList } from "@rurove/api-client/resources/connectors";
import { useState } from "react";
import { enabledConnectorBindings, enabledConnectorProviders } from "../connectors/enabled-connectors";
import { useAnswer } from "../service/use-answer";

/** Undefined until it is known. */
export type OfferedSections = Readonly<Partial<Record<"assistant" | "connectors", boolean>>>;

/** What the organisation may have switched off. It is asked at every opening; until then the last answer holds. */
export function useOfferedSections(isOpen: boolean): OfferedSections {
  const connectors = useAnswer(isOpen ? listConnectors : null).data;
  const assistant = useAnswer(isOpen ? listAssistantSuggestions : null).data;
  return {
    connectors: useLastKnown(connectors && hasConnectors(connectors)),
    assistant: useLastKnown(assistant?.enabled),
  };
}

const hasConnectors = (list: OrgConnectorList): boolean =>
  (list.enabled !== false && enabledConnectorProviders(list).length > 0) ||
  enabledConnectorBindings(list).length > 0;

function useLastKnown<Value>(value: Value | undefined): Value | undefined {
  const [known, setKnown] = useState(value);
  if (value !== undefined && value !== known) setKnown(value);
  return value ?? known;
}
