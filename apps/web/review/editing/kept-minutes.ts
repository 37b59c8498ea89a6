import { byItemField } from "@rurove/api-client/item-fields";
import type { MinutesBlock, MinutesItem, StructuredMinutes } from "@rurove/api-client/resources/minutes";
import { ITEM_TYPES } from "@rurove/desktop-contract/paths";
import { among } from "@rurove/desktop-contract/record";
import { BODY_LINE_KINDS, type BodyLine } from "../../document/minutes-body";
import type { KeptPlace } from "../../kept-here/kept-place";
import {
  boolean,
  type Complete,
  choiceOf,
  kindOf,
  listOf,
  mapOf,
  nullable,
  number,
  only,
  optional,
  orElse,
  orNull,
  recordOf,
  text,
} from "../../lib/complete";
import { completeKeptText } from "../../saving/complete-kept-text";
import type { KeptText } from "../../saving/create-saving";
import type { MinutesEdit } from "./minutes-edit";

const line = recordOf<BodyLine>({
  key: number,
  kind: only(among(BODY_LINE_KINDS)),
  before: text,
  text,
  after: text,
  written: optional(text),
});

const item = recordOf<MinutesItem>({
  ...byItemField(() => nullable(text)),
  id: nullable(text),
  type: choiceOf(ITEM_TYPES, "other"),
  title: text,
  detail: orElse(text, ""),
  evidence_segment_ids: orElse(listOf(text), []),
  evidence_quotes: orElse(mapOf(text), {}),
  document_key: text,
  source_section: nullable(text),
  no_source: orElse(boolean, false),
  saved: orElse(boolean, false),
});

const blocks: Complete<MinutesBlock[]> = (stored) => listOf(block)(stored);
const block = kindOf<MinutesBlock>({
  text: recordOf({ kind: only(among(["text"])), content: text }),
  item: recordOf({ kind: only(among(["item"])), document_key: text }),
  group: recordOf({ kind: only(among(["group"])), key: text, title: text, blocks }),
  table: recordOf({
    kind: only(among(["table"])),
    columns: listOf(recordOf<{ label: string; field: string }>({ label: text, field: text })),
    rows: listOf(text),
  }),
});

const document = recordOf<StructuredMinutes>({
  title: text,
  metadata: listOf(recordOf<StructuredMinutes["metadata"][number]>({ label: text, value: text })),
  sections: listOf(recordOf<StructuredMinutes["sections"][number]>({ key: text, title: text, blocks })),
});

const edit = recordOf<MinutesEdit>({
  lines: listOf(line),
  document: orNull(document),
  items: listOf(item),
  removed: orElse(listOf(text), []),
  revises: nullable(number),
});

/** Corrections that nobody has saved yet. */
export const keptMinutes = (sessionId: string): KeptPlace<KeptText<MinutesEdit>> => ({
  kind: "minutes",
  sessionId,
  complete: completeKeptText(edit),
});
