import { useMemo, useState } from "react";
import { useTranslations } from "../../messages";
import type { Choice, Difference } from "./differences";
import { joinMinutes } from "./join-minutes";
import { beginEdit, type MinutesEdit } from "./minutes-edit";
import { useIsMe } from "./use-is-me";
import type { MinutesConflict } from "./use-minutes-editing";

export interface ConflictChoice {
  /** Who has changed the same, or where: on a screen of one's own */
  name: string;
  isOwn: boolean;
  differences: readonly Difference[];
  choices: Readonly<Record<string, Choice>>;
  /** How many places are still to be chosen */
  left: number;
  choose(id: string, choice: Choice): void;
  chooseAll(choice: Choice): void;
  /** What the choices make of both texts */
  joined: MinutesEdit;
}

/** Which of two texts is taken where both were changed. Until it is saved everything can be chosen anew. */
export function useConflictChoice(conflict: MinutesConflict | null): ConflictChoice | null {
  const t = useTranslations("common.review.conflict");
  const [choices, setChoices] = useState<Readonly<Record<string, Choice>>>({});
  const isMe = useIsMe();
  const joined = useMemo(
    () =>
      conflict?.stored.minutes
        ? joinMinutes([conflict.from, conflict.mine, beginEdit(conflict.stored.minutes)], choices)
        : null,
    [conflict?.from, conflict?.mine, conflict?.stored, choices],
  );
  if (!conflict || !joined) return null;
  const { differences, edit } = joined;
  const name = conflict.stored.versions[0]?.by_name;
  const isOwn = isMe(name);
  const nameOfOther = name ? t("named", { name }) : t("somebody");
  return {
    name: isOwn ? t("otherScreen") : nameOfOther,
    isOwn,
    differences,
    choices,
    left: differences.filter(({ id }) => !choices[id]).length,
    choose: (id, choice) => setChoices({ ...choices, [id]: choice }),
    chooseAll: (choice) => setChoices(Object.fromEntries(differences.map(({ id }) => [id, choice]))),
    joined: edit,
  };
}
