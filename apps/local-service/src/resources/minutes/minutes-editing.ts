import { byItemField, ITEM_FIELDS } from "@rurove/api-client/item-fields";
import type { approveMinutes, postMinutesDraft } from "@rurove/api-client/resources/minutes";
import { ITEM_TYPES } from "@rurove/desktop-contract/paths";
import { z } from "zod";
import { writeItemSections } from "../../drafting/item-sections";
import type { MinutesItem } from "../../drafting/minutes-item";
import { placeItems, structuredMarkdown } from "../../drafting/structured-minutes";
import { vocabularyOf } from "../../drafting/vocabulary";
import { rateFirstApproval } from "../../rules/minutes/ratings";
import { reviewRecord } from "../../rules/minutes/review-record";
import { latestVersion } from "../../rules/minutes-versions";
import { memberByEmail } from "../../rules/people/find-member";
import { ownMeeting, visibleMeeting } from "../../rules/rights";
import { spokenLines } from "../../rules/transcript/spoken-lines";
import { transcriptCopy } from "../../rules/transcript/transcript-copy";
import { readBody } from "../../server/read-body";
import { conflict, found, invalid } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import { now } from "../../store/clock";
import { newId } from "../../store/ids";
import type { Meeting } from "../../store/records/meetings";
import type { Minutes } from "../../store/records/minutes";
import type { Member } from "../../store/records/people";

const LONGEST_TEXT = 10_000;
const optionalText = z.string().max(LONGEST_TEXT).nullable().default(null);

const itemSchema = z.object({
  /** Null for one that was just added. */
  id: z.string().nullable(),
  type: z.enum(ITEM_TYPES),
  title: z.string().trim().max(LONGEST_TEXT),
  detail: z
    .string()
    .max(LONGEST_TEXT)
    .nullish()
    .transform((text) => text ?? ""),
  ...byItemField(() => optionalText),
  document_key: z.string().nullish(),
});

const columnSchema = z.object({
  label: z.string(),
  field: z.enum(["title", "detail", ...ITEM_FIELDS]),
});
const blockSchema = z.discriminatedUnion("kind", [
  z.object({ kind: z.literal("text"), content: z.string() }),
  z.object({ kind: z.literal("item"), document_key: z.string() }),
  z.object({ kind: z.literal("table"), columns: z.array(columnSchema), rows: z.array(z.string()) }),
  z.object({
    kind: z.literal("group"),
    key: z.string(),
    title: z.string(),
    get blocks() {
      return z.array(blockSchema);
    },
  }),
]);
const structuredSchema = z.object({
  title: z.string(),
  metadata: z.array(z.object({ label: z.string(), value: z.string() })),
  sections: z.array(z.object({ key: z.string(), title: z.string(), blocks: z.array(blockSchema) })),
});

const draftSchema = z.object({
  version: z.number().int(),
  revision: z.number().int(),
  body_markdown: z.string(),
  structured_content: structuredSchema.nullable().default(null),
  items: z.array(itemSchema),
});
type Draft = z.infer<typeof draftSchema>;

/** Evidence and keys belong to the stored item; a page can neither add nor move them. */
const itemsOf = (draft: Draft, stored: Minutes, keepIds: boolean): MinutesItem[] =>
  draft.items.map(({ id, document_key, ...fields }) => {
    const known = id === null ? undefined : stored.items.find((item) => item.id === id);
    return {
      ...fields,
      id: known && keepIds ? known.id : newId(),
      document_key: known?.document_key ?? document_key ?? newId(),
      evidence_segment_ids: known?.evidence_segment_ids ?? [],
      evidence_quotes: known?.evidence_quotes ?? {},
      source_section: null,
      no_source: known?.no_source ?? false,
    };
  });

