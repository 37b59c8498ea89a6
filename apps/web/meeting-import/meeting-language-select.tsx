import type { Translator } from "../messages";
import { FormField, Select } from "../ui";

interface MeetingLanguageSelectProps {
  t: Translator<"common.live">;
  /** Null: recognised automatically */
  value: string | null;
  onChange: (code: string | null) => void;
}

/** For meetings that are not recorded live: these languages have been tried with files. */
export const MeetingLanguageSelect = ({ t, value, onChange }: MeetingLanguageSelectProps) => (
  <FormField label={t("fieldLanguage")} hint={t("fieldLanguageHint")}>
    <Select value={value ?? ""} onChange={(event) => onChange(event.target.value || null)}>
      <option value="">{t("languageAuto")}</option>
      <option value="ja">{t("languageJa")}</option>
      <option value="en">{t("languageEn")}</option>
    </Select>
  </FormField>
);
