import { listConnectors } from "@rurove/api-client/resources/connectors";
import { getNewSessionContext } from "@rurove/api-client/resources/sessions";
import { getDraftFromNotesCapability } from "@rurove/api-client/resources/templates";
import { enabledConnectorProviders } from "../../connectors/enabled-connectors";
import { useAnswer } from "../../service/use-answer";

/** What the member has beyond the plan. What can't be found out isn't promised. */
export function useAddOns(hasSeat: boolean) {
  const { data: meetings } = useAnswer(getNewSessionContext);
  const { data: fromNotes } = useAnswer(getDraftFromNotesCapability);
  const { data: connectors } = useAnswer(listConnectors);
  const isOn = {
    translation: hasSeat && meetings?.capabilities.translation,
    import_audio: hasSeat && meetings?.import_audio,
    meeting_bot: hasSeat && meetings?.meeting_bot_reason === null,
    template_from_notes: hasSeat && fromNotes?.enabled,
    connectors: connectors?.enabled && enabledConnectorProviders(connectors).length > 0,
  };
  return (Object.keys(isOn) as (keyof typeof isOn)[]).filter((name) => isOn[name]);
}
