import { EyeIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { CopyMinutesButton } from "../../minutes/output/copy-minutes-button";
import { TranslationSwitch } from "../../minutes/output/translation-switch";
import type { MinutesOutput } from "../../minutes/output/use-minutes-output";
import { IconButton } from "../../ui";

/** Preview, copy and translation, above the minutes */
export function MinutesTools({ output, approved }: { output: MinutesOutput; approved: boolean }) {
  const t = useTranslations("common.review.document");
  return (
    <>
      {approved && (
        <IconButton label={t("preview")} onClick={output.openPreview}>
          <EyeIcon size={20} />
        </IconButton>
      )}
      <CopyMinutesButton output={output} />
      <TranslationSwitch output={output} />
    </>
  );
}
