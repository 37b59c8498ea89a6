import { Fragment, memo, type ReactNode } from "react";
import { formatRecordingTime } from "../../lib/format-recording-time";
import { isBlank, type LiveTranscriptLine } from "../lines";
import { ENDS_FULL_WIDTH } from "../sentence/mark-buttons";
import { Sentence } from "../sentence/sentence";
import { CardFrame, type CardLook } from "./card-frame";
import type { TextSide, TranscriptCard } from "./cards";
import { ComingCard } from "./coming-card";

interface FinalCardProps {
  card: TranscriptCard;
  look: CardLook;
  onToggleMark?: (key: string) => void;
  /** On phones, where nothing can be pointed at */
  onSelect?: (key: string) => void;
}

export const FinalCard = memo(function FinalCard({ card, look, onToggleMark, onSelect }: FinalCardProps) {
  const { lines, lead, target, tail } = card;
  const { t, translating } = look;
  if (lead.isComing) return <ComingCard look={look} startMs={lead.tStartMs} />;
  const showsOriginals = !look.hidesOriginals || target?.language === "original";
  const keyedSide: TextSide = showsOriginals ? "original" : "translation";

  const sentences = (side: TextSide) =>
    lines
      .filter((line) => side === "original" || !isBlank(line.translated))
      .map((line, index, shown) => {
        const { key } = line;
        const isKeyed = side === keyedSide;
        const isMarkable = isKeyed && line.seq !== undefined;
        return (
          <Fragment key={key}>
            {index > 0 && <Space after={textOf(shown[index - 1] as LiveTranscriptLine, side)} />}
            <Sentence
              lineKey={isKeyed ? key : undefined}
              text={textOf(line, side)}
              query={card.query}
              isTarget={target?.key === key && target.language === side}
              isMarked={card.marked.includes(key)}
              isRinged={card.ringed === key}
              isSelected={card.selected === key}
              isCited={card.cited === key && isKeyed}
              isTabStop={isMarkable && onToggleMark && card.isLast && index === shown.length - 1}
              onToggleMark={isMarkable ? onToggleMark : undefined}
              onPress={isMarkable ? onSelect : undefined}
            />
          </Fragment>
        );
      });

  const hasTranslation =
    lines.some((line) => !isBlank(line.translated)) || tail.some((draft) => !isBlank(draft.translated));
  const showsTranslation = hasTranslation && (translating || target?.language === "translation");
  return (
    <>
      {card.followsGap && <Separator>{look.gapText}</Separator>}
      {lines[0]?.epochBoundary && (
        <Separator>
          {t(lines[0].boundaryReason === "auto_renew" ? "streamAutoAdjusted" : "speakerRenumbered")}
        </Separator>
      )}
      <CardFrame
        look={look}
        speaker={lead.speaker}
        place={card.speaker}
        startMs={lead.tStartMs}
        isContinuing={card.isContinuing}
        isOutlined={target !== null}
        isRead={card.read !== null}
      >
        {(showsOriginals || tail.length > 0) && (
          <Original look={look}>
            {showsOriginals && sentences("original")}
            <Drafts texts={tail.map(({ source }) => source)} />
          </Original>
        )}
        {showsTranslation && (
          <Translation look={look}>
            {sentences("translation")}
            <Drafts texts={tail.map(({ translated }) => translated)} />
          </Translation>
        )}
      </CardFrame>
    </>
  );
});

/** What is copied of a card, without drawing it. */
export function textOfCard({ lines, lead, speaker }: TranscriptCard, look: CardLook): string {
  const side = (side: TextSide) =>
    lines
      .map((line) => textOf(line, side))
      .filter((text) => !isBlank(text))
      .join(" ");
  return [
    !look.hidesSpeakers && speaker >= 0 && String(speaker + 1),
    lead.tStartMs !== null && formatRecordingTime(lead.tStartMs),
    !look.hidesOriginals && side("original"),
    look.translating && side("translation"),
  ]
    .filter(Boolean)
    .join("\n");
}

const textOf = (line: LiveTranscriptLine, side: TextSide): string =>
  side === "original" ? line.text : (line.translated ?? "");

/** A full-width mark brings its own space; the one after it is there for those who copy the text. */
const Space = ({ after }: { after: string }) =>
  ENDS_FULL_WIDTH.test(after) ? <span className="tracking-[-0.3em]"> </span> : " ";

const Separator = ({ children }: { children: ReactNode }) => (
  <div className="flex items-center gap-3 py-2 text-ink-600 text-xs before:h-px before:min-w-4 before:flex-1 before:bg-ink-200 after:h-px after:min-w-4 after:flex-1 after:bg-ink-200">
    <span className="phrase text-center">{children}</span>
  </div>
);

/** What was said; smaller while its translation stands beside it. */
export const Original = ({ look, children }: { look: CardLook; children: ReactNode }) => (
  <p
    className={
      look.translating
        ? "text-pretty text-[length:var(--talk-source)] text-ink-600"
        : "text-pretty text-[length:var(--talk-source)]"
    }
  >
    {children}
  </p>
);

export const Translation = ({ look, children }: { look: CardLook; children: ReactNode }) => (
  <p className="mt-0.5 text-pretty text-[length:var(--talk-size)]">
    <span className="sr-only">{look.t("translatedLabel")} </span>
    {children}
  </p>
);

/** Words that may still change. */
export function Drafts({ texts }: { texts: readonly string[] }) {
  const said = texts.filter((text) => !isBlank(text)).join(" ");
  return said && <bdi className="text-ink-600"> {said}</bdi>;
}
