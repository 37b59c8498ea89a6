import type { ReactNode } from "react";
import { useTranslations } from "../../messages";
import { TabBar } from "../../ui";

/** Takes turns with the transcript, in the same place. */
export interface PaneAssistant {
  isOffered: boolean;
  /** It isn't known yet, and its tab has its place. */
  isAwaited: boolean;
  isShown: boolean;
  show(next: boolean): void;
  tools: ReactNode;
  panel: ReactNode;
  /** Over the transcript, for whoever came from an answer */
  banner: ReactNode;
}

interface PaneHeadProps {
  phone: boolean;
  panelId: string;
  /** Stands before the tools. */
  start?: ReactNode;
  tools: ReactNode;
  /** Stands behind a tab of its own. */
  assistant?: PaneAssistant;
}

/** Heads what was said with its tools. */
export function PaneHead({ phone, panelId, start, tools, assistant }: PaneHeadProps) {
  const t = useTranslations("common.review");
  const assistantText = useTranslations("common.assistant");
  if (phone)
    return (
      <div className="flex flex-none flex-wrap items-center justify-between border-ink-200 border-b px-1.5">
        <span>{start}</span>
        <div className="ml-auto flex items-center">{tools}</div>
      </div>
    );
  if (!assistant?.isOffered && !assistant?.isAwaited)
    return (
      <div className="flex flex-none flex-wrap items-center gap-x-3 border-ink-200 border-b pt-1 pr-2 pl-[18px] *:-mb-px">
        <h2 className="mr-auto flex h-11 items-center font-semibold">{t("transcriptTitle")}</h2>
        <div className="flex items-center gap-0.5">
          {start}
          {tools}
        </div>
      </div>
    );
  return (
    <div className="@container flex-none border-ink-200 border-b pt-1 pr-2 pl-[18px] *:-mb-px">
      <TabBar
        wraps
        value={assistant.isShown ? "assistant" : "transcript"}
        onChange={(tab) => assistant.show(tab === "assistant")}
        items={[
          { id: "transcript", label: t("transcriptTitle") },
          { id: "assistant", label: assistantText("name"), absent: !assistant.isOffered },
        ]}
        aria={{ label: assistantText("tabsLabel"), panelId }}
        right={
          <div className="flex items-center gap-0.5 @max-[24rem]:gap-0">
            {assistant.isShown ? (
              assistant.tools
            ) : (
              <>
                {start}
                {tools}
              </>
            )}
          </div>
        }
      />
    </div>
  );
}
