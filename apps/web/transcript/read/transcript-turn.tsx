import { clsx } from "clsx";
import { Fragment, memo, type ReactNode } from "react";
import { ChevronDownIcon, ChevronUpIcon, LanguageGlobeIcon } from "../../icons";
import { formatRecordingTime } from "../../lib/format-recording-time";
import { useTranslations } from "../../messages";
import { Badge, IconButton, SpeakerChip } from "../../ui";
import { HighlightedText } from "../sentence/highlighted-text";
import { Sentence } from "../sentence/sentence";
import { useSpeakerLabelText } from "../speakers/speaker-label-text";
import { spaceAfter, speakerOfTurn } from "./text-of-turn";
import type { SaidSentence, TurnRow } from "./transcript-rows";

export interface TurnActions {
  onSelect: (id: string) => void;
  /** To the statement before or after; absent where nothing leads to statements */
  onNavigate?: (direction: 1 | -1) => void;
  onToggleTranslation: (ids: readonly string[]) => void;
  /** Absent where nothing can be marked, or nothing be pointed at */
  onToggleMark?: (id: string) => void;
}

interface TranscriptTurnProps {
  row: TurnRow;
  actions: TurnActions;
}

/** What somebody said in a row. */
export const TranscriptTurn = memo(function TranscriptTurn({ row, actions }: TranscriptTurnProps) {
  const t = useTranslations("common.review");
  const edit = useTranslations("common.transcriptEdit");
  const { sentences, cut, showsTranslation } = row;
  const start = sentences[0]?.segment.t_start_ms ?? null;
  const translated = sentences.filter(({ segment }) => segment.text_translated);
  const lookedAt = sentences.find(({ isLookedAt, evidence }) => isLookedAt && evidence !== null);
  const isQuotedOtherwise = sentences.some(({ quote }) => quote !== null);
  const isEdited = sentences.some(({ segment }) => segment.edited);
  const isTabStop = sentences.some((sentence) => sentence.isTabStop);
  return (
    <article className="px-1 pt-2.5 pb-0.5 wide-talk:grid wide-talk:grid-cols-[11rem_minmax(0,40rem)] wide-talk:gap-x-4 wide-talk:py-[7px]">
      <header className="flex min-h-6 flex-wrap items-center gap-2 wide-talk:self-start wide-talk:gap-1">
        <Speaker row={row} />
        {start !== null && (
          <time className="mono text-2xs text-ink-500 wide-talk:order-1 wide-talk:ml-auto">
            {formatRecordingTime(start)}
          </time>
        )}
        {cut && <Badge>{edit("tagCut")}</Badge>}
        {isQuotedOtherwise ? (
          <Badge>{t("evidenceTranscriptEdited")}</Badge>
        ) : (
          isEdited && <Badge>{edit("tagEdited")}</Badge>
        )}
        <span className="ml-auto flex items-center gap-1 wide-talk:contents">
          {lookedAt && actions.onNavigate && (
            <EvidenceSteps sentence={lookedAt} total={row.evidenceTotal} onStep={actions.onNavigate} />
          )}
          {translated.length > 0 && (
            <IconButton
              label={t("showTranslation")}
              title={t(showsTranslation ? "hideTranslation" : "showTranslation")}
              size="sm"
              aria-pressed={showsTranslation}
              tabIndex={isTabStop ? undefined : -1}
              className="-my-1 size-6 wide-talk:-mx-1 max-sm:size-touch"
              onClick={() => actions.onToggleTranslation(translated.map(({ segment }) => segment.id))}
            >
              <LanguageGlobeIcon size={14} />
            </IconButton>
          )}
        </span>
      </header>
      <div className="wide-talk:-mt-0.5">
        <p className="mt-[3px] text-pretty leading-talk [word-break:auto-phrase]">
          {sentences.map((sentence) => (
            <Said
              key={sentence.segment.id}
              sentence={sentence}
              query={row.query}
              cut={cut}
              actions={actions}
            />
          ))}
        </p>
        {showsTranslation && (
          <p className="mt-0.5 text-pretty text-ink-600 leading-talk">
            {translated.map(({ segment, isFound }) => (
              <Fragment key={segment.id}>
                <HighlightedText
                  text={segment.text_translated ?? ""}
                  query={row.query}
                  isTarget={isFound}
                />{" "}
              </Fragment>
            ))}
          </p>
        )}
        {sentences.map(
          ({ quote, segment }) =>
            quote !== null && (
              <p
                key={segment.id}
                className="mt-[5px] border-ink-200 border-l-2 pl-2.5 text-ink-600 text-xs leading-5"
              >
                {t("evidenceAtGeneration", { quote })}
              </p>
            ),
        )}
      </div>
    </article>
  );
});

