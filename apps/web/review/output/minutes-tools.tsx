import { EyeIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { CopyMinutesButton } from "../../minutes/output/copy-minutes-button";
import { TranslationSwitch } from "../../minutes/output/translation-switch";
import { IconButton } from "../../ui";
import { useReview } from "../use-review";
import { useOutput } from "./output-provider";

/** Preview, copy and translation, above the minutes */
export function MinutesTools() {
  const { isApproved } = useReview();
  const output = useOutput();
  const t = useTranslations("common.review.document");
  return (
    <>
      {isApproved && (
        <IconButton label={t("preview")} onClick={output.openPreview}>
          <EyeIcon size={20} />
        </IconButton>
      )}
      <CopyMinutesButton output={output} />
      <TranslationSwitch output={output} />
    </>
  );
}
