import type { ItemDraft } from "./item-draft";

/** Fields that are empty or were refused, and the draft that had them so */
export interface MissingMarks {
  keys: readonly string[];
  draft: ItemDraft;
}

const valueIn = ({ config, reconciliation, existingOutboxId }: ItemDraft, key: string) => {
  if (key === "reconciliation") return reconciliation;
  return key === "existing_outbox_id" ? existingOutboxId : config[key];
};

/** A field is asked for until it has another value. */
export const stillMissing = (marks: MissingMarks | undefined, draft: ItemDraft): string[] =>
  marks?.keys.filter((key) => valueIn(draft, key) === valueIn(marks.draft, key)) ?? [];
