import type { getMinutesFeedback } from "@rurove/api-client/resources/minutes-feedback";
import type { Context } from "hono";
import { z } from "zod";
import { ratingOf } from "../../rules/minutes/ratings";
import { latestVersion, minutesVersion } from "../../rules/minutes-versions";
import { visibleMeeting } from "../../rules/rights";
import { readBody, readQuery } from "../../server/read-body";
import { found, unprocessable } from "../../server/refusal";
import type { AnswerTo, Env, Resource, Service } from "../../service";
import { DAY, fromNow, isPast } from "../../store/clock";
import { RATING_CRITERIA, type Rating } from "../../store/records/minutes";

const SNOOZE_MS = 7 * DAY;
/** Up to here a score needs a word of explanation. */
const LOW_SCORE = 3;

const score = z.number().int().min(1).max(5).nullable().default(null);
const comment = z.string().max(10_000).default("");
const ratingSchema = z.object({
  scores: z.object({ transcript: score, minutes: score, ux: score }),
  comments: z
    .object({ transcript: comment, minutes: comment, ux: comment })
    .default({ transcript: "", minutes: "", ux: "" }),
  other: comment,
});

const view = ({ due, snoozed_until, submitted, scores, comments, other }: Rating) => ({
  due: due && !submitted && (!snoozed_until || isPast(snoozed_until)),
  submitted,
  scores,
  comments,
  other,
});

/** How a member found a version of the minutes. */
export function createMinutesFeedback({ store }: Service): Resource {
  const rating = (c: Context<Env, "/minutes/:id/minutes-feedback">): Rating => {
    const { version } = readQuery(c, z.object({ version: z.coerce.number().int().min(1) }));
    const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
    return ratingOf(store, c.var.member, minutesVersion(store, meeting, version));
  };

  return {
    routes(api) {
      api.get("/minutes/:id/minutes-feedback", (c) =>
        c.json<AnswerTo<typeof getMinutesFeedback>>(view(rating(c))),
      );

      api.post("/minutes/:id/minutes-feedback", async (c) => {
        const stored = rating(c);
        const given = await readBody(c, ratingSchema);
        const texts = [...Object.values(given.comments), given.other];
        if (
          Object.values(given.scores).every((value) => value === null) &&
          texts.every((text) => !text.trim())
        ) {
          throw unprocessable("minutes_feedback.no_score");
        }
        const fields = RATING_CRITERIA.filter((criterion) => {
          const value = given.scores[criterion];
          return value !== null && value <= LOW_SCORE && !given.comments[criterion].trim();
        });
        if (fields.length > 0) throw unprocessable("minutes_feedback.comment_required", { fields });
        return c.json(view(store.ratings.put({ ...stored, ...given, submitted: true })));
      });

      api.post("/minutes/:id/minutes-feedback/snooze", (c) => {
        const stored = rating(c);
        return c.json(view(store.ratings.put({ ...stored, snoozed_until: fromNow(SNOOZE_MS) })));
      });
    },

    levers(control) {
      control.post("/feedback", async (c) => {
        const { id, due } = await readBody(c, z.object({ id: z.string(), due: z.boolean() }));
        const minutes = found(latestVersion(store, id));
        const recorder = store.meetings.get(id)?.created_by;
        const member = found(store.members.find(({ user_id }) => user_id === recorder));
        store.ratings.put({
          ...ratingOf(store, member, minutes),
          due,
          submitted: false,
          snoozed_until: null,
        });
        return c.json({});
      });
    },
  };
}
