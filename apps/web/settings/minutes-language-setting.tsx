import { type AccountProfile, setMinutesLanguage } from "@rurove/api-client/resources/auth";
import { useLocale } from "use-intl";
import { LanguageCombobox } from "../languages";
import { isTranslationLanguage } from "../languages/translation-languages";
import { useTranslations } from "../messages";
import { loadAccountProfile, profileChangedTo } from "../service/account-profile";
import { useAnswer } from "../service/use-answer";
import { ErrorNoticeWithRetry, Skeleton } from "../ui";
import { SaveStatus } from "./save-status";
import { useQuickSetting } from "./use-quick-setting";

/** Empty for the language of the meeting; undefined for one that this application doesn't know. */
const languageOf = ({ minutes_language }: AccountProfile): string | undefined => {
  if (!minutes_language) return "";
  return isTranslationLanguage(minutes_language) ? minutes_language : undefined;
};

/** The language in which the member's minutes are written. */
export function MinutesLanguageSetting() {
  const t = useTranslations("settings.personalMinutes");
  const locale = useLocale();
  const { data: profile, isError, refetch } = useAnswer(loadAccountProfile);
  const stored = profile && languageOf(profile);
  const setting = useQuickSetting({
    name: t("label"),
    stored,
    async save(client, language: string) {
      const answer = await setMinutesLanguage(client, language || null);
      if (languageOf(answer) === undefined) throw new Error("The service answered with an unknown language.");
      profileChangedTo(answer);
    },
  });
  const hasFailed = isError || (profile && stored === undefined);
  return (
    <section className="mt-6 flex flex-col gap-2.5 border-ink-200 border-t pt-5">
      <h3 className="font-semibold text-md">{t("title")}</h3>
      {setting.value !== undefined ? (
        <div className="flex flex-wrap items-center gap-x-3.5 gap-y-1">
          <div className="w-72 max-w-full">
            <LanguageCombobox
              label={t("label")}
              labelHidden
              locale={locale}
              value={setting.value}
              onChange={setting.choose}
              automatic
              automaticLabel={t("followTranscript")}
              openOnFocus={false}
              above
            />
          </div>
          <SaveStatus state={setting.state} t={t} />
        </div>
      ) : hasFailed ? (
        <ErrorNoticeWithRetry message={t("loadFailed")} retryLabel={t("retry")} onRetry={refetch} />
      ) : (
        <Skeleton className="h-control w-72" />
      )}
      <p className="phrase text-ink-600 text-xs">{t(setting.value ? "helpFixed" : "help")}</p>
    </section>
  );
}
