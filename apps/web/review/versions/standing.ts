import type { MinutesReview, MinutesVersion } from "@rurove/api-client/resources/minutes";

/** Where the version on the screen stands among the others. */
export interface Standing {
  isLatest: boolean;
  latest: MinutesVersion | undefined;
  /** The approved version that a draft would replace */
  approved: number | null;
}

export function standingOf({ versions, minutes }: Pick<MinutesReview, "versions" | "minutes">): Standing {
  const [latest] = versions;
  const approved = versions.find(({ status }) => status === "approved")?.version ?? null;
  return { isLatest: !latest || minutes?.version === latest.version, latest, approved };
}
