import type { MinutesRating, RatedField } from "@rurove/api-client/resources/minutes-feedback";

/** Up to this many stars somebody was not content, and is asked why. */
const ASKS_WHY_UP_TO = 3;

export const fieldsNeedingComment = ({ scores, comments }: Pick<MinutesRating, "scores" | "comments">) =>
  (Object.keys(scores) as RatedField[]).filter((field) => {
    const score = scores[field];
    return score != null && score <= ASKS_WHY_UP_TO && !comments[field]?.trim();
  });

export const isEmptyRating = ({ scores, comments, other }: MinutesRating): boolean =>
  Object.values(scores).every((score) => score == null) &&
  [...Object.values(comments), other].every((text) => !text?.trim());
