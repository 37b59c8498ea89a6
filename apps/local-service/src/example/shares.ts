import { hashExamplePassword } from "../rules/people/passwords";
import { shareOf, shareUrl } from "../rules/sharing/share-state";
import type { Service } from "../service";
import { DAY, fromNow } from "../store/clock";
import { exampleId } from "../store/ids";

const SHARE = { id: exampleId("share", 1), token: "komorebi-example-link" };

/** For the guests of the regular meeting. */
export const EXAMPLE_PASSCODE = "482915";
export const EXAMPLE_LINK = shareUrl(SHARE);

export function seedShares({ store }: Service): void {
  const meeting = store.meetings.get(exampleId("meeting", 1));
  if (!meeting) return;
  const share = shareOf(store, meeting, "meeting", SHARE.id);
  Object.assign(share, {
    version: 1,
    token: SHARE.token,
    passcode: hashExamplePassword(EXAMPLE_PASSCODE),
    expires_at: fromNow(7 * DAY),
    settings: { ...share.settings, audience: "guest", transcript: true },
  });
}
