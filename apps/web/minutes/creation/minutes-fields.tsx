import { useState } from "react";
import { useLocale } from "use-intl";
import { LanguageCombobox } from "../../languages";
import { useTranslations } from "../../messages";
import { AllTemplatesDialog } from "../../templates/choice/all-templates-dialog";
import { TemplateCards } from "../../templates/choice/template-cards";
import { TemplatesFailure } from "../../templates/choice/templates-failure";
import { Button, RadioButton } from "../../ui";
import { MeetingBackgroundField } from "../background/meeting-background-field";
import { DETAILS, type MinutesSetup } from "./use-minutes-setup";

interface FieldProps {
  setup: MinutesSetup;
  /** Nothing changes any more: the minutes are as good as ordered. */
  locked: boolean;
  /** Alone there, under its name as the title */
  inSheet?: boolean;
}

/** Template, language, detail and background, one below the other. */
export function MinutesFields({ setup, locked }: FieldProps) {
  const { templates } = setup;
  const t = useTranslations("common.review.postStop");
  const [isListOpen, setListOpen] = useState(false);
  return (
    <>
      <section>
        <div className="mb-1 flex min-h-8 items-center justify-between">
          <h3 className="font-semibold">{t("templates")}</h3>
          {templates.isLoaded && (
            <Button
              type="button"
              variant="ghost"
              className="-mr-3"
              disabled={locked}
              onClick={() => setListOpen(true)}
            >
              {t("allTemplates")}
            </Button>
          )}
        </div>
        <TemplatesFailure templates={templates} />
        <TemplateCards templates={templates} label={t("templates")} disabled={locked} />
      </section>
      <div className="max-w-80">
        <LanguageField setup={setup} locked={locked} />
      </div>
      {setup.hasDiscussion && (
        <fieldset disabled={locked || !templates.isLoaded}>
          <legend className="mb-1.5 font-semibold">{t("detail.label")}</legend>
          <DetailChoice setup={setup} />
        </fieldset>
      )}
      <BackgroundField setup={setup} locked={locked} />
      {isListOpen && <AllTemplatesDialog templates={templates} onClose={() => setListOpen(false)} />}
    </>
  );
}

export function LanguageField({ setup, locked, inSheet }: FieldProps) {
  const t = useTranslations("common.review.postStop");
  return (
    <LanguageCombobox
      label={t("language")}
      locale={useLocale()}
      value={setup.language}
      onChange={setup.setLanguage}
      automatic
      automaticLabel={t("automaticLanguage")}
      disabled={locked || !setup.templates.isLoaded}
      openOnFocus={false}
      inSheet={inSheet}
    />
  );
}

export function DetailChoice({ setup }: Pick<FieldProps, "setup">) {
  const t = useTranslations("common.review.postStop.detail");
  return (
    <>
      <div className="grid grid-cols-[repeat(auto-fit,minmax(15rem,1fr))] gap-x-3 gap-y-2">
        {DETAILS.map((detail) => (
          <RadioButton
            key={detail}
            layout="row"
            name="detail"
            label={t(detail)}
            description={<span className="phrase">{t(`${detail}Hint`)}</span>}
            checked={setup.detail === detail}
            onChange={() => setup.setDetail(detail)}
          />
        ))}
      </div>
      <p className="phrase mt-1.5 text-ink-600 text-xs">{t("note")}</p>
    </>
  );
}

export function BackgroundField({ setup, locked, inSheet }: FieldProps) {
  const t = useTranslations("common.review.postStop");
  return (
    <MeetingBackgroundField
      label={t("context")}
      hint=""
      value={setup.context}
      onChange={setup.setContext}
      folderBackground={setup.folderContext}
      textarea={{ id: "post-stop-context", disabled: locked }}
      inSheet={inSheet}
    />
  );
}