function Speaker({ row }: { row: TurnRow }) {
  const { label } = row;
  const text = useSpeakerLabelText();
  const name = speakerOfTurn({ label, segments: row.sentences.map(({ segment }) => segment) });
  return (
    <SpeakerChip
      index={(label.number ?? 0) - 1}
      number={label.number}
      name={name ?? undefined}
      label={text(label)}
    />
  );
}

interface SaidProps {
  sentence: SaidSentence;
  query: string;
  cut: boolean;
  actions: TurnActions;
}

function Said({ sentence, query, cut, actions }: SaidProps) {
  const { segment, evidence, isLookedAt } = sentence;
  const isCited = evidence !== null;
  return (
    <Fragment>
      <span
        className={clsx(
          isCited && "rounded-[3px] box-decoration-clone px-0.5 py-[3px]",
          isCited &&
            (isLookedAt
              ? "shadow-[0_0_0_1.5px_var(--color-brand-600)]"
              : "shadow-[0_1px_0_var(--color-brand-200)]"),
        )}
      >
        <Sentence
          lineKey={segment.id}
          text={segment.text_ja}
          query={query}
          isTarget={sentence.isFound}
          isMarked={sentence.isMarked && !isCited}
          isRinged={sentence.isRinged}
          isSelected={isLookedAt && !isCited}
          isCited={isCited}
          isHeard={sentence.isHeard}
          isCut={cut}
          isEdited={segment.edited}
          isTabStop={sentence.isTabStop}
          prefix={isCited && <EvidenceNumber>{evidence}</EvidenceNumber>}
          onToggleMark={cut ? undefined : actions.onToggleMark}
          onPress={actions.onSelect}
        />
      </span>
      {spaceAfter(segment.text_ja)}
    </Fragment>
  );
}

const EvidenceNumber = ({ children }: { children: number }) => (
  <b className="mr-[5px] ml-px rounded-full bg-brand-600 px-[5px] py-px align-[1px] font-mono font-semibold text-2xs text-surface leading-none">
    {children}
  </b>
);

interface EvidenceStepsProps {
  sentence: SaidSentence;
  total: number;
  onStep: (direction: 1 | -1) => void;
}

function EvidenceSteps({ sentence: { evidence }, total, onStep }: EvidenceStepsProps) {
  const t = useTranslations("common.review");
  const n = evidence ?? 1;
  const step = (direction: 1 | -1, label: string, isEnd: boolean, icon: ReactNode) => (
    <button
      type="button"
      aria-label={label}
      title={label}
      // Disabled it would lose the focus.
      aria-disabled={isEnd || undefined}
      onClick={() => !isEnd && onStep(direction)}
      className="grid size-6 place-items-center rounded-full hover:bg-brand-200 aria-disabled:bg-transparent aria-disabled:opacity-40 max-sm:size-touch"
    >
      {icon}
    </button>
  );
  return (
    <span className="inline-flex h-6 items-center rounded-full bg-brand-soft pl-2.5 font-semibold text-brand-700 text-xs wide-talk:order-2 max-sm:h-auto max-sm:bg-transparent">
      {t("evidenceNavigation")}
      <output className="mono mr-0.5 ml-[7px] font-medium">
        {t("evidenceExcerptPosition", { n, total })}
      </output>
      {step(-1, t("previousEvidence"), n <= 1, <ChevronUpIcon size={14} />)}
      {step(1, t("nextEvidence"), n >= total, <ChevronDownIcon size={14} />)}
    </span>
  );
}
