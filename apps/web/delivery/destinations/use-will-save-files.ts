import { useLocale } from "use-intl";
import { useTranslations } from "../../messages";
import type { FileTexts } from "./destination-texts";
import type { ChosenContents } from "./save-contents";

/** Which files a press puts into a folder. */
export function useWillSaveFiles(texts: FileTexts) {
  const t = useTranslations(`connectors.sendTo.${texts}`);
  const shared = useTranslations("connectors.sendTo");
  const locale = useLocale();
  return (name: string, { minutes, transcript, audio }: ChosenContents): string => {
    if (minutes && !transcript && !audio) return t("footer", { name });
    const kinds = [
      ...(minutes ? [t("withMinutes")] : []),
      ...(transcript ? [t("withTranscript")] : []),
      ...(audio ? [t("withAudio")] : []),
    ];
    // They are names of boxes to tick, and stand within a sentence here.
    const contents = new Intl.ListFormat(locale).format(kinds).toLocaleLowerCase(locale);
    return shared("willSaveContents", { name, contents });
  };
}
