import { useTranslations } from "../../messages";
import type { SpeakerLabel } from "./resolve-speaker-labels";

type LabelText = (label: Pick<SpeakerLabel, "name" | "number">) => string;

/** "高橋 結衣（話者 1）", "話者 1" */
export function useSpeakerLabelText(): LabelText {
  const t = useTranslations("common.review");
  const live = useTranslations("common.live");
  return ({ name, number }) => {
    if (number === null) return name ?? live("speakerUnknown");
    return name ? t("speakerNamed", { name, n: number }) : t("speakerNumber", { n: number });
  };
}
