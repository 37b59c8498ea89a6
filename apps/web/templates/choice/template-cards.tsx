import { CheckIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Skeleton } from "../../ui";
import type { TemplateChoice } from "./template-choices";
import type { TemplateSelection } from "./use-template-selection";

/** Enough to tell templates apart */
const SECTIONS_SHOWN = 3;

/** Whose template it is; of the one that is preselected, why. */
export function useTemplateSource({ preselected }: TemplateSelection) {
  const t = useTranslations("common.review.postStop.source");
  return ({ key, origin }: TemplateChoice): string | null => {
    if (key === preselected?.key) return t(preselected.source);
    return origin === "rurove" ? null : t(origin);
  };
}

const firstSections = ({ sections }: TemplateChoice) => sections.slice(0, SECTIONS_SHOWN);

/** Where there is one line for them */
export const sectionsInOneLine = (template: TemplateChoice) => firstSections(template).join(" · ");

interface TemplateCardsProps {
  templates: TemplateSelection;
  label: string;
  disabled: boolean;
}

/** The templates that come into question, one of them chosen. */
export function TemplateCards({ templates, label, disabled }: TemplateCardsProps) {
  const source = useTemplateSource(templates);
  return (
    <div
      role="radiogroup"
      aria-label={label}
      className="grid auto-rows-[153px] grid-cols-2 gap-3 @min-[37rem]:grid-cols-4"
    >
      {/* The cards come into a place that is theirs already. */}
      {!templates.isLoaded &&
        !templates.hasFailed &&
        [1, 2, 3, 4].map((place) => <Skeleton key={place} className="rounded-card" />)}
      {templates.row.map((template) => (
        <label
          key={template.key}
          className="group flex min-w-0 cursor-pointer flex-col gap-1 rounded-card border border-ink-200 px-3 pt-[11px] pb-2.5 transition-colors focus-within:outline-brand-600 hover:border-ink-300 hover:bg-ink-50 has-checked:border-brand-600 has-checked:bg-brand-soft has-checked:ring-1 has-checked:ring-brand-600 has-checked:ring-inset has-focus-visible:outline-2 has-focus-visible:outline-offset-2 has-disabled:cursor-default"
        >
          <input
            type="radio"
            name="template"
            className="sr-only"
            checked={template === templates.chosen}
            disabled={disabled}
            onChange={() => templates.choose(template.key)}
          />
          <b title={template.name} className="phrase wrap-anywhere line-clamp-2 flex-none font-semibold">
            {template.name}
          </b>
          {/* A line without room goes on in a next column, which nobody sees: none is cut in half. */}
          <span className="flex min-h-0 flex-col flex-wrap overflow-hidden text-ink-600 text-xs *:w-full">
            {firstSections(template).map((title, index) => (
              <span key={String(index)} className="truncate">
                {title}
              </span>
            ))}
          </span>
          <span className="mt-auto flex min-h-[18px] flex-none items-center gap-[7px] pt-1.5 font-medium text-ink-700 text-xs group-has-checked:text-brand-700">
            <ChosenMark className="hidden group-has-checked:grid" />
            <span className="phrase line-clamp-2">{source(template)}</span>
          </span>
        </label>
      ))}
    </div>
  );
}

export const ChosenMark = ({ className = "grid" }: { className?: string }) => (
  <span className={`size-[18px] flex-none place-items-center rounded-full bg-action text-white ${className}`}>
    <CheckIcon size={12} strokeWidth={3} />
  </span>
);
