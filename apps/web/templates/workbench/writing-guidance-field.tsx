import { WRITING_GUIDANCE_MAX_LENGTH } from "@rurove/api-client/resources/templates";
import { useTranslations } from "../../messages";
import { Disclosure, FormField, TextArea } from "../../ui";

interface WritingGuidanceFieldProps {
  value: string;
  onChange: (value: string) => void;
}

/** How the AI is to write, in the member's own words. */
export function WritingGuidanceField({ value, onChange }: WritingGuidanceFieldProps) {
  const t = useTranslations("settings.templateWritingGuidance");
  return (
    <Disclosure strong title={t("title")} defaultOpen={value !== ""}>
      <FormField
        label={t("label")}
        small
        hint={
          <span className="flex flex-wrap justify-between gap-x-4">
            <span>{t("help")}</span>
            <span className="num">
              {t("limit", { count: value.length, max: WRITING_GUIDANCE_MAX_LENGTH })}
            </span>
          </span>
        }
      >
        <TextArea
          rows={3}
          maxLength={WRITING_GUIDANCE_MAX_LENGTH}
          placeholder={t("example")}
          value={value}
          onChange={({ target }) => onChange(target.value)}
        />
      </FormField>
    </Disclosure>
  );
}

/** The same to be read; nothing where nothing was written. */
export function WritingGuidance({ value }: { value: string }) {
  const t = useTranslations("settings.templateWritingGuidance");
  if (value.trim() === "") return null;
  return (
    <div className="flex flex-wrap gap-x-10 gap-y-1 border-ink-200 border-b px-4 py-3.5 sm:px-6">
      <h3 className="min-w-44 font-semibold">{t("title")}</h3>
      <p dir="auto" className="wrap-anywhere min-w-0 flex-1 basis-64 whitespace-pre-line text-ink-700">
        {value}
      </p>
    </div>
  );
}
