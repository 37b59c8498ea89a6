import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import type { MinutesTemplateCatalog } from "@rurove/api-client/resources/templates";
import { useEffect, useRef, useState } from "react";
import { EyeIcon } from "../../icons";
import { openTemplateSettings } from "../../lib/settings-events";
import { isPhoneViewport } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import type { LoadedAnswer } from "../../service/loaded-answer";
import { TemplatePreviewDialog } from "../../templates/choice/template-preview-dialog";
import { Badge, Button, ErrorNoticeWithRetry, Notice, OptionPicker, Skeleton } from "../../ui";
import type { NamedTemplate, TemplateOption } from "./folder-template";
import { SettingSection } from "./setting-section";
import { TemplateSheet } from "./template-sheet";
import { useFolderTemplate } from "./use-folder-template";

interface TemplateSettingProps {
  folder: ProjectDetail;
  loaded: LoadedAnswer<MinutesTemplateCatalog | undefined>;
}

/** What the minutes of new meetings look like. */
export function TemplateSetting({ folder, loaded }: TemplateSettingProps) {
  const t = useTranslations("common.projects");
  const manager = useTranslations("settings.templateManager");
  const screens = useTranslations("settings.templateScreens");
  const source = useTranslations("common.review.postStop.source");
  const choice = useFolderTemplate(folder, loaded);
  const { template, own, canChange, isSaving, outcome } = choice;
  const [open, setOpen] = useState<"picker" | "sheet" | null>(null);
  const [previewed, setPreviewed] = useState<NamedTemplate | null>(null);
  const opener = useRef<HTMLButtonElement>(null);
  const isPersonal = folder.kind === "personal";

  // The list has taken the place of the button that opened it, and a preview that of the list.
  const hasReplacedOpener = useRef(false);
  useEffect(() => {
    if (open === "picker") hasReplacedOpener.current = true;
    if (open || previewed || !hasReplacedOpener.current) return;
    hasReplacedOpener.current = false;
    opener.current?.focus();
  }, [open, previewed]);

  if (!template) {
    return (
      <SettingSection title={t("templateLabel")}>
        {choice.loadErrorCode ? (
          <ErrorNoticeWithRetry
            message={t("templateFailed", { code: choice.loadErrorCode })}
            retryLabel={t("templateRetry")}
            onRetry={choice.reload}
          />
        ) : (
          <Skeleton className="h-5.5 w-48" />
        )}
      </SettingSection>
    );
  }

  const { shown, options } = template;
  const preview = (option: NamedTemplate) => {
    setOpen(null);
    setPreviewed(option);
  };
  const groups = [
    { options: options.filter(({ group }) => group === null).map(optionOf) },
    { title: screens("groupOrg"), options: options.filter(({ group }) => group === "org").map(optionOf) },
    {
      title: screens("groupRurove"),
      options: options.filter(({ group }) => group === "rurove").map(optionOf),
    },
  ];
  return (
    <SettingSection
      title={t("templateLabel")}
      actions={
        open !== "picker" && (
          <>
            {canChange && (
              <Button
                ref={opener}
                type="button"
                variant="ghost"
                size="sm"
                busy={isSaving}
                onClick={() => setOpen(isPhoneViewport() ? "sheet" : "picker")}
              >
                {t("templateChange")}
              </Button>
            )}
            {!canChange && (
              <Button type="button" variant="ghost" size="sm" onClick={openTemplateSettings}>
                {t("templateMyDefault")}
              </Button>
            )}
            {shown.content && (
              <Button
                type="button"
                variant="ghost"
                size="sm"
                className="-mr-2"
                onClick={() => preview(shown)}
              >
                <EyeIcon />
                {manager("preview")}
              </Button>
            )}
          </>
        )
      }
    >
      {open === "picker" ? (
        <OptionPicker
          label={t("templateLabel")}
          value={template.value}
          groups={groups}
          action={{
            label: manager("preview"),
            icon: <EyeIcon />,
            run: (value) => preview(options.find((option) => option.value === value) ?? shown),
          }}
          onChoose={(value) => void choice.choose(value)}
          onClose={() => setOpen(null)}
        />
      ) : (
        <p className="flex flex-wrap items-center gap-x-2 gap-y-1">
          <b className="wrap-anywhere font-medium">{shown.name}</b>
          <Badge>
            {isPersonal
              ? source(choice.source ?? "org")
              : manager(template.isOwn ? "setByOwner" : "followsOrg")}
          </Badge>
        </p>
      )}
      {!isPersonal && own && (
        <p className="phrase mt-1 text-ink-600 text-xs">{t("templateYoursWins", { name: own.name })}</p>
      )}
      <p role="status" className="phrase mt-1.5 text-ok-700 text-xs empty:hidden">
        {outcome?.errorCode === null && manager("savedFolderDefault")}
      </p>
      {outcome?.errorCode && (
        <div className="mt-2">
          <Notice tone="danger" announce="alert">
            {manager("defaultFailed", { code: outcome.errorCode })}
          </Notice>
        </div>
      )}
      {open === "sheet" && (
        <TemplateSheet
          title={t("templateLabel")}
          value={template.value}
          groups={groups}
          onChoose={(value) => void choice.choose(value)}
          onPreview={(value) => preview(options.find((option) => option.value === value) ?? shown)}
          onClose={() => setOpen(null)}
          returnFocus={opener.current}
        />
      )}
      {previewed && <TemplatePreviewDialog template={previewed} onClose={() => setPreviewed(null)} />}
    </SettingSection>
  );
}

const optionOf = ({ value, name }: TemplateOption) => ({ value, label: name });
