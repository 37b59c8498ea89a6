import {
  createMyTemplate,
  listMinutesTemplates,
  listMyTemplates,
  type MinutesTemplate,
  updateMyTemplate,
} from "@rurove/api-client/resources/templates";
import type { KeptDraft } from "../../kept-here/kept-draft";
import { newRequestId } from "../../lib/request-id";
import { wordsNow } from "../../saving/change-texts";
import { createSaving, type KeptText, type Saving } from "../../saving/create-saving";
import { changed, changedPart } from "../../service/changed";
import { isSavableTemplate } from "../format/flexible-template";
import { isSameTemplateText, joinTemplateTexts, type TemplateText, templateTextOf } from "./template-text";

/** The editors of templates go on with what one of them has left. */
export const LEFT_TEMPLATE = "template";

export interface TemplateSaving extends Saving<MinutesTemplate | null, TemplateText> {
  /** Only its editor knows whether the names in an outline may stay as they are. */
  setNamesValid(areValid: boolean): void;
}

interface TemplateSavingOptions {
  /** Null: the first save makes one */
  template: MinutesTemplate | null;
  /** The member's own before this began, so that one that was made without an answer is found among the others */
  known: readonly MinutesTemplate[];
  kept: KeptDraft<KeptText<TemplateText>>;
}

/** Saves a template of the member's own: the first time as a new one, then over itself. */
export function createTemplateSaving({ template, known, kept }: TemplateSavingOptions): TemplateSaving {
  let id = template?.id;
  let areNamesValid = true;
  const knownIds = new Set(known.map((other) => other.id));
  const sent: TemplateText[] = [];
  /** One that was given up may still arrive, after the next try has made the template. */
  const request_id = newRequestId();

  const saving: TemplateSaving = {
    ...createSaving<MinutesTemplate | null, TemplateText>(
      {
        async read(client) {
          const mine = await listMyTemplates(client);
          const isOurs = (other: MinutesTemplate) =>
            !knownIds.has(other.id) && sent.some((text) => isSameTemplateText(text, templateTextOf(other)));
          return mine.find((other) => other.id === id) ?? mine.find(isOurs) ?? null;
        },
        async save(text, over, client) {
          sent.push(text);
          const changes = {
            name: text.name.trim(),
            content: text.content,
            writing_guidance: text.writingGuidance.trim() || null,
          };
          return over
            ? updateMyTemplate(client, over.id, changes)
            : createMyTemplate(client, { ...changes, preset: text.preset, request_id });
        },
        texts({ name }) {
          const t = wordsNow("settings");
          const named = { name: name.trim() || t("templateScreens.untitled") };
          return {
            done: t("templateScreens.saved", named),
            failed: t("navigation.notSaved", { ...named, section: t("personalLabels.templates") }),
          };
        },
        editor: () => ({ kind: LEFT_TEMPLATE, saving }),
        // Neither request refuses an outdated text.
        readsFirst: true,
        textOf: templateTextOf,
        isSame: isSameTemplateText,
        join: joinTemplateTexts,
        isReady: ({ name, content }) => name.trim() !== "" && areNamesValid && isSavableTemplate(content),
        onStored(stored) {
          if (!stored) return;
          const earlier = id;
          id = stored.id;
          changedPart(listMyTemplates, (mine) => [
            stored,
            ...mine.filter((other) => other.id !== stored.id && other.id !== earlier),
          ]);
          // Who had chosen or starred it under its earlier name still has.
          if (earlier && earlier !== id) changed(listMinutesTemplates);
        },
      },
      template,
      kept,
    ),
    setNamesValid(areValid) {
      areNamesValid = areValid;
    },
  };
  return saving;
}
