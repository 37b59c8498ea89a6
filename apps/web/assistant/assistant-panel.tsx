import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import type { MemberQuota } from "@rurove/api-client/resources/member";
import { useLayoutEffect, useRef } from "react";
import { CloseIcon, SparkleIcon } from "../icons";
import { useTranslations } from "../messages";
import { IconButton, Notice, NoticeAction, Skeleton } from "../ui";
import { Answer, AnswerBlocks, AnswerHead, type OpenSource } from "./answer/answer";
import type { SpeakerOf } from "./answer/source-card";
import { QuestionForm } from "./ask/question-form";
import { Starters } from "./ask/starters";
import { AssistantTools } from "./assistant-tools";
import { ChatHistory } from "./chat-history";
import type { AssistantLock } from "./create-assistant";
import type { StarterQuestion } from "./starter-questions";
import type { AssistantController } from "./use-assistant";
import { useQuestionText } from "./use-question-text";

interface AssistantPanelProps {
  surface: AssistantSurface;
  controller: AssistantController;
  quota: Pick<MemberQuota, "has_seat" | "credits_left"> | null;
  hasTranscript: boolean;
  speaker: SpeakerOf;
  onSourceOpen: OpenSource;
  /** Without it the panel has no head: it is a tab. */
  onClose?: () => void;
}

/** Questions about the meeting and their answers. */
export function AssistantPanel(props: AssistantPanelProps) {
  const { surface, controller, quota, hasTranscript, onClose } = props;
  const t = useTranslations("common.assistant");
  const field = useRef<HTMLTextAreaElement>(null);
  const lock = controller.lock ?? lockOf(quota);
  // What was pressed goes with the press; the next question is typed here.
  const andGoOn =
    <Args extends unknown[]>(act: (...args: Args) => unknown) =>
    (...args: Args) => {
      act(...args);
      field.current?.focus({ preventScroll: true });
    };
  const actions = { ask: andGoOn(controller.ask), retry: andGoOn(controller.retry) };

  const { isHistoryOpen } = controller;
  const wasHistoryOpen = useRef(isHistoryOpen);
  useLayoutEffect(() => {
    const hasClosed = wasHistoryOpen.current && !isHistoryOpen;
    wasHistoryOpen.current = isHistoryOpen;
    if (hasClosed && document.activeElement === document.body) field.current?.focus();
  }, [isHistoryOpen]);

  return (
    <div className="flex min-h-0 flex-1 flex-col">
      {onClose && (
        <header className="flex flex-none items-center gap-0.5 pt-1.5 pr-2 pl-[18px] max-sm:pl-4">
          <h2 className="mr-auto font-semibold max-sm:text-md">{t("name")}</h2>
          <AssistantTools controller={controller} />
          <IconButton label={t("close")} className="max-sm:size-touch" onClick={onClose}>
            <CloseIcon size={18} />
          </IconButton>
        </header>
      )}
      {isHistoryOpen ? (
        <ChatHistory controller={controller} />
      ) : (
        <>
          <button
            type="button"
            className="sr-only focus:not-sr-only focus:px-[18px]! focus:py-2! focus:text-left focus:text-brand-700"
            onClick={() => field.current?.focus()}
          >
            {t("skipToInput")}
          </button>
          <Chat {...props} {...actions} canAsk={!lock && hasTranscript} />
          <QuestionForm
            surface={surface}
            controller={controller}
            onAsk={actions.ask}
            lock={lock}
            hasTranscript={hasTranscript}
            field={field}
          />
        </>
      )}
    </div>
  );
}

function lockOf(quota: AssistantPanelProps["quota"]): AssistantLock | null {
  if (!quota) return null;
  if (!quota.has_seat) return "seat";
  return quota.credits_left !== null && quota.credits_left < 1 ? "credits" : null;
}

interface ChatProps extends AssistantPanelProps {
  canAsk: boolean;
  ask: (asked: StarterQuestion) => void;
  retry: () => void;
}

