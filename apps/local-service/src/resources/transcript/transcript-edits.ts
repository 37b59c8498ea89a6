import {
  type postTranscriptEdits,
  SENTENCE_MAX_LENGTH,
  type undoTranscriptEdit,
} from "@rurove/api-client/resources/transcript";
import { z } from "zod";
import { ownMeeting } from "../../rules/rights";
import { type EditResult, editTranscript, undoEdit } from "../../rules/transcript/edit-transcript";
import { segmentView, transcriptLock, transcriptState } from "../../rules/transcript/transcript-view";
import { refuseWhilePaused } from "../../server/incidents";
import { readBody } from "../../server/read-body";
import { conflict } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import type { Meeting } from "../../store/records/meetings";
import type { Member } from "../../store/records/people";

const oneLine = z
  .string()
  .max(SENTENCE_MAX_LENGTH)
  .regex(/^[^\r\n]*$/);
const ids = z.array(z.string()).min(1);
const target = { segment_id: z.string(), expected_text: z.string() };

const editSchema = z.discriminatedUnion("kind", [
  z.object({ kind: z.literal("edit"), ...target, text: oneLine }),
  z.object({ kind: z.literal("revert"), ...target }),
  z.object({ kind: z.enum(["cut", "uncut"]), segment_ids: ids }),
  z.object({
    kind: z.literal("replace"),
    query: z.string().refine((text) => text.trim() !== ""),
    replacement: oneLine,
    targets: z.array(z.object(target)).min(1),
  }),
  z.object({
    kind: z.literal("speaker"),
    from: z.string(),
    segment_ids: ids.nullable(),
    to: z.union([
      z.object({ key: z.string().min(1) }),
      z.object({ name: z.string().trim().min(1).max(200) }),
    ]),
  }),
  z.object({ kind: z.literal("speaker_reset"), key: z.string() }),
]);

/** Corrections of what was recognised, and of who said it. */
export function createTranscriptEdits(service: Service): Resource {
  const { store } = service;

  const editable = (member: Member, id: string): Meeting => {
    const meeting = ownMeeting(store, member, id);
    const reason = transcriptLock(store, member, meeting);
    if (reason) throw conflict("transcript_edit_blocked", { reason });
    refuseWhilePaused(service, "transcript_edit");
    return meeting;
  };
  const answer = ({ transcript }: Meeting, { segments, revision }: EditResult) => ({
    segments: segments.map(segmentView),
    state: transcriptState(transcript),
    revision,
  });

  return {
    routes(api) {
      api.post("/sessions/:id/transcript-edits", async (c) => {
        const meeting = editable(c.var.member, c.req.param("id"));
        return c.json<AnswerTo<typeof postTranscriptEdits>>(
          answer(meeting, editTranscript(meeting.transcript, await readBody(c, editSchema))),
        );
      });

      api.post("/sessions/:id/transcript-edits/undo", async (c) => {
        const meeting = editable(c.var.member, c.req.param("id"));
        const { revision } = await readBody(c, z.object({ revision: z.string() }));
        const result = undoEdit(meeting.transcript, revision);
        return c.json<AnswerTo<typeof undoTranscriptEdit>>({
          ...answer(meeting, result),
          skipped: result.skipped,
        });
      });
    },
  };
}
