import { useState } from "react";
import { useLocale } from "use-intl";
import { LanguageCombobox, priorityTranslationLanguages } from "../../languages";
import { openQuotaSettings } from "../../lib/settings-events";
import { useTranslations } from "../../messages";
import { FormDialog, Notice, NoticeAction } from "../../ui";
import type { MinutesTranslationState } from "./use-minutes-translation";

interface TranslationDialogProps {
  translation: MinutesTranslationState;
  onClose: () => void;
}

/** Into which language? */
export function TranslationDialog({ translation, onClose }: TranslationDialogProps) {
  const { minutes, lastTarget, lock } = translation;
  const t = useTranslations("common.review.translate");
  const locale = useLocale();
  const [target, setTarget] = useState(
    () =>
      [lastTarget, locale, ...priorityTranslationLanguages].find(
        (code) => code && code !== minutes.language,
      ) ?? "",
  );
  const isDone = translation.isCurrent(target);
  return (
    <FormDialog
      title={t("title")}
      submitLabel={t(isDone ? "show" : "go")}
      canSubmit={target !== "" && (isDone || lock === null)}
      onClose={onClose}
      onSubmit={() => {
        void (isDone ? translation.read(target) : translation.translate(target));
        onClose();
      }}
    >
      <LanguageCombobox
        label={t("target")}
        locale={locale}
        value={target}
        onChange={setTarget}
        excluded={minutes.language}
        openOnFocus={false}
        short
      />
      <p className="phrase text-ink-600">{t(isDone ? "already" : "privacy")}</p>
      {lock && !isDone && <TranslationLock lock={lock} />}
    </FormDialog>
  );
}

function TranslationLock({ lock }: { lock: "seat" | "credits" }) {
  const t = useTranslations("common.review.translate.lock");
  return (
    <Notice
      tone="warn"
      actions={lock === "credits" && <NoticeAction onClick={openQuotaSettings}>{t("usage")}</NoticeAction>}
    >
      <b className="font-semibold">{t(`${lock}Title`)}</b>
      <br />
      {t(`${lock}Body`)}
    </Notice>
  );
}