function Chat({ surface, controller, canAsk, speaker, onSourceOpen, ask, retry }: ChatProps) {
  const t = useTranslations("common.assistant");
  const { conversation, turns, suggestions } = controller;
  const questionText = useQuestionText(suggestions);
  const pending = controller.pending?.isElsewhere ? null : controller.pending;
  const { failure } = controller;
  const scroller = useRef<HTMLDivElement>(null);

  // A new question and its answer come into sight, unless the member reads further up by then.
  const last = pending?.requestId ?? failure?.question.request_id ?? turns.at(-1)?.request_id;
  const isWaiting = pending !== null;
  const shown = useRef<{ last?: string; conversation?: string | null; isWaiting?: boolean }>({});
  useLayoutEffect(() => {
    const box = scroller.current;
    const question = [...(box?.querySelectorAll<HTMLElement>("[data-asked]") ?? [])].at(-1);
    // A tab that isn't shown has no places yet.
    if (!box?.clientHeight || !question) return;
    const before = shown.current;
    shown.current = { last, conversation, isWaiting };
    const top = question.offsetTop - box.offsetTop;
    const isInSight = top + question.offsetHeight > box.scrollTop && top < box.scrollTop + box.clientHeight;
    const isNew = before.last !== last || (before.conversation !== conversation && !before.isWaiting);
    if (isNew || (before.isWaiting && !isWaiting && isInSight)) box.scrollTop = top - 16;
  });

  const isEmpty = turns.length === 0 && !pending && !failure;
  return (
    <div
      ref={scroller}
      role="log"
      // While a meeting is recorded, a voice that reads answers aloud would be recorded too.
      aria-live={surface === "live" ? "off" : "polite"}
      className="scroller-4.5 max-sm:scroller-4 min-h-0 flex-1 overflow-x-hidden pt-4 pb-5 [overflow-wrap:anywhere]"
    >
      {isEmpty && (
        <>
          <h3 className="phrase font-semibold text-md">{t("lead")}</h3>
          <p className="mt-1 text-pretty text-ink-600 text-xs leading-[19px] [word-break:auto-phrase]">
            {t(surface === "live" ? "introLive" : "introReview")}
          </p>
          <Starters
            surface={surface}
            suggestions={suggestions}
            busy={!canAsk || controller.pending !== null}
            onAsk={ask}
          />
        </>
      )}
      {turns.map((turn) => (
        <div key={turn.request_id} className="not-first:mt-[22px]">
          <Question text={questionText(turn)} />
          <Answer answer={turn.answer} speaker={speaker} onSourceOpen={onSourceOpen} />
        </div>
      ))}
      {pending && (
        <div className="not-first:mt-[22px]">
          <Question text={pending.text} />
          <Coming blocks={pending.blocks} />
        </div>
      )}
      {failure && (
        <div className="not-first:mt-[22px]">
          <Question text={failure.text} />
          <div className="mt-3.5">
            <Notice
              tone="danger"
              layout="row"
              announce={surface === "live" ? undefined : "alert"}
              actions={
                failure.reason !== "suggestionGone" && (
                  <NoticeAction onClick={retry}>{t("retry")}</NoticeAction>
                )
              }
            >
              {t(failure.reason)}
            </Notice>
          </div>
        </div>
      )}
    </div>
  );
}

const Question = ({ text }: { text: string }) => (
  <p
    data-asked=""
    dir="auto"
    className="ml-auto w-fit max-w-[88%] whitespace-pre-wrap rounded-card bg-ink-100 px-3.5 py-2 [word-break:auto-phrase]"
  >
    {text}
  </p>
);

const NO_SOURCES: ReadonlySet<number> = new Set();

function Coming({ blocks }: Pick<NonNullable<AssistantController["pending"]>, "blocks">) {
  const t = useTranslations("common.assistant");
  if (blocks.length > 0)
    return (
      <div className="mt-3.5">
        <AnswerHead />
        <AnswerBlocks blocks={blocks} numbers={NO_SOURCES} />
      </div>
    );
  return (
    <div className="mt-3.5">
      <p className="flex items-center gap-2 text-ink-600 text-xs leading-5">
        <SparkleIcon size={14} />
        {t("waiting")}
      </p>
      <div className="mt-3 grid gap-2.5">
        <Skeleton className="h-3 w-[94%]" />
        <Skeleton className="h-3 w-[82%]" />
        <Skeleton className="h-3 w-[46%]" />
      </div>
    </div>
  );
}
