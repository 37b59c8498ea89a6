import { clsx } from "clsx";
import {
  type CSSProperties,
  type KeyboardEvent,
  useCallback,
  useDeferredValue,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { useIsPhone, useIsWide } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { TranscriptList } from "../../ui/transcript/transcript-list";
import { type DisplayPreferences, LIVE_TRANSCRIPT_DISPLAY } from "../display";
import { type InterimDraft, isBlank, type LiveTranscriptLine, type TranslationDraft } from "../lines";
import type { CardLook } from "./card-frame";
import { createCardKeeper, makeCards, type SearchTarget, type TranscriptCard } from "./cards";
import { FinalCard, textOfCard } from "./final-card";
import { countLiveTail, groupDraftCards, groupParagraphs } from "./group-paragraphs";
import { DraftCards, InterimLines } from "./live-tail";
import { numberSpeakers } from "./speaker-numbers";
import { TouchMark } from "./touch-mark";

const MARK_FLASH_MS = 1500;

/** The member's marks, as a view needs them. */
export interface TranscriptMarking {
  isMarked(line: LiveTranscriptLine): boolean;
  onToggle(line: LiveTranscriptLine): void;
  /** A line to go to; each new record asks once */
  target: { key: string } | null;
}

export interface LiveTranscriptViewProps extends Partial<DisplayPreferences> {
  /** In order; the same list, and the same lines in it, as long as they haven't changed */
  finals: readonly LiveTranscriptLine[];
  /** What is being said; several people may speak at once */
  interim: readonly InterimDraft[];
  translationDrafts?: readonly TranslationDraft[];
  translating: boolean;
  fontSize: number;
  /** In a small window */
  compact?: boolean;
  /** Seen through: what lies behind the window must not drown the words */
  seeThrough?: boolean;
  speakerLabels?: boolean;
  /** Voices that are numbered first, in this order */
  speakerOrder?: readonly string[];
  /** From edge to edge on phones */
  bleed?: boolean;
  /** The line that an answer of the assistant rests on */
  highlight?: string | null;
  searchQuery?: string;
  searchTarget?: SearchTarget | null;
  marking?: TranscriptMarking;
  /** In the speakers' colours */
  tint?: boolean;
  /** The line that is read aloud */
  readingKey?: string | null;
  /** On a phone that records */
  phoneRecording?: boolean;
  /** Width of the column, and the space around it */
  contentClassName?: string;
}

const NO_DRAFTS: readonly never[] = [];

/** A transcript that grows while people speak. */
export function LiveTranscriptView(props: LiveTranscriptViewProps) {
  const { finals, translating, cardMode = "sentence", presentationEpoch = 0, fontSize } = props;
  const { highlight = null, searchTarget = null, marking: givenMarking, readingKey = null } = props;
  const { contentMode = "bilingual", speakerOrder, compact = false } = props;
  const t = useTranslations("common.live");
  const look = useCardLook(props);
  const marking = compact ? undefined : givenMarking;
  const markTarget = marking?.target ?? null;

  const [selected, setSelected] = useState<string | null>(null);
  const ringed = useFlash(markTarget);
  const jump = useLatestJump(searchTarget, markTarget, highlight);
  const [seenMark, setSeenMark] = useState(markTarget);
  if (seenMark !== markTarget) {
    setSeenMark(markTarget);
    setSelected(null);
  }

  const lineKeys = useMemo(() => finals.filter(({ isComing }) => !isComing).map(({ key }) => key), [finals]);
  const finalSpeakers = useMemo(
    () => numberSpeakers(speakerOrder, new Set(finals.map(({ speaker }) => speaker))),
    [speakerOrder, finals],
  );
  const [keepCards] = useState(createCardKeeper);
  const isMarked = marking?.isMarked;
  // A letter may change thousands of lines; the next one doesn't wait for them.
  const searchQuery = useDeferredValue((!compact && props.searchQuery?.trim()) || "");
  const cards = useMemo(
    () =>
      keepCards(
        makeCards({
          groups: groupParagraphs(finals, translating),
          translating,
          contentMode,
          speakers: finalSpeakers,
          query: searchQuery,
          target: searchTarget,
          isMarked,
          ringed,
          selected,
          cited: highlight,
          read: readingKey,
        }),
      ),
    [
      keepCards,
      finals,
      translating,
      contentMode,
      finalSpeakers,
      searchQuery,
      searchTarget,
      isMarked,
      ringed,
      selected,
      highlight,
      readingKey,
    ],
  );

  const drafts = (translating && props.translationDrafts?.filter(hasWords)) || NO_DRAFTS;
  const interim = translating ? NO_DRAFTS : props.interim.filter(hasText);
  const lastCard = cards.at(-1);
  const isLastShown = lastCard !== undefined && lastCard.lines.at(-1) === finals.at(-1);
  const tailLength =
    cardMode === "paragraph" && isLastShown ? countLiveTail(lastCard.lines, drafts, presentationEpoch) : 0;
  const rows =
    lastCard && tailLength > 0 ? cards.with(-1, { ...lastCard, tail: drafts.slice(0, tailLength) }) : cards;
  const draftCards = groupDraftCards(drafts.slice(tailLength), cardMode);
  const speakers = numberSpeakers(
    finalSpeakers.keys(),
    drafts.map(({ speaker }) => speaker),
  );

  // Cards get functions that never change; what they do follows the host.
  const latest = useRef({ finals, marking });
  useLayoutEffect(() => {
    latest.current = { finals, marking };
  });
  const toggleMark = useCallback((key: string) => {
    const line = latest.current.finals.find((final) => final.key === key);
    if (line) latest.current.marking?.onToggle(line);
  }, []);
  const select = useCallback((key: string) => setSelected((now) => (now === key ? null : key)), []);

  const farCards = useMemo(
    () => ({ text: (card: TranscriptCard) => textOfCard(card, look), holds: holdsLine }),
    [look],
  );

  const isTouched = look.form === "phone" || look.form === "tinted";
  const canMark = marking !== undefined;
  const renderCard = useCallback(
    (card: TranscriptCard) => (
      <FinalCard
        key={card.key}
        card={card}
        look={look}
        onToggleMark={canMark && !isTouched ? toggleMark : undefined}
        onSelect={canMark && isTouched ? select : undefined}
      />
    ),
    [look, canMark, isTouched, toggleMark, select],
  );

  const isEmpty = rows.length === 0 && drafts.length === 0 && interim.length === 0;
  const selectedLine = isTouched && selected !== null && finals.find(({ key }) => key === selected);
  const sourceSize = translating
    ? Math.max(
        LIVE_TRANSCRIPT_DISPLAY.min,
        fontSize - (look.isPhoneRecording ? 1 : LIVE_TRANSCRIPT_DISPLAY.sourceOffset),
      )
    : fontSize;
  const translationSize = look.isPhoneRecording ? fontSize + 2 : fontSize;
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys are those of the sentences in it
    <div
      onKeyDown={walkLines}
      className={clsx(
        "flex h-full min-h-0 flex-col [word-break:auto-phrase]",
        props.seeThrough && "[text-shadow:0_0_3px_var(--color-surface)]",
      )}
      style={{ "--talk-size": `${translationSize}px`, "--talk-source": `${sourceSize}px` } as CSSProperties}
    >
      <TranscriptList
        label={t("transcriptTitle")}
        rows={rows}
        rowKey={keyOfCard}
        renderRow={renderCard}
        far={farCards}
        lines={lineKeys}
        target={jump}
        endLabel={(unseen) => (unseen > 0 ? t("newUtterances", { count: unseen }) : t("backToLatest"))}
        className="flex-1"
        contentClassName={clsx("relative", props.contentClassName)}
      >
        <DraftCards
          cards={draftCards}
          look={look}
          speakers={speakers}
          speakerBefore={isLastShown ? lastCard.lines.at(-1)?.speaker : undefined}
        />
        <InterimLines lines={interim} look={look} />
        {isEmpty && (
          <p className="phrase p-6 text-center text-ink-600">
            {t(look.hidesOriginals ? "translationEmpty" : "finalEmpty")}
          </p>
        )}
        {marking && selectedLine && (
          <TouchMark
            lineKey={selectedLine.key}
            marked={marking.isMarked(selectedLine)}
            onToggle={() => {
              marking.onToggle(selectedLine);
              setSelected(null);
            }}
            onLeave={() => setSelected(null)}
          />
        )}
      </TranscriptList>
    </div>
  );
}

