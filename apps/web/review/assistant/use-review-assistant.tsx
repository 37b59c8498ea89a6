import type { AssistantSource } from "@rurove/api-client/resources/assistant";
import { useEffect, useEffectEvent, useLayoutEffect, useMemo, useRef, useState } from "react";
import { AssistantPanel } from "../../assistant/assistant-panel";
import { AssistantTools } from "../../assistant/assistant-tools";
import { useAssistantPlace } from "../../assistant/use-assistant-place";
import { SparkleIcon } from "../../icons";
import { isPhoneViewport } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { useSpeakerLabelText } from "../../transcript/speakers/speaker-label-text";
import { readTranscript, type TranscriptView } from "../../transcript/speakers/transcript-view";
import { NoticeAction } from "../../ui";
import { useReading } from "../reading/reading-provider";
import { useReview } from "../use-review";

/** The assistant takes turns with the transcript, and leads into it. */
export function useReviewAssistant() {
  const { review, focus } = useReview();
  const { evidence, place } = useReading();
  const t = useTranslations("common.assistant");
  const { transcript, transcript_state } = review;
  const { controller, quota, isOffered, isAwaited, isShown, show } = useAssistantPlace(
    "review",
    review.session.id,
  );
  const [cited, setCited] = useState<readonly string[] | null>(null);
  // Another selection takes the place of the answer's.
  const isCiting = cited !== null && evidence.ids === cited;

  const panel = useRef<HTMLDivElement>(null);
  const banner = useRef<HTMLDivElement>(null);
  const cameFrom = useRef<HTMLElement | null>(null);
  // What was pressed is out of sight by then: the focus goes where the member goes on.
  const focusNext = useRef<(() => HTMLElement | null | undefined) | null>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of place moves the focus once
  useLayoutEffect(() => {
    focusNext.current?.()?.focus({ preventScroll: true });
    focusNext.current = null;
  }, [isShown]);

  // Whoever had the assistant open finds it open, but a link followed from here leads to something that it would hide.
  const followed = useRef(focus);
  const followLink = useEffectEvent(() => {
    if (followed.current === focus) return;
    followed.current = focus;
    if (focus.segment || (focus.item && isPhoneViewport())) show(false);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each link is followed once
  useEffect(() => followLink(), [focus]);

  const followSource = (source: AssistantSource, sources: readonly AssistantSource[]) => {
    const known = new Set(transcript.map(({ id }) => id));
    const ids = sources.map(({ id }) => id).filter((id) => known.has(id));
    cameFrom.current = document.activeElement as HTMLElement | null;
    focusNext.current = () => banner.current?.querySelector("button");
    setCited(ids);
    evidence.cite(ids, source.id);
    place.show(known.has(source.id) ? source.id : null);
    show(false);
  };
  const goBack = () => {
    focusNext.current = () => cameFrom.current;
    evidence.cite([], "");
    show(true);
  };

  const labelText = useSpeakerLabelText();
  const labelOf = useMemo(() => {
    let view: TranscriptView | undefined;
    return ({ id }: AssistantSource) => {
      const segment = transcript.find((candidate) => candidate.id === id);
      view ??= readTranscript(transcript, transcript_state, true);
      return segment ? view.labelOf(segment) : { name: null, number: null };
    };
  }, [transcript, transcript_state]);

  return {
    isOffered,
    isAwaited,
    isShown,
    isCiting,
    show(next: boolean) {
      if (next && !isPhoneViewport()) focusNext.current = () => panel.current?.querySelector("textarea");
      show(next);
    },
    tools: <AssistantTools controller={controller} />,
    panel: (
      <div ref={panel} className={isShown ? "flex min-h-0 flex-1 flex-col" : "hidden"}>
        <AssistantPanel
          surface="review"
          controller={controller}
          quota={quota}
          hasTranscript={transcript.length > 0}
          speaker={(source) => {
            const label = labelOf(source);
            return { label: label.name ?? labelText(label), number: label.number };
          }}
          onSourceOpen={followSource}
        />
      </div>
    ),
    banner: isCiting && (
      <div
        ref={banner}
        className="flex flex-none flex-wrap items-center gap-2 bg-brand-soft py-1.5 pr-3 pl-[18px] text-brand-700"
      >
        <SparkleIcon size={14} />
        <span className="phrase mr-auto">{t("evidenceBanner")}</span>
        <NoticeAction onClick={goBack}>{t("backToAnswer")}</NoticeAction>
      </div>
    ),
  };
}
