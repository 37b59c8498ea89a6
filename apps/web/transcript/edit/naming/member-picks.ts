import { readStoredText, storeText } from "../../../lib/stored-text";

const MEMBER_PICKS_KEY = "dk.speakerNames.memberPicks";
const MEMBER_PICKS_SENT = 20;
const UUID = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i;

/** How often each member was chosen as a speaker on this computer. */
function loadMemberPicks(): Map<string, number> {
  const stored = parse(readStoredText(MEMBER_PICKS_KEY));
  if (typeof stored !== "object" || stored === null || Array.isArray(stored)) return new Map();
  return new Map(
    Object.entries(stored).filter(([id, count]) => UUID.test(id) && Number.isInteger(count) && count > 0),
  );
}

const parse = (text: string | null): unknown => {
  try {
    return JSON.parse(text ?? "null");
  } catch {
    return null;
  }
};

export function countMemberPick(id: string): void {
  if (!UUID.test(id)) return;
  const picks = loadMemberPicks();
  picks.set(id, (picks.get(id) ?? 0) + 1);
  storeText(MEMBER_PICKS_KEY, JSON.stringify(Object.fromEntries(picks)));
}

/** Most chosen first */
export const topMemberPicks = (): string[] =>
  [...loadMemberPicks()]
    .sort(([, a], [, b]) => b - a)
    .slice(0, MEMBER_PICKS_SENT)
    .map(([id]) => id);
