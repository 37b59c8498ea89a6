import type { MemberOption } from "@rurove/api-client/resources/transcript";
import type { SpeakerLabel } from "../../speakers/resolve-speaker-labels";
import type { FoundMembers } from "./create-member-search";
import type { ShownSpeaker, SpeakerChoice } from "./create-naming";
import { type CheckedName, checkSpeakerName, speakerNameKey } from "./speaker-names";

export interface MemberRow extends CheckedName {
  member: MemberOption;
  isMe: boolean;
}

/** What a speaker picker offers, in the order in which it is listed. */
export interface SpeakerChoices {
  named: readonly ShownSpeaker[];
  members: readonly MemberRow[];
  /** How many members there are beyond these; 0 when that's all */
  more: number;
  added: CheckedName | null;
  unnamed: readonly ShownSpeaker[];
}

interface ChoicesOptions extends FoundMembers {
  typed: string;
  /** What was typed as far as an input method has finished it */
  query: string;
  isExpanded: boolean;
  /** Of the meeting, without the one who is being changed */
  others: readonly ShownSpeaker[];
  usedNames: readonly string[];
  numberText: (label: SpeakerLabel) => string;
}

export function speakerChoices({
  typed,
  query,
  isExpanded,
  others,
  usedNames,
  numberText,
  options,
  answered,
  everybody,
}: ChoicesOptions): SpeakerChoices {
  const key = speakerNameKey(query);
  const matches = (text: string | null) => text !== null && speakerNameKey(text).includes(key);
  const found = others.filter(({ label }) => matches(label.name) || matches(numberText(label)));

  const used = new Set(usedNames.map(speakerNameKey));
  const { me = null, users = [], next = null, total = 0 } = options ?? {};
  const isAvailable = ({ display_name }: MemberOption) => !used.has(speakerNameKey(display_name));
  const known = users.filter(({ id }) => id !== me?.id);
  const showsAll = isExpanded || query !== "";
  const members = [...(me ? [me] : []), ...(showsAll ? known : [])]
    .filter((member) => isAvailable(member) && (matches(member.display_name) || matches(member.email)))
    .map((member) => ({ ...checkSpeakerName(member.display_name), member, isMe: member.id === me?.id }));
  // The one who asks may be among the others too, and is counted there.
  const unavailable = users.filter((user) => user.id === me?.id || !isAvailable(user)).length;
  const hidden = showsAll ? (next ? total - users.length : 0) : total - unavailable;

  const added = checkSpeakerName(typed);
  const names = everybody ?? [...(me ? [me] : []), ...users];
  const isTaken = used.has(key) || names.some(({ display_name }) => speakerNameKey(display_name) === key);
  const isKnownToBeNew = !isTaken && (everybody !== null || answered === query);

  return {
    named: found.filter(({ label }) => label.name !== null),
    members,
    more: Math.max(0, hidden),
    added: query !== "" && added.name !== "" && isKnownToBeNew ? added : null,
    unnamed: found.filter(({ label }) => label.name === null),
  };
}

/** What Enter chooses: the first that can be chosen. */
export function firstChoice({ named, members, added, unnamed }: SpeakerChoices): SpeakerChoice | null {
  const member = members.find(({ problem }) => problem === null);
  if (named[0]) return { to: { key: named[0].label.key } };
  if (member) return { to: { name: member.name }, member: member.member.id };
  if (added?.problem === null) return { to: { name: added.name } };
  return unnamed[0] ? { to: { key: unnamed[0].label.key } } : null;
}
