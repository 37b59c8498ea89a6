import { type InterimDraft, isBlank, type TranslationDraft } from "../lines";
import { CardFrame, type CardLook } from "./card-frame";
import { Drafts, Original, Translation } from "./final-card";

interface DraftCardsProps {
  cards: readonly (readonly TranslationDraft[])[];
  look: CardLook;
  speakers: ReadonlyMap<string, number>;
  /** Whose words stand right above them */
  speakerBefore: string | undefined;
}

/** Translations that are still forming. */
export const DraftCards = ({ cards, look, speakers, speakerBefore }: DraftCardsProps) =>
  cards.map((drafts, index) => {
    const [first] = drafts;
    if (!first) return null;
    const before = index > 0 ? cards[index - 1]?.at(-1)?.speaker : speakerBefore;
    return (
      <CardFrame
        key={first.id}
        look={look}
        speaker={first.speaker}
        place={speakers.get(first.speaker) ?? -1}
        isContinuing={!isBlank(first.speaker) && before === first.speaker}
        isDraft
      >
        <Original look={look}>
          <Drafts texts={drafts.map(({ source }) => source)} />
        </Original>
        {drafts.some(({ translated }) => !isBlank(translated)) && (
          <Translation look={look}>
            <Drafts texts={drafts.map(({ translated }) => translated)} />
          </Translation>
        )}
      </CardFrame>
    );
  });

const INTERIM_PLACES = {
  desk: "pl-[105px] 3xl:pl-[121px]",
  phone: "px-4",
  tinted: "px-3.5",
  compact: "px-1 py-[7px]",
};

/** Words that are still being recognised. */
export const InterimLines = ({ lines, look }: { lines: readonly InterimDraft[]; look: CardLook }) =>
  lines.map(({ text }, index) => (
    <p
      // biome-ignore lint/suspicious/noArrayIndexKey: a line that is being said has nothing but its place
      key={index}
      className={`text-pretty pb-2 text-[length:var(--talk-source)] text-ink-600 italic leading-talk ${
        look.form === "compact" && !look.hidesSpeakers ? "py-[7px] pl-[52px]" : INTERIM_PLACES[look.form]
      }`}
    >
      {text}
    </p>
  ));
