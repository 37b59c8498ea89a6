import { type ReactNode, useState } from "react";
import { useLocale } from "use-intl";
import { ChevronRightIcon } from "../../icons";
import { languageName } from "../../languages";
import { useTranslations } from "../../messages";
import { AllTemplatesDialog } from "../../templates/choice/all-templates-dialog";
import { TemplateRows } from "../../templates/choice/template-rows";
import { TemplatesFailure } from "../../templates/choice/templates-failure";
import { BottomSheet, Button, LabelWithValue, Panel } from "../../ui";
import { BackgroundField, DetailChoice, LanguageField } from "./minutes-fields";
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
      content: <BackgroundField setup={setup} locked={locked} inSheet />,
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
            <LabelWithValue label={label} value={value} />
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