/** From a sentence that has the focus to the one above or below: only one of them is a tab stop. */
function walkLines(event: KeyboardEvent<HTMLElement>): void {
  const step = { ArrowUp: -1, ArrowDown: 1 }[event.key];
  const line = (event.target as Element).closest("[data-transcript-line]");
  if (!step || !line) return;
  const lines = [...event.currentTarget.querySelectorAll<HTMLElement>("[data-transcript-line]")];
  event.preventDefault();
  lines[lines.indexOf(line as HTMLElement) + step]?.focus();
}

const keyOfCard = ({ key }: TranscriptCard): string => key;
const holdsLine = ({ lines }: TranscriptCard, key: string): boolean => lines.some((line) => line.key === key);
const hasText = ({ text }: InterimDraft): boolean => !isBlank(text);
const hasWords = ({ source, translated }: TranslationDraft): boolean =>
  !isBlank(source) || !isBlank(translated);

function useCardLook(props: LiveTranscriptViewProps): CardLook {
  const { translating, compact = false, tint = false, phoneRecording = false, speakerLabels = true } = props;
  const { contentMode = "bilingual", layout = "stacked", bleed = false } = props;
  const t = useTranslations("common.live");
  const searchText = useTranslations("common.transcriptSearch");
  const isPhone = useIsPhone();
  const isWide = useIsWide();

  const isPhoneRecording = phoneRecording && translating && !compact;
  const form = compact ? "compact" : tint || isPhoneRecording ? "tinted" : isPhone ? "phone" : "desk";
  const hidesOriginals = translating && contentMode === "translation";
  const hasColumns = translating && layout === "columns" && !hidesOriginals && !compact && isWide;
  const hidesSpeakers = !speakerLabels && (compact || tint || phoneRecording);
  const isBleeding = bleed && isPhone && !phoneRecording;
  return useMemo(
    () => ({
      t,
      gapText: searchText("historyGap"),
      form,
      translating,
      hidesOriginals,
      hasColumns,
      hidesSpeakers,
      isBleeding,
      isPhoneRecording,
    }),
    [
      t,
      searchText,
      form,
      translating,
      hidesOriginals,
      hasColumns,
      hidesSpeakers,
      isBleeding,
      isPhoneRecording,
    ],
  );
}

/** The key of a target, for a moment after it was asked for. */
function useFlash(target: { key: string } | null): string | null {
  const [over, setOver] = useState<object | null>(null);
  useEffect(() => {
    const timer = setTimeout(() => setOver(target), MARK_FLASH_MS);
    return () => clearTimeout(timer);
  }, [target]);
  return target !== over ? (target?.key ?? null) : null;
}

/** Search, marks and answers each lead to a line; the last one that asked is followed. */
function useLatestJump(
  search: { key: string } | null,
  mark: { key: string } | null,
  highlight: string | null,
): { key: string; keepsFocus?: boolean } | null {
  const [asked, setAsked] = useState(() => ({
    search,
    mark,
    highlight,
    jump: search ?? mark ?? citing(highlight),
  }));
  if (asked.search === search && asked.mark === mark && asked.highlight === highlight) return asked.jump;
  const jump =
    (asked.search !== search && search) ||
    (asked.mark !== mark && mark) ||
    (asked.highlight !== highlight && citing(highlight)) ||
    asked.jump;
  setAsked({ search, mark, highlight, jump });
  return jump;
}

/** Who reads an answer goes on from there. */
const citing = (key: string | null) => (key === null ? null : { key, keepsFocus: true });
