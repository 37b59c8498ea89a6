import type { getMinutesReview } from "@rurove/api-client/resources/minutes";
import { z } from "zod";
import { reviewRecord } from "../../rules/minutes/review-record";
import { recordedMeeting, visibleMeeting } from "../../rules/rights";
import { readQuery } from "../../server/read-body";
import type { AnswerTo, Resource, Service } from "../../service";

/** Minutes, versions and transcript of a meeting in one record. */
export const createMinutesReview = (service: Service): Resource => ({
  routes(api) {
    api.get("/minutes/:id/review", (c) => {
      const { version } = readQuery(c, z.object({ version: z.coerce.number().int().min(1).optional() }));
      const meeting = recordedMeeting(service.store, c.var.member, c.req.param("id"), visibleMeeting);
      return c.json<AnswerTo<typeof getMinutesReview>>(reviewRecord(service, c.var.member, meeting, version));
    });
  },
});
