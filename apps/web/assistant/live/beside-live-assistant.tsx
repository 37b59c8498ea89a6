import { type ReactNode, useEffect, useRef } from "react";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { BesidePanel, PaneResizer, SidePanel, storedPane, useEscape, usePersistedWidth } from "../../ui";
import type { SpeakerOf } from "../answer/source-card";
import { AssistantPanel } from "../assistant-panel";
import { ASSISTANT_TRIGGER, type LiveAssistant, lineOf } from "./use-live-assistant";

export const liveAssistantPane = storedPane("dk.live.assistantWidth", {
  min: 25,
  max: 50,
  default: 30,
  step: 2,
  wideFrom: "md",
});

interface BesideLiveAssistantProps {
  assistant: LiveAssistant;
  /** The words while they come */
  children: ReactNode;
}

/** Beside the transcript; in narrow windows it covers the lower part and leaves the newest words in sight. */
export function BesideLiveAssistant({ assistant, children }: BesideLiveAssistantProps) {
  const t = useTranslations("common.assistant");
  const row = useRef<HTMLDivElement>(null);
  const [width, setWidth] = usePersistedWidth(liveAssistantPane);
  return (
    <BesidePanel
      ref={row}
      panel={
        assistant.isShown && (
          <>
            <PaneResizer
              container={row}
              width={width}
              onChange={setWidth}
              label={t("resize")}
              pane={liveAssistantPane}
            />
            <Column assistant={assistant} width={width} />
          </>
        )
      }
    >
      {children}
    </BesidePanel>
  );
}

function Column({ assistant, width }: { assistant: LiveAssistant; width: number }) {
  const t = useTranslations("common.assistant");
  const live = useTranslations("common.live");
  const isPhone = useIsPhone();
  const column = useRef<HTMLElement>(null);
  const { controller, quota, words, hasTranscript, wasOpened } = assistant;

  const takesFocus = wasOpened && !isPhone;
  useEffect(() => {
    if (takesFocus) column.current?.querySelector("textarea")?.focus();
  }, [takesFocus]);

  const close = () => {
    assistant.close();
    const [name] = Object.keys(ASSISTANT_TRIGGER);
    document.querySelector<HTMLElement>(`[${name}]`)?.focus();
  };
  // A question that is being typed is kept.
  useEscape((pressedIn) => {
    if (column.current?.contains(pressedIn)) close();
  });

  const speaker: SpeakerOf = (source) => {
    const place = words.read().speakers.indexOf(lineOf(words, source)?.speaker ?? source.speaker_key);
    if (place < 0) return { label: live("speakerUnknown"), number: null };
    return { label: live("speakerLabel", { speaker: place + 1 }), number: place + 1 };
  };
  return (
    <SidePanel
      ref={column}
      aria-label={t("name")}
      data-live-assistant=""
      className="overflow-y-auto overflow-x-hidden"
      style={{ width: `${width}%` }}
    >
      {/* In a low window there is no room for the answers above the question: all of it scrolls. */}
      <div className="flex min-h-72 flex-1 flex-col">
        <AssistantPanel
          surface="live"
          controller={controller}
          quota={quota}
          hasTranscript={hasTranscript}
          speaker={speaker}
          onSourceOpen={assistant.followSource}
          onClose={close}
        />
      </div>
    </SidePanel>
  );
}
