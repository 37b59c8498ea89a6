import { SEARCH_MAX_LENGTH } from "@rurove/api-client/resources/search";
import type {
  addTranscriptMark,
  listSpeakerNameOptions,
  listTranscriptMarks,
  searchTranscript,
} from "@rurove/api-client/resources/transcript";
import { z } from "zod";
import { colleagues, person } from "../../rules/people/colleagues";
import { ownMeeting, visibleMeeting } from "../../rules/rights";
import { foundSegment, searchSegments } from "../../rules/transcript/found-segment";
import { cursorPage, pageOf } from "../../server/paging";
import { readBody, readQuery } from "../../server/read-body";
import { conflict, found } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import type { User } from "../../store/records/people";

const cursor = z.string().optional();

/** Finding and marking what was said, and the people who may have said it. */
export function createTranscript({ store }: Service): Resource {
  return {
    routes(api) {
      api.get("/transcript/sessions/:id/search", (c) => {
        const { transcript } = visibleMeeting(store, c.var.member, c.req.param("id"));
        const query = readQuery(
          c,
          z.object({
            q: z.string().min(1).max(SEARCH_MAX_LENGTH),
            cursor,
            limit: z.coerce.number().int().min(1).max(200).default(30),
          }),
        );
        if (query.cursor && !/^\d+$/.test(query.cursor)) throw conflict();
        return c.json<AnswerTo<typeof searchTranscript>>(searchSegments(transcript.segments, query));
      });

      const marks = "/transcript/sessions/:id/marks";
      api.get(marks, (c) => {
        const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
        const marked = new Set(meeting.marks[c.var.member.user_id]);
        return c.json<AnswerTo<typeof listTranscriptMarks>>({
          marks: meeting.transcript.segments.filter(({ id }) => marked.has(id)).map(foundSegment),
        });
      });

      api.post(marks, async (c) => {
        const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
        const wish = await readBody(
          c,
          z.union([z.object({ segment_id: z.string() }), z.object({ seq: z.number().int() })]),
        );
        const { segments } = meeting.transcript;
        const segment =
          "segment_id" in wish
            ? found(segments.find(({ id }) => id === wish.segment_id))
            : segments.find(({ seq }) => seq === wish.seq);
        // Marked while it was still being spoken: the page asks again until the sentence is stored.
        if (!segment) throw conflict("transcript_marks.segment_not_saved");
        const { user_id } = c.var.member;
        meeting.marks[user_id] = [...new Set(meeting.marks[user_id]).add(segment.id)];
        return c.json<AnswerTo<typeof addTranscriptMark>>(foundSegment(segment));
      });

      api.delete(`${marks}/:segment`, (c) => {
        const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
        const { user_id } = c.var.member;
        meeting.marks[user_id] = (meeting.marks[user_id] ?? []).filter((id) => id !== c.req.param("segment"));
        return c.json({});
      });

      api.get("/sessions/:id/speaker-name-options", (c) => {
        const { member, user } = c.var;
        ownMeeting(store, member, c.req.param("id"));
        const { q, ...page } = readQuery(c, z.object({ q: z.string().default(""), ...cursorPage(50) }));
        const first = c.req.queries("ids") ?? [];
        const place = ({ id }: User) => (first.includes(id) ? first.indexOf(id) : first.length);
        const users = colleagues(store, member, q).sort((a, b) => place(a) - place(b));
        const { rows, next_cursor } = pageOf(users, page);
        return c.json<AnswerTo<typeof listSpeakerNameOptions>>({
          me: person(user),
          users: rows.map(person),
          next_cursor,
          total: users.length,
        });
      });
    },
  };
}
