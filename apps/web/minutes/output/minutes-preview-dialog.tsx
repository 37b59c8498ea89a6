import { downloadMinutesDocument } from "@rurove/api-client/resources/minutes-documents";
import { PRESS_COUNTS_MS } from "@rurove/desktop-contract/downloads";
import { clsx } from "clsx";
import { useEffect, useEffectEvent, useState } from "react";
import { localApi } from "../../desktop/window-objects";
import { SpinnerIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { getApiClient } from "../../service/registry";
import { requestGate } from "../../service/request-gate";
import { Button, EmptyState, Modal } from "../../ui";
import { DownloadMinutesMenu, type MinutesFileOutput } from "./download-minutes-menu";

const OPEN_WITHIN_MS = 10_000;
const LOOK_EVERY_MS = 50;
/** A request needs a moment to arrive where the press still counts. */
const ASK_WITHIN_MS = PRESS_COUNTS_MS - 1000;

interface MinutesPreviewDialogProps {
  output: MinutesFileOutput;
  onClose: () => void;
}

/** The Word document as it will look. To be opened by the press that asks for it, which also earns the file. */
export function MinutesPreviewDialog({ output, onClose }: MinutesPreviewDialogProps) {
  const { document } = output;
  const { sessionId, version, status, id } = document;
  const t = useTranslations("common.review.document");
  const [address, setAddress] = useState<string | null>(null);
  const [phase, setPhase] = useState<"asking" | "fetching" | "shown" | "failed">("asking");

  const fetchPreview = async () => {
    if (!id) return;
    setPhase("fetching");
    try {
      const file = await downloadMinutesDocument(getApiClient(), sessionId, version, id, "preview");
      await requestGate.shutWhile(async () => {
        setAddress(URL.createObjectURL(file));
        await bridgeIsOpen();
      });
      setPhase("shown");
    } catch {
      setAddress(null);
      setPhase("failed");
    }
  };
  const [openedAt] = useState(Date.now);
  const isPressFresh = () => Date.now() - openedAt < ASK_WITHIN_MS;
  const fetchWithinPress = useEffectEvent(
    () => void (phase === "asking" && isPressFresh() && fetchPreview()),
  );
  useEffect(() => {
    if (status === "ready") fetchWithinPress();
  }, [status]);
  useEffect(() => () => (address ? URL.revokeObjectURL(address) : undefined), [address]);

  const content = () => {
    if (phase === "shown") return;
    if (status === "failed" || phase === "failed") {
      return (
        <EmptyState
          line={t("failed")}
          action={
            <Button
              type="button"
              onClick={() => (status === "failed" ? document.retry() : void fetchPreview())}
            >
              {t("retry")}
            </Button>
          }
        />
      );
    }
    // The press that opened the dialog no longer counts.
    if (status === "ready" && phase === "asking") {
      return (
        <Button
          type="button"
          variant="primary"
          className="justify-self-center"
          onClick={() => void fetchPreview()}
        >
          {t("preview")}
        </Button>
      );
    }
    return <EmptyState icon={<SpinnerIcon size={28} />} line={t("preparing")} />;
  };
  return (
    <Modal
      size="paper"
      title={t("title", { version })}
      closeLabel={t("close")}
      onClose={onClose}
      flush
      footer={
        <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2.5">
          <p className="phrase max-w-md flex-[1_1_14rem] text-ink-600 text-xs">{t("sameDocument")}</p>
          <div className="ml-auto flex-none whitespace-nowrap">
            <DownloadMinutesMenu output={output} />
          </div>
        </div>
      }
    >
      <div className="relative size-full">
        {/* Dark and empty until its pages are there, which it tells nobody */}
        {address && (
          <iframe
            title={t("title", { version })}
            src={`${address}#toolbar=0`}
            className={clsx(
              "absolute size-full border-0 transition-opacity",
              phase === "shown" ? "delay-300" : "opacity-0",
            )}
          />
        )}
        <div role="status" className="grid h-full items-center">
          {content()}
        </div>
      </div>
    </Modal>
  );
}

/** The shell hears nothing of the page until it knows that the new frame holds a PDF. */
async function bridgeIsOpen(): Promise<void> {
  const deadline = Date.now() + OPEN_WITHIN_MS;
  do {
    await new Promise((resolve) => setTimeout(resolve, LOOK_EVERY_MS));
    if ((await localApi.getSession()).ok) return;
  } while (Date.now() < deadline);
  throw new Error("The preview did not open");
}
