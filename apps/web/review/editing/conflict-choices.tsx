import { isItemType, type MinutesProfile } from "@rurove/api-client/minutes-profiles";
import { diffWords } from "diff";
import { useEffect, useMemo, useRef } from "react";
import { useItemFields } from "../../document/use-item-fields";
import { detectMinutesProfile, itemHeadingOf } from "../../document/vocabulary";
import { useTranslations } from "../../messages";
import { RadioButton } from "../../ui";
import type { Choice, Difference } from "./differences";
import type { ConflictChoice } from "./use-conflict-choice";

interface ConflictChoicesProps {
  conflict: ConflictChoice;
  bodyMarkdown: string;
  fontSize: number;
}

/** In the place of the minutes: both texts, wherever two members have changed the same. */
export function ConflictChoices({ conflict, bodyMarkdown, fontSize }: ConflictChoicesProps) {
  const t = useTranslations("common.review.conflict");
  const profile = useMemo(() => detectMinutesProfile(bodyMarkdown), [bodyMarkdown]);
  const area = useRef<HTMLDivElement>(null);
  useEffect(() => area.current?.querySelector("input")?.focus(), []);
  return (
    <div ref={area} style={{ fontSize }} className="flex flex-col gap-6">
      {conflict.differences.map((difference) => (
        <DifferenceChoice key={difference.id} difference={difference} profile={profile} conflict={conflict} />
      ))}
      <p className="phrase text-ink-600 text-xs">{t("others")}</p>
    </div>
  );
}

interface DifferenceChoiceProps {
  difference: Difference;
  profile: MinutesProfile;
  conflict: ConflictChoice;
}

function DifferenceChoice({ difference, profile, conflict }: DifferenceChoiceProps) {
  const t = useTranslations("common.review.conflict");
  const { id, from } = difference;
  const { name, choices, choose } = conflict;
  const option = (choice: Choice, whose: string) => (
    <RadioButton
      layout="row"
      name={id}
      checked={choices[id] === choice}
      onChange={() => choose(id, choice)}
      className="[&>span]:flex-1"
      label={
        <span className="grid gap-x-4 sm:grid-cols-[6em_minmax(0,1fr)]">
          <span className="text-ink-600 text-xs leading-[inherit]">{whose}</span>
          <ChangedWords from={from} words={wordsOf(difference, choice, profile) ?? t("removed")} />
        </span>
      }
    />
  );
  return (
    <fieldset className="flex min-w-0 flex-col gap-2">
      <PlaceName difference={difference} />
      {option("mine", t("mine"))}
      {option("theirs", name)}
    </fieldset>
  );
}

/** The section, or the field with the item that it belongs to */
function PlaceName({ difference: { place } }: { difference: Difference }) {
  const t = useTranslations("common.review");
  const { labels } = useItemFields();
  const itemLabels = { ...labels, title: t("itemTitle"), detail: t("itemDetail"), type: t("changeType") };
  const [name, of] =
    place.kind === "text"
      ? [place.section ?? t("documentBody"), place.heading]
      : [place.field ? itemLabels[place.field] : t("itemSection"), place.title];
  return (
    <legend className="mb-2 flex flex-wrap items-baseline gap-x-2">
      <span className="font-semibold">{name}</span>
      {of && <span className="text-ink-600">{of}</span>}
    </legend>
  );
}

function wordsOf({ place, ...words }: Difference, choice: Choice, profile: MinutesProfile): string | null {
  const text = words[choice];
  const isType = place.kind === "item" && place.field === "type";
  return isType && isItemType(text) ? itemHeadingOf(profile, text) : text;
}

/** Finds words in languages without spaces, too. */
const segmenter = new Intl.Segmenter(undefined, { granularity: "word" });

/** Bold is what was changed. */
const ChangedWords = ({ from, words }: { from: string; words: string }) => (
  <span className="whitespace-pre-line">
    {diffWords(from, words, { intlSegmenter: segmenter }).map(({ added, removed, value }, index) => {
      if (removed) return null;
      // biome-ignore lint/suspicious/noArrayIndexKey: the words have no other name, and never move
      return added ? <strong key={index}>{value}</strong> : value;
    })}
  </span>
);
