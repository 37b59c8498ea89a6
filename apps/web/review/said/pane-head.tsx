import type { ReactNode } from "react";
import { useTranslations } from "../../messages";
import { TabBar } from "../../ui";

interface PaneHeadProps {
  phone: boolean;
  panelId: string;
  /** Stands before the tools. */
  start?: ReactNode;
  tools: ReactNode;
}

/** Heads what was said with its tools. */
export function PaneHead({ phone, panelId, start, tools }: PaneHeadProps) {
  const t = useTranslations("common.review");
  const assistant = useTranslations("common.assistant");
  if (phone)
    return (
      <div className="flex flex-none items-center border-ink-200 border-b px-1.5">
        <span className="mr-auto">{start}</span>
        {tools}
      </div>
    );
  return (
    <div className="flex-none border-ink-200 border-b pt-1 pr-2 pl-[18px] *:-mb-px">
      <TabBar
        value="transcript"
        onChange={() => {}}
        items={[{ id: "transcript", label: t("transcriptTitle") }]}
        aria={{ label: assistant("tabsLabel"), panelId }}
        right={
          <div className="flex items-center gap-0.5">
            {start}
            {tools}
          </div>
        }
      />
    </div>
  );
}
