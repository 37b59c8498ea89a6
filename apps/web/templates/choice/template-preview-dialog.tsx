import { useTranslations } from "../../messages";
import { Button, Modal } from "../../ui";
import { type LayoutBlock, parseFlexibleTemplate } from "../format/flexible-template";
import { parseTemplateOutline } from "../format/template-outline";
import type { TemplateChoice } from "./template-choices";

interface TemplatePreviewDialogProps {
  template: Pick<TemplateChoice, "name" | "content">;
  onClose: () => void;
}

/** What minutes of a template consist of. */
export function TemplatePreviewDialog({ template, onClose }: TemplatePreviewDialogProps) {
  const t = useTranslations("common.review.postStop");
  return (
    <Modal
      title={t("previewTitle", { name: template.name })}
      closeLabel={t("close")}
      onClose={onClose}
      footer={
        <div className="flex justify-end">
          <Button type="button" size="lg" onClick={onClose}>
            {t("close")}
          </Button>
        </div>
      }
    >
      <div className="flex flex-col gap-5 leading-prose">
        {readSections(template.content).map(({ title, lines }, index) => (
          <section key={String(index)}>
            {title && <h3 className="border-ink-200 border-b pb-1 font-semibold">{title}</h3>}
            <ul className="mt-1.5">
              {lines.map(({ label, hint }, place) => (
                <li key={String(place)} className="flex flex-wrap gap-x-2">
                  {label}
                  {hint && <span className="text-ink-500">{hint}</span>}
                </li>
              ))}
            </ul>
          </section>
        ))}
      </div>
    </Modal>
  );
}

interface SectionPreview {
  title: string;
  /** What stands there as it is, and what the AI is told to write */
  lines: { label: string; hint: string }[];
}

function readSections(content: string): SectionPreview[] {
  const layout = parseFlexibleTemplate(content);
  if (layout) {
    const facts = layout.metadata.map(({ label }) => ({ label, hint: "" }));
    return [
      { title: layout.title, lines: facts },
      ...layout.sections.map(({ title, blocks }) => ({
        title,
        lines: blocks.map((block) => ({ label: "", hint: describeBlock(block) })),
      })),
    ];
  }
  return parseTemplateOutline(content).sections.map(({ title, lines }) => ({
    title,
    lines: lines
      .filter(({ kind }) => kind !== "blank")
      .map(({ kind, raw, label, lead, hint }) =>
        kind === "literal" ? { label: raw.replace(/^[\s#]+/, ""), hint: "" } : { label: label || lead, hint },
      ),
  }));
}

const describeBlock = (block: LayoutBlock): string => {
  if (block.kind === "bullets") return "・…";
  const columns = block.columns.join(" | ");
  if (block.kind === "table") return columns;
  return `${block.heading_label}: ${columns || "・…"}`;
};
