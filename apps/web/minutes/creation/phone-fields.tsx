import { type ReactNode, useState } from "react";
import { useLocale } from "use-intl";
import { CheckIcon, ChevronRightIcon } from "../../icons";
import { languageName } from "../../languages";
import { useTranslations } from "../../messages";
import { Badge, BottomSheet, Button, Panel } from "../../ui";
import { AllTemplatesDialog } from "./all-templates-dialog";
import { BackgroundField, DetailChoice, LanguageField, TemplatesFailure } from "./minutes-fields";
import { sectionsInOneLine, useTemplateSource } from "./template-cards";
import type { MinutesSetup } from "./use-minutes-setup";

type Row = "template" | "language" | "detail" | "background";

/** The same choices as rows, each of which opens a sheet. */
export function PhoneFields({ setup, locked }: { setup: MinutesSetup; locked: boolean }) {
  const { templates } = setup;
  const t = useTranslations("common.review.postStop");
  const locale = useLocale();
  const [open, setOpen] = useState<Row | "allTemplates" | null>(null);
  const close = () => setOpen(null);
  const isDetailed = setup.detail === "detailed";

  const rows: { id: Row; label: string; value: string | undefined; content: ReactNode }[] = [
    {
      id: "template",
      label: t("templates"),
      value: templates.chosen?.name,
      content: <TemplateRows templates={templates} />,
    },
    {
      id: "language",
      label: t("language"),
      value: setup.language ? languageName(locale, setup.language) : t("automaticLanguage"),
      content: <LanguageField setup={setup} locked={locked} inSheet />,
    },
    {
      id: "detail",
      label: t("detail.label"),
      value: t(isDetailed ? "detail.detailed" : "detail.standard"),
      content: <DetailChoice setup={setup} />,
    },
    {
      id: "background",
      label: t("context"),
      value: t(setup.context.trim() ? "phone.contextFilled" : "phone.contextEmpty"),
      content: <BackgroundField setup={setup} locked={locked} />,
    },
  ];
  const shown = rows.filter(({ id }) => id !== "detail" || setup.hasDiscussion);
  const sheet = shown.find(({ id }) => id === open);
  return (
    <>
      <TemplatesFailure templates={templates} />
      <Panel className="divide-y divide-ink-200">
        {shown.map(({ id, label, value }) => (
          <button
            key={id}
            type="button"
            disabled={locked || !templates.isLoaded}
            aria-haspopup="dialog"
            className="flex min-h-14 w-full items-center gap-2 py-2 pr-3 pl-4"
            onClick={() => setOpen(id)}
          >
            <span className="font-medium">{label}</span>
            <span className="phrase min-w-0 flex-1 text-right text-ink-600">{value}</span>
            <ChevronRightIcon className="flex-none text-ink-400" />
          </button>
        ))}
      </Panel>
      {sheet && (
        <BottomSheet
          title={sheet.label}
          closeLabel={t("close")}
          onClose={close}
          footer={
            <div className="flex gap-2 *:flex-auto *:whitespace-nowrap">
              {open === "template" && (
                <Button type="button" size="lg" onClick={() => setOpen("allTemplates")}>
                  {t("allTemplates")}
                </Button>
              )}
              <DoneButton onClick={close} />
            </div>
          }
        >
          {sheet.content}
        </BottomSheet>
      )}
      {open === "allTemplates" && <AllTemplatesDialog templates={templates} onClose={close} />}
    </>
  );
}

function DoneButton({ onClick }: { onClick: () => void }) {
  const t = useTranslations("common.review");
  return (
    <Button type="button" variant="primary" size="lg" onClick={onClick}>
      {t("done")}
    </Button>
  );
}

function TemplateRows({ templates }: Pick<MinutesSetup, "templates">) {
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