/** Correcting and approving minutes. */
export function createMinutesEditing(service: Service): Resource {
  const { store } = service;

  /** The latest version, if that is the one the caller has on screen. */
  const currentVersion = (meeting: Meeting, version: number, revision?: number): Minutes => {
    const latest = found(latestVersion(store, meeting.id));
    if (latest.version !== version || (revision !== undefined && latest.revision !== revision))
      throw conflict();
    return latest;
  };

  const save = (member: Member, meeting: Meeting, draft: Draft): void => {
    const latest = currentVersion(meeting, draft.version, draft.revision);
    if (meeting.status === "generating") throw conflict();
    const blank = draft.items.findIndex(({ title }) => title === "");
    if (blank >= 0) throw invalid({ type: "blank", loc: ["items", blank, "title"] });

    // A person's draft is saved over; what the AI wrote and what was approved is kept, with the new text above it.
    const over = latest.source === "user" && latest.status === "draft";
    const items = itemsOf(draft, latest, over);
    const words = vocabularyOf(latest.language);
    const spoken = new Map(spokenLines(meeting.transcript, words).map((line) => [line.id, line]));
    const content = {
      items: draft.structured_content ? placeItems(items, draft.structured_content) : items,
      structured_content: draft.structured_content,
      body_markdown: draft.structured_content
        ? structuredMarkdown(draft.structured_content, items, words)
        : writeItemSections(draft.body_markdown, items, words, spoken),
      saved_at: now(),
      saved_by: member.user_id,
    };
    if (over) {
      Object.assign(latest, content, { revision: latest.revision + 1 });
      return;
    }
    store.minutes.put({
      ...latest,
      ...content,
      id: newId(),
      version: latest.version + 1,
      status: "draft",
      source: "user",
      revision: 1,
      fallback: false,
      // After an approval everybody starts from the transcript as it is; a draft keeps counting from its own.
      transcript: latest.status === "approved" ? transcriptCopy(meeting.transcript) : latest.transcript,
      created_at: now(),
      approved_at: null,
      approved_by: null,
    });
  };

  const approve = (member: Member, meeting: Meeting, version: number, revision?: number): void => {
    const latest = currentVersion(meeting, version, revision);
    if (latest.status === "approved" || meeting.status === "generating") throw conflict();
    rateFirstApproval(store, member, latest);
    latest.status = "approved";
    // Its translations say the same as before.
    const translations = store.translations.where(
      (one) =>
        one.session_id === meeting.id &&
        one.minutes_version === latest.version &&
        one.revision === latest.revision,
    );
    // Whoever is still correcting the draft hears of it before a save takes the approval back.
    for (const counted of [latest, ...translations]) counted.revision += 1;
    latest.approved_at = now();
    latest.approved_by = member.user_id;
    latest.transcript = transcriptCopy(meeting.transcript);
  };

  return {
    routes(api) {
      api.post("/minutes/:id/draft", async (c) => {
        const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
        save(c.var.member, meeting, await readBody(c, draftSchema));
        return c.json<AnswerTo<typeof postMinutesDraft>>(reviewRecord(service, c.var.member, meeting));
      });

      api.post("/minutes/:id/approve", async (c) => {
        const meeting = ownMeeting(store, c.var.member, c.req.param("id"));
        const body = await readBody(
          c,
          z.object({ version: z.number().int(), revision: z.number().int().optional() }),
        );
        approve(c.var.member, meeting, body.version, body.revision);
        return c.json<AnswerTo<typeof approveMinutes>>(reviewRecord(service, c.var.member, meeting));
      });
    },

    levers(control) {
      control.post("/minutes", async (c) => {
        const body = await readBody(
          c,
          z.object({ id: z.string(), do: z.enum(["save", "approve"]), by: z.string() }),
        );
        const meeting = found(store.meetings.get(body.id));
        const latest = found(latestVersion(store, meeting.id));
        const member = memberByEmail(store, body.by);
        if (body.do === "approve") approve(member, meeting, latest.version);
        else save(member, meeting, latest);
        return c.json({});
      });
    },
  };
}
