import { useState } from "react";
import { useLocale } from "use-intl";
import { useTranslations } from "../../messages";
import { getApiClient } from "../../service/registry";
import { useSuccess } from "../../ui";
import { downloadMinutesFile, type MinutesFileFormat } from "./download-minutes-file";
import { MinutesPreviewDialog } from "./minutes-preview-dialog";
import { TranslationDialog } from "./translation-dialog";
import { useCopyMinutes } from "./use-copy-minutes";
import { type MinutesVersionOnScreen, useMinutesDocument } from "./use-minutes-document";
import { useMinutesTranslation } from "./use-minutes-translation";

/**
 * What can be taken from the minutes on screen: copies, files, a preview, a translation. The page puts `layers` into
 * itself once, and calls the rest from wherever its buttons are.
 */
export function useMinutesOutput(minutes: MinutesVersionOnScreen) {
  const t = useTranslations("common.review.document");
  const locale = useLocale();
  const document = useMinutesDocument(minutes);
  const copying = useCopyMinutes(document);
  const translation = useMinutesTranslation(minutes);
  const [opened, setOpened] = useState<"preview" | "translation" | null>(null);
  const { showFailure, toast } = useSuccess();

  const download = (format: MinutesFileFormat) => {
    if (!document.id) return;
    const file = { ...document, documentId: document.id, format, locale };
    downloadMinutesFile(getApiClient(), file).catch(() => showFailure(t("downloadFailed")));
  };
  const close = () => setOpened(null);
  const output = {
    document,
    copying,
    translation,
    download,
    openPreview: () => setOpened("preview"),
    openTranslation: () => setOpened("translation"),
  };
  return {
    ...output,
    layers: (
      <>
        {opened === "preview" && <MinutesPreviewDialog output={output} onClose={close} />}
        {opened === "translation" && <TranslationDialog translation={translation} onClose={close} />}
        {copying.layers}
        {toast}
      </>
    ),
  };
}

export type MinutesOutput = Omit<ReturnType<typeof useMinutesOutput>, "layers">;
