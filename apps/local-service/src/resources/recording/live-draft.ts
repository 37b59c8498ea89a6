import {
  type getLiveDraftTicket,
  LIVE_DRAFT_LIMITS,
  type putLiveDraft,
} from "@rurove/api-client/resources/live-draft";
import { z } from "zod";
import { refuseOthers } from "../../rules/recording/recorder-lease";
import { recordedMeeting } from "../../rules/rights";
import { createTickets } from "../../server/create-tickets";
import { readBody } from "../../server/read-body";
import { conflict } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import { SECOND } from "../../store/clock";

const TICKET_SECONDS = 60;

const time = z.number().nullable();
const draftSchema = z.object({
  ticket: z.string(),
  tail: z
    .array(
      z.object({
        seq: z.number().int(),
        speaker_key: z.string(),
        t_start_ms: time,
        t_end_ms: time,
        text_original: z.string(),
        text_translation: z.string().nullable(),
      }),
    )
    .max(LIVE_DRAFT_LIMITS.tail),
  interim: z.array(z.object({ text: z.string(), speaker: z.string() })).max(LIVE_DRAFT_LIMITS.drafts),
  translation: z
    .array(z.object({ id: z.string(), source: z.string(), translated: z.string(), speaker: z.string() }))
    .max(LIVE_DRAFT_LIMITS.drafts),
});

/** What is being said but not stored yet, passed on to those who listen to a shared recording. */
export function createLiveDraft({ store, live }: Service): Resource {
  /** The meeting that each may speak of */
  const tickets = createTickets<string>(TICKET_SECONDS * SECOND);

  return {
    routes(api) {
      api.post("/sessions/:id/live-draft/ticket", async (c) => {
        const meeting = recordedMeeting(store, c.var.member, c.req.param("id"));
        const { recorder_id } = await readBody(c, z.object({ recorder_id: z.string().optional() }));
        if (meeting.status !== "recording") throw conflict();
        if (recorder_id) refuseOthers(meeting, recorder_id);
        const { ticket } = tickets.give(meeting.id);
        return c.json<AnswerTo<typeof getLiveDraftTicket>>({ ticket, expires_in: TICKET_SECONDS });
      });

      api.put("/sessions/:id/live-draft", async (c) => {
        const { id } = recordedMeeting(store, c.var.member, c.req.param("id"));
        const { ticket, ...draft } = await readBody(c, draftSchema);
        if (tickets.find(ticket) !== id) throw conflict();
        live.tell(id, { draft });
        return c.json<AnswerTo<typeof putLiveDraft>>({ listeners: live.count(id) });
      });
    },
  };
}
