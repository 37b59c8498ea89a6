import type { Translated } from "../../catalog";
import type * as ja from "../../ja/common/org-time-zone";

export const orgTimeZone = {
  name: "{name}<zone> ({utc})</zone>",
  about: "About the time zone",
  tip: "This organization shows all dates and times in {utc}. The time zone is set when the organization starts using the service and can’t be changed later.",
} as const satisfies Translated<typeof ja.orgTimeZone>;
