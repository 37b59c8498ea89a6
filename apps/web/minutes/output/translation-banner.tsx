import { useLocale } from "use-intl";
import { languageInSentence } from "../../languages";
import { openQuotaSettings } from "../../lib/settings-events";
import { useTranslations } from "../../messages";
import { Notice, NoticeAction } from "../../ui";
import type { MinutesTranslationState } from "./use-minutes-translation";

/** Stands over the minutes: what a translation is worth, that one is being made, or why there is none. */
export function TranslationBanner({ translation }: { translation: MinutesTranslationState }) {
  const { shown, busyLanguage, problem, minutes, retry } = translation;
  const t = useTranslations("common.review.translate");
  const incident = useTranslations("common.incident");
  const locale = useLocale();

  if (busyLanguage) {
    return (
      <Notice tone="info" announce="status">
        {t("translating", { language: languageInSentence(locale, busyLanguage) })}
      </Notice>
    );
  }
  if (problem === "seat" || problem === "credits") {
    return (
      <Notice
        tone="warn"
        layout="row"
        announce="alert"
        actions={
          problem === "credits" && <NoticeAction onClick={openQuotaSettings}>{t("lock.usage")}</NoticeAction>
        }
      >
        {t(`lock.${problem}Title`)}
      </Notice>
    );
  }
  if (problem) {
    const texts = {
      failed: t("failed"),
      tooLong: t("tooLong"),
      incident: incident("blocked"),
      unknown: t("failedUnknown"),
    };
    const canRetry = problem === "failed" || problem === "unknown";
    return (
      <Notice
        tone="danger"
        layout="row"
        announce="alert"
        actions={canRetry && <NoticeAction onClick={() => void retry()}>{t("retry")}</NoticeAction>}
      >
        {texts[problem]}
      </Notice>
    );
  }
  if (!shown) return null;

  const { language, minutes_version: version } = shown;
  // Wider windows have the switch.
  const original = (
    <span className="sm:hidden">
      <NoticeAction onClick={translation.showOriginal}>{t("original")}</NoticeAction>
    </span>
  );
  if (translation.isCurrent(language))
    return (
      <Notice tone="info" layout="row" actions={original}>
        {t("machine", { version, language: languageInSentence(locale, language) })}
      </Notice>
    );
  return (
    <Notice
      tone="warn"
      layout="row"
      actions={
        <>
          {original}
          <NoticeAction onClick={() => void translation.translate(language)}>{t("retranslate")}</NoticeAction>
        </>
      }
    >
      {version === minutes.version
        ? t("staleSameVersion")
        : t("stale", { translated: version, current: minutes.version })}
      <br />
      {t("staleMachine")}
    </Notice>
  );
}
