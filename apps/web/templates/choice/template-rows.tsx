import { CheckIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Badge } from "../../ui";
import { sectionsInOneLine, useTemplateSource } from "./template-cards";
import type { TemplateSelection } from "./use-template-selection";

/** The same as the cards, one below the other in a sheet */
export function TemplateRows({ templates }: { templates: TemplateSelection }) {
  const t = useTranslations("common.review.postStop");
  const source = useTemplateSource(templates);
  return (
    <div role="radiogroup" aria-label={t("templates")} className="-mx-3">
      {templates.row.map((template) => {
        const badge = source(template);
        return (
          <label
            key={template.key}
            className="group flex min-h-16 items-center gap-3 rounded-card px-3 py-2 has-checked:bg-brand-soft has-focus-visible:outline-2"
          >
            <input
              type="radio"
              name="template"
              className="sr-only"
              checked={template === templates.chosen}
              onChange={() => templates.choose(template.key)}
            />
            <span className="min-w-0 flex-1">
              <span className="flex flex-wrap items-center gap-x-2 font-medium group-has-checked:text-brand-700">
                {template.name}
                {badge && <Badge>{badge}</Badge>}
              </span>
              <small className="block truncate text-ink-600 text-xs">{sectionsInOneLine(template)}</small>
            </span>
            <CheckIcon size={18} className="hidden flex-none text-brand-600 group-has-checked:block" />
          </label>
        );
      })}
    </div>
  );
}
