import { useLocale } from "use-intl";
import { LanguageGlobeIcon } from "../../icons";
import { languageName } from "../../languages";
import { useTranslations } from "../../messages";
import { Button, IconButton, Segments } from "../../ui";
import type { MinutesOutput } from "./use-minutes-output";

interface TranslationSwitchProps {
  output: MinutesOutput;
  disabledReason?: string | null;
}

/** Asks for a translation; where there is one, changes between it and the original. */
export function TranslationSwitch({ output, disabledReason }: TranslationSwitchProps) {
  const { translation, openTranslation } = output;
  const { isOffered, isKnown, shown, other } = translation;
  const t = useTranslations("common.review.translate");
  const locale = useLocale();
  if (!isOffered) return null;
  const opener = {
    type: "button",
    disabled: Boolean(disabledReason) || !isKnown,
    title: disabledReason ?? t(other ? "changeLanguage" : "buttonLabel"),
    onClick: openTranslation,
  } as const;
  return (
    <>
      {other ? (
        <>
          <Segments
            label={t("switchLabel")}
            value={shown ? "translation" : "original"}
            onChange={(id) => {
              if (id === "original") translation.showOriginal();
              else if (!shown) void translation.read(other);
            }}
            items={[
              { id: "original", label: t("original") },
              { id: "translation", label: languageName(locale, other) },
            ]}
          />
          <IconButton label={t("changeLanguage")} {...opener}>
            <LanguageGlobeIcon size={18} />
          </IconButton>
        </>
      ) : (
        <Button variant="ghost" aria-label={t("buttonLabel")} {...opener}>
          <LanguageGlobeIcon />
          <span className="max-[1100px]:sr-only">{t("button")}</span>
        </Button>
      )}
    </>
  );
}
