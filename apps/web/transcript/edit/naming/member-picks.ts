import { readChoice, storeChoice, storedChoice, storedMembers } from "../../../lib/stored-choice";

const MEMBER_PICKS_SENT = 20;
const UUID = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i;

const isPick = (pick: [id: string, count: unknown]): pick is [string, number] =>
  UUID.test(pick[0]) && Number.isInteger(pick[1]) && Number(pick[1]) > 0;

/** How often each member was chosen as a speaker on this computer. */
export const memberPicks = storedChoice(
  "dk.speakerNames.memberPicks",
  (stored) => new Map(Object.entries(storedMembers(stored)).filter(isPick)),
  (picks) => JSON.stringify(Object.fromEntries(picks)),
);

export function countMemberPick(id: string): void {
  if (!UUID.test(id)) return;
  const picks = readChoice(memberPicks);
  storeChoice(memberPicks, picks.set(id, (picks.get(id) ?? 0) + 1));
}

/** Most chosen first */
export const topMemberPicks = (): string[] =>
  [...readChoice(memberPicks)]
    .sort(([, a], [, b]) => b - a)
    .slice(0, MEMBER_PICKS_SENT)
    .map(([id]) => id);
