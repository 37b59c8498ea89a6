import { shareOf } from "../rules/meetings/share-state";
import { hashExamplePassword } from "../rules/people/passwords";
import type { Service } from "../service";
import { DAY, fromNow } from "../store/clock";
import { exampleId } from "../store/ids";

/** For the guests of the regular meeting. */
const PASSCODE = "482915";

export function seedShares({ store }: Service): void {
  const meeting = store.meetings.get(exampleId("meeting", 1));
  if (!meeting) return;
  const share = shareOf(store, meeting, "meeting");
  Object.assign(share, {
    version: 1,
    token: "komorebi-example-link",
    passcode: hashExamplePassword(PASSCODE),
    expires_at: fromNow(7 * DAY),
    settings: { ...share.settings, audience: "guest", transcript: true },
  });
}
