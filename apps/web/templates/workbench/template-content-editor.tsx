import { clsx } from "clsx";
import { useRef, useState } from "react";
import { flushSync } from "react-dom";
import { EyeIcon, PencilIcon } from "../../icons";
import { useMediaQuery } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { Badge, firstControl, Segments } from "../../ui";
import { parseFlexibleTemplate, serializeFlexibleTemplate } from "../format/flexible-template";
import { TemplateLayoutEditor } from "../layout-editor/template-layout-editor";
import { TemplateOutlineEditor } from "../outline-editor/template-outline-editor";
import { TemplatePreview } from "../preview/template-preview";

interface TemplateContentEditorProps {
  content: string;
  onChange: (content: string) => void;
  /** False while names in an outline can't stay as they are */
  onValidityChange: (isValid: boolean) => void;
}

type Pane = "edit" | "preview";

/** Less than that is too narrow for two columns of fields and the sample. */
const BOTH_PANES = "(min-width: 1000px)";

/** The editor that fits the template, beside a sample that follows every key. */
export function TemplateContentEditor({ content, onChange, onValidityChange }: TemplateContentEditorProps) {
  const t = useTranslations("settings.templateOutline");
  const hasBoth = useMediaQuery(BOTH_PANES);
  const [pane, setPane] = useState<Pane>("edit");
  const [activeSection, setActiveSection] = useState<number | null>(null);
  const editor = useRef<HTMLElement>(null);
  const layout = parseFlexibleTemplate(content);
  const isShown = (one: Pane) => hasBoth || one === pane;

  const goTo = (position: number) => {
    const card = editor.current?.querySelector(`[data-positions~="${position}"]`);
    if (!card) return;
    flushSync(() => setPane("edit"));
    const control = firstControl(card);
    card.scrollIntoView({ block: "nearest" });
    control?.scrollIntoView({ block: "nearest" });
    control?.focus({ preventScroll: true });
  };

  return (
    <div className={clsx("flex min-h-0 flex-1", hasBoth ? "" : "flex-col")}>
      {!hasBoth && (
        <div className="grid px-4 pt-3 *:grid-cols-2 *:grid sm:px-6">
          <Segments
            label={t("workspace")}
            value={pane}
            onChange={setPane}
            items={[
              { id: "edit", label: t("edit") },
              { id: "preview", label: t("preview") },
            ]}
          />
        </div>
      )}
      {/* It stays while the sample is looked at: what was removed can still come back. */}
      <section
        ref={editor}
        aria-label={t("paneEdit")}
        className={clsx(
          "flex min-h-0 min-w-0 flex-col",
          hasBoth ? "flex-[0.9]" : isShown("edit") ? "flex-1" : "hidden",
        )}
      >
        <header className="px-4 pt-2.5 pb-2 sm:px-6">
          {hasBoth && (
            <h3 className="flex items-center gap-2 font-semibold">
              <PencilIcon className="text-ink-600" />
              {t("paneEdit")}
            </h3>
          )}
          <p className="phrase text-ink-600 text-xs">
            {hasBoth ? t("editorHelp") : t("editorHelpNarrow", { preview: t("preview") })}
          </p>
        </header>
        <div className="scroller-4 sm:scroller-6 min-h-0 flex-1 overscroll-contain pb-6">
          {layout ? (
            <TemplateLayoutEditor
              value={layout}
              onChange={(next) => onChange(serializeFlexibleTemplate(next))}
              onActiveSectionChange={setActiveSection}
            />
          ) : (
            <TemplateOutlineEditor
              content={content}
              onChange={onChange}
              onActiveSectionChange={setActiveSection}
              onValidityChange={onValidityChange}
            />
          )}
        </div>
      </section>
      {isShown("preview") && (
        <section
          aria-label={t("preview")}
          className="flex min-h-0 min-w-0 flex-[1.1] flex-col bg-canvas px-4 pt-2.5 sm:px-6"
        >
          <header className="pb-2">
            <h3 className="flex items-center gap-2 font-semibold">
              <EyeIcon className="text-ink-600" />
              {t("panePreview")}
              <Badge>{t("example")}</Badge>
            </h3>
            <p className="phrase text-ink-600 text-xs">{`${t("previewHelp")} ${t("previewJump")}`}</p>
          </header>
          <TemplatePreview content={content} activeSection={activeSection} revealKey={pane} onPick={goTo} />
        </section>
      )}
    </div>
  );
}
