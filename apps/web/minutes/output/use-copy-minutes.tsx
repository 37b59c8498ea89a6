import type { AskingClient } from "@rurove/api-client/create-client";
import { getMinutesCopyText } from "@rurove/api-client/resources/minutes-documents";
import { useState } from "react";
import { plainCopy, richCopy } from "../../document/text/copy-text";
import { storedOption } from "../../lib/stored-choice";
import { useStoredState } from "../../lib/use-stored-state";
import { useTranslations } from "../../messages";
import { getApiClient } from "../../service/registry";
import { useAnswer } from "../../service/use-answer";
import { Modal, TextArea, useSuccess } from "../../ui";
import type { PreparedMinutes } from "./use-minutes-document";

export const COPY_FORMATS = ["rich", "plain"] as const;
export type CopyFormat = (typeof COPY_FORMATS)[number];
export const copyFormat = storedOption("dk.review.copyFormat", COPY_FORMATS, "rich");

/** Each revision has a document of its own, and with it a text of its own. */
const readCopyText = (client: AskingClient, sessionId: string, version: number, documentId: string) =>
  getMinutesCopyText(client, sessionId, version, documentId);

/** The minutes on screen for the clipboard, in the form that was chosen last. */
export function useCopyMinutes({ sessionId, version, language, status, id, whenReady }: PreparedMinutes) {
  const t = useTranslations("common.review.copy");
  const [format, remember] = useStoredState(copyFormat);
  const [byHand, setByHand] = useState<string | null>(null);
  const { showSuccess, showFailure, toast } = useSuccess();

  // Whoever looks at the formats sees the text; whoever just copies gets it with the press.
  const [isShown, setShown] = useState(false);
  const isReady = status === "ready" && id !== null;
  const { data: text } = useAnswer(isShown && isReady ? readCopyText : null, sessionId, version, id ?? "");

  const copy = async (chosen: CopyFormat) => {
    remember(chosen);
    const read = async () => readCopyText(getApiClient(), sessionId, version, await whenReady());
    const markdown = text ?? (await read().catch(() => null));
    if (markdown === null) return showFailure(t("failed"));
    const plain = plainCopy(markdown, language);
    try {
      await writeClipboard(plain, chosen === "rich" ? richCopy(markdown) : null);
      showSuccess(t(chosen === "rich" ? "doneRich" : "donePlain"));
    } catch {
      setByHand(plain);
    }
  };
  return {
    format,
    copy,
    /** Undefined until it has been read for `showExample` */
    example: text && { rich: richCopy(text), plain: plainCopy(text, language) },
    showExample: () => setShown(true),
    layers: (
      <>
        {byHand !== null && <ByHandDialog text={byHand} onClose={() => setByHand(null)} />}
        {toast}
      </>
    ),
  };
}

/** Both forms in one item: whoever pastes takes the one that fits. */
async function writeClipboard(plain: string, html: string | null): Promise<void> {
  const blob = (type: string, text: string) => ({ [type]: new Blob([text], { type }) });
  const item = { ...blob("text/plain", plain), ...(html !== null && blob("text/html", html)) };
  await navigator.clipboard.write([new ClipboardItem(item)]);
}

/** The system gave the clipboard to somebody else. */
function ByHandDialog({ text, onClose }: { text: string; onClose: () => void }) {
  const t = useTranslations("common.review.copy");
  const close = useTranslations("common.review.document")("close");
  return (
    <Modal title={t("byHandTitle")} closeLabel={close} onClose={onClose}>
      <p className="phrase mb-3">{t("byHand")}</p>
      <TextArea
        readOnly
        rows={12}
        aria-label={t("byHandLabel")}
        value={text}
        data-autofocus=""
        onFocus={(event) => event.target.select()}
      />
    </Modal>
  );
}
