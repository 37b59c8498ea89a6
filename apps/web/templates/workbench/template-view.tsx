import { clsx } from "clsx";
import { type ReactNode, useMemo, useState } from "react";
import { useTranslations } from "../../messages";
import { Badge, Button, Modal } from "../../ui";
import { parseFlexibleTemplate } from "../format/flexible-template";
import { parseTemplateOutline } from "../format/template-outline";
import { HEAD_POSITION, TemplatePreview } from "../preview/template-preview";
import { WritingGuidance } from "./writing-guidance-field";

interface TemplateViewProps {
  title: string;
  content: string;
  writingGuidance?: string;
  /** What else can be done with the template, at both ends of the foot */
  leading?: ReactNode;
  actions?: ReactNode;
  returnFocus?: HTMLElement | null;
  onClose: () => void;
}

/** A template to be looked at: its sections, beside the minutes that it makes. */
export function TemplateView({
  content,
  writingGuidance = "",
  leading,
  actions,
  onClose,
  ...modal
}: TemplateViewProps) {
  const t = useTranslations("settings.templateWorkbench");
  const outline = useTranslations("settings.templateOutline");
  const [{ position, turn }, show] = useState<{ position: number | null; turn: number }>({
    position: null,
    turn: 0,
  });
  return (
    <Modal
      size="full"
      flush
      closeLabel={t("close")}
      onClose={onClose}
      footer={
        <div className="flex flex-wrap items-center gap-2 max-sm:[&>button]:flex-1">
          {leading}
          <p className="phrase mr-auto px-2 text-ink-600 text-xs max-sm:order-first max-sm:basis-full">
            {outline("previewHelp")}
          </p>
          <Button type="button" size="lg" onClick={onClose}>
            {t("close")}
          </Button>
          {actions}
        </div>
      }
      {...modal}
    >
      <div className="flex h-full flex-col">
        <WritingGuidance value={writingGuidance} />
        <div className="@container flex min-h-0 flex-1">
          <nav
            aria-label={t("contents")}
            className="scroller-3 hidden w-56 flex-none py-3 @min-[640px]:block"
          >
            <h3 className="flex items-center gap-2 px-3 py-1.5 font-semibold">
              {t("contents")}
              <Badge>{outline("example")}</Badge>
            </h3>
            <Contents
              content={content}
              shown={position}
              onShow={(next) => show({ position: next, turn: turn + 1 })}
            />
          </nav>
          <div className="flex min-w-0 flex-1 flex-col bg-canvas px-4 pt-4 sm:px-6">
            <TemplatePreview content={content} activeSection={position} revealKey={turn} />
          </div>
        </div>
      </div>
    </Modal>
  );
}

interface ContentsProps {
  content: string;
  shown: number | null;
  onShow: (position: number) => void;
}

function Contents({ content, shown, onShow }: ContentsProps) {
  const t = useTranslations("settings.templateWorkbench");
  const layoutText = useTranslations("settings.templateLayoutV2");
  const layout = useMemo(() => parseFlexibleTemplate(content), [content]);
  const { sections } = useMemo(() => layout ?? parseTemplateOutline(content), [layout, content]);
  const entries = [
    ...(layout && layout.metadata.length > 0
      ? [{ position: HEAD_POSITION, title: layoutText("metadataTitle") }]
      : []),
    ...sections.map(({ title }, position) => ({ position, title: title || t("overview") })),
  ];
  return entries.map(({ position, title }) => (
    <button
      key={position}
      type="button"
      aria-current={position === shown ? "location" : undefined}
      onClick={() => onShow(position)}
      className={clsx(
        "block w-full truncate rounded-control px-3 py-[7px] text-left",
        position === shown ? "bg-brand-soft font-semibold text-brand-700" : "hover:bg-ink-50",
      )}
    >
      {title}
    </button>
  ));
}
