import type { AssistantBlock, AssistantSource, AssistantTurn } from "@rurove/api-client/resources/assistant";
import { type ReactNode, useRef, useState } from "react";
import { BookIcon, SparkleIcon } from "../../icons";
import { formatRecordingTime } from "../../lib/format-recording-time";
import { useTranslations } from "../../messages";
import { AnswerText, type Citations, withoutCitations } from "./answer-text";
import { CopyAnswerButton } from "./copy-answer-button";
import { SourceCard, type SpeakerOf } from "./source-card";

/** Follows a source into the transcript; the answer's other sources can be shown along with it. */
export type OpenSource = (source: AssistantSource, sources: readonly AssistantSource[]) => void;

interface AnswerProps {
  answer: AssistantTurn["answer"];
  speaker: SpeakerOf;
  onSourceOpen: OpenSource;
}

/** What the assistant answered, each statement with its way back to what was said. */
export function Answer({ answer, speaker, onSourceOpen }: AnswerProps) {
  const t = useTranslations("common.assistant");
  const { blocks, sources, not_found, as_of_ms } = answer;
  const article = useRef<HTMLElement>(null);
  const [opened, setOpened] = useState<{ number: number; line: string } | null>(null);
  const source = sources.find(({ number }) => number === opened?.number);
  const numbers = new Set(sources.map(({ number }) => number));

  const close = () => {
    article.current?.querySelector<HTMLElement>('[aria-expanded="true"]')?.focus();
    setOpened(null);
  };
  const citationsIn = (block: number): Citations => ({
    mark(number, place) {
      const line = `${block}${place}`;
      const isOpen = opened?.number === number && opened.line === line;
      return (
        <button
          type="button"
          aria-label={t("sourceOpen", { number })}
          title={t("sourceOpen", { number })}
          aria-expanded={isOpen}
          onClick={() => setOpened(isOpen ? null : { number, line })}
          className="mono mr-px ml-[3px] inline-grid h-[18px] min-w-[19px] place-items-center rounded-full bg-brand-soft px-[5px] align-[1px] font-semibold text-2xs text-brand-700 hover:bg-brand-200 aria-expanded:bg-brand-600 aria-expanded:text-surface max-sm:h-6 max-sm:min-w-6.5"
        >
          {number}
        </button>
      );
    },
    below: (place) =>
      source &&
      opened?.line === `${block}${place}` && (
        <SourceCard
          source={source}
          speaker={speaker}
          onOpen={() => onSourceOpen(source, sources)}
          onClose={close}
        />
      ),
  });

  return (
    <article ref={article} className="mt-3.5">
      <AnswerHead>
        {as_of_ms !== null && <span>{t("asOf", { time: formatRecordingTime(as_of_ms) })}</span>}
      </AnswerHead>
      {not_found ? (
        <>
          <p className="phrase mt-1 leading-talk">{t("notFound")}</p>
          <p className="phrase mt-1.5 text-ink-600">{t("notFoundHint")}</p>
        </>
      ) : (
        <AnswerBlocks blocks={blocks} numbers={numbers} citationsIn={citationsIn} />
      )}
      <footer className="mt-1.5 flex items-center gap-1 text-ink-600 text-xs">
        {sources.length > 0 && <span className="num">{t("sourcesCount", { count: sources.length })}</span>}
        <CopyAnswerButton
          text={not_found ? t("notFound") : copiedText(blocks, numbers)}
          isDraft={!not_found && blocks.some(isDraft)}
        />
      </footer>
    </article>
  );
}

export const AnswerHead = ({ children }: { children?: ReactNode }) => {
  const t = useTranslations("common.assistant");
  return (
    <header className="num flex flex-wrap items-center gap-x-2 text-ink-600 text-xs leading-5">
      <b className="inline-flex items-center gap-[5px] font-semibold text-ink-700">
        <SparkleIcon size={14} />
        {t("answeredBy")}
      </b>
      {children}
    </header>
  );
};

interface AnswerBlocksProps {
  blocks: readonly AssistantBlock[];
  numbers: ReadonlySet<number>;
  citationsIn?: (block: number) => Citations;
}

/** The parts of an answer; what doesn't come from the meeting stands in a frame of its own. */
export function AnswerBlocks({ blocks, numbers, citationsIn }: AnswerBlocksProps) {
  const t = useTranslations("common.assistant");
  return blocks.map((block, at) => {
    const key = `${block.kind}-${at}`;
    if (block.kind === "draft")
      return (
        <div
          key={key}
          className="mt-2 whitespace-pre-wrap rounded-control border border-ink-200 bg-ink-50 px-3.5 py-2.5 leading-talk [overflow-wrap:anywhere]"
        >
          {withoutCitations(block.text, numbers)}
        </div>
      );
    if (block.kind === "text")
      return (
        <div key={key} className="mt-1">
          <AnswerText markdown={block.text} numbers={numbers} citations={citationsIn?.(at)} />
        </div>
      );
    if (blocks[at - 1]?.kind === "general") return null;
    const after = blocks.findIndex(({ kind }, index) => index > at && kind !== "general");
    const run = blocks.slice(at, after < 0 ? undefined : after);
    return (
      <section key={key} className="mt-2.5 rounded-control border border-ink-200 px-3.5 pt-2.5 pb-3">
        <h4 className="flex items-center gap-1.5 font-semibold text-ink-700 text-xs leading-5">
          <BookIcon size={14} />
          {t("general.label")}
        </h4>
        <p className="phrase mb-1.5 text-ink-600 text-xs">{t("general.note")}</p>
        <AnswerText markdown={run.map(({ text }) => text).join("\n\n")} numbers={numbers} />
      </section>
    );
  });
}

const isDraft = ({ kind }: AssistantBlock): boolean => kind === "draft";

/** For another program: a draft is taken without what is said about it. */
export function copiedText(blocks: readonly AssistantBlock[], numbers: ReadonlySet<number>): string {
  const drafts = blocks.filter(isDraft);
  return (drafts.length > 0 ? drafts : blocks)
    .map(({ text }) => withoutCitations(text, numbers).replace(/\*\*(.+?)\*\*/g, "$1"))
    .join("\n\n");
}
