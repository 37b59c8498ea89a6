import { clsx } from "clsx";
import { type ReactNode, useLayoutEffect, useMemo, useRef } from "react";
import { MarkdownPreview } from "../../document/markdown-preview";
import { useTranslations } from "../../messages";
import { parseFlexibleTemplate } from "../format/flexible-template";
import { LayoutHeadSample, LayoutSectionSample } from "./layout-sample";
import { outlineSample } from "./outline-sample";

/** The title and the meeting's information, above the first section of a layout */
export const HEAD_POSITION = -1;

interface TemplatePreviewProps {
  content: string;
  /** Among the sections of the text: the one that stands out and stays in view */
  activeSection?: number | null;
  /** Another value brings it into view once more. */
  revealKey?: string | number;
  /** Sections can be pressed. */
  onPick?: (position: number) => void;
}

/** What minutes of a template will look like, with examples in place of what is said in a meeting. It scrolls by itself. */
export function TemplatePreview({ content, activeSection = null, revealKey, onPick }: TemplatePreviewProps) {
  const t = useTranslations("settings.templateOutline");
  const aiContent = t("aiContent");
  const layout = useMemo(() => parseFlexibleTemplate(content), [content]);
  const outline = useMemo(
    () => (layout ? null : outlineSample(content, aiContent)),
    [layout, content, aiContent],
  );

  const box = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new key asks for the same section again
  useLayoutEffect(() => {
    const section = box.current?.querySelector(`[data-sample="${activeSection}"]`);
    if (box.current && section)
      box.current.scrollTop += section.getBoundingClientRect().top - box.current.getBoundingClientRect().top;
  }, [activeSection, revealKey]);

  const section = (position: number, children: ReactNode) => (
    // biome-ignore lint/a11y/useKeyWithClickEvents lint/a11y/noStaticElementInteractions: by keyboard one is in the editor already
    <div
      key={position}
      data-sample={position}
      aria-current={position === activeSection ? "location" : undefined}
      onClick={onPick && (() => onPick(position))}
      className={clsx(
        "border-l-3 px-5 py-2.5 sm:px-8 [&>div>:first-child]:mt-0",
        position === activeSection ? "border-brand-600 bg-brand-soft" : "border-transparent",
        onPick && "cursor-pointer",
      )}
    >
      {children}
    </div>
  );
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: nothing else in it would scroll it by keyboard
    <div ref={box} tabIndex={0} className="scroller-0 -mr-scrollbar min-h-0 flex-1 overscroll-contain pb-6">
      <article className="rounded-card bg-surface py-3 shadow-card">
        {layout && (
          <>
            {section(HEAD_POSITION, <LayoutHeadSample {...layout} />)}
            {layout.sections.map((part, position) => section(position, <LayoutSectionSample {...part} />))}
          </>
        )}
        {outline && (
          <>
            {outline.preamble && (
              <div className="border-transparent border-l-3 px-5 py-2.5 sm:px-8">
                <MarkdownPreview content={outline.preamble} />
              </div>
            )}
            {outline.sections.map(({ position, text }) =>
              section(position, <MarkdownPreview content={text} />),
            )}
          </>
        )}
      </article>
    </div>
  );
}
