import {
  deleteMyTemplate,
  listMinutesTemplates,
  listMyTemplates,
} from "@rurove/api-client/resources/templates";
import { deletionTexts } from "../../saving/change-texts";
import type { Change } from "../../saving/send-change";
import { changed, changedPart } from "../../service/changed";
import { ignoreGone } from "../../service/refusal";
import type { TemplateCard } from "./template-cards";

/** Deletes one of the member's own. Where it was chosen or starred, another one holds then. */
export function templateRemoval({ key, name, template }: TemplateCard): Change<void> {
  const id = template?.id ?? "";
  return {
    of: key,
    texts: deletionTexts(name),
    send: (client) => deleteMyTemplate(client, id).catch(ignoreGone),
    ifLost: "again",
    onDone() {
      changedPart(listMyTemplates, (all) => all.filter((other) => other.id !== id));
      changed(listMinutesTemplates);
    },
  };
}
