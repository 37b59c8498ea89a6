import type { Tracker } from "@rurove/desktop-contract/connectors";
import type { MinutesItem } from "../drafting/minutes-item";
import type { Meeting } from "../store/records/meetings";

/** Follows the matter through later versions, as issues do. */
export const csvExportId = ({ id }: Meeting, { document_key }: MinutesItem, provider: Tracker): string =>
  `${id}.${document_key}.${provider}`;
