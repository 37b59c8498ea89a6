import type { SettledDownload } from "@rurove/desktop-contract/downloads";
import { clsx } from "clsx";
import { type FocusEvent, useEffect, useEffectEvent, useRef, useState } from "react";
import { CheckIcon, CloseIcon, WarningIcon } from "../icons";
import { useTranslations } from "../messages";
import { Button, IconButton } from "../ui";
import { useReturnFocus } from "../ui/layers/use-return-focus";
import { createPausableTimer } from "../ui/notices/pausable-timer";

const DOWNLOAD_NOTICE_HIDE_MS = 5000;
const DOWNLOAD_NOTICE_MIN_REMAINING_MS = 1500;

/** "missing": the file was saved, but is no longer where it was. */
export type DownloadOutcome = SettledDownload | { kind: "missing"; name: null };

interface Props {
  outcome: DownloadOutcome;
  onAct: (id: string, action: "open" | "reveal") => Promise<void>;
  onClose: () => void;
}

/** A saved file is news for a moment; a failure stays until it has been read. */
export function DownloadCard({ outcome, onAct, onClose }: Props) {
  const t = useTranslations("desktop.downloadNotice");
  const [isBusy, setBusy] = useState(false);
  const isSaved = outcome.kind === "saved";
  const holdProps = useHideTimer(isSaved, onClose);
  const rememberOpener = useReturnFocus();

  async function act(id: string, action: "open" | "reveal"): Promise<void> {
    setBusy(true);
    await onAct(id, action);
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it always has a role
    <div
      role={isSaved ? "status" : "alert"}
      aria-live={isSaved ? "polite" : "assertive"}
      data-download-notice={outcome.kind}
      className={clsx(
        "pointer-events-auto flex gap-3 rounded-card bg-surface py-3 pr-2 pl-4 shadow-pop",
        isSaved && "sm:over-dialog:py-1",
      )}
      {...holdProps}
      onFocus={(event) => {
        rememberOpener(event);
        holdProps.onFocus();
      }}
    >
      {isSaved ? (
        <CheckIcon size={20} className="mt-1.5 text-ok-600 sm:over-dialog:mt-2" />
      ) : (
        <WarningIcon size={20} className="mt-1.5 text-danger-600" />
      )}
      <div
        className={clsx(
          "min-w-0 flex-1 py-1.5",
          isSaved &&
            "sm:over-dialog:flex sm:over-dialog:items-center sm:over-dialog:gap-3 sm:over-dialog:py-0",
        )}
      >
        <DownloadText outcome={outcome} />
        {isSaved && (
          <div className="mt-2 flex flex-wrap gap-2 sm:over-dialog:mt-0 sm:over-dialog:ml-auto sm:over-dialog:flex-none">
            <Button type="button" size="lg" busy={isBusy} onClick={() => act(outcome.id, "open")}>
              {t("open")}
            </Button>
            <Button type="button" size="lg" busy={isBusy} onClick={() => act(outcome.id, "reveal")}>
              {t("reveal")}
            </Button>
          </div>
        )}
      </div>
      <IconButton label={t("close")} className="max-sm:size-touch" onClick={onClose}>
        <CloseIcon />
      </IconButton>
    </div>
  );
}

/** What has become of which file, and what helps */
export function DownloadText({ outcome }: Pick<Props, "outcome">) {
  const t = useTranslations("desktop.downloadNotice");
  const hint = hintKey(outcome);
  return (
    <>
      <p className="flex-none font-semibold">{t(outcome.kind)}</p>
      {outcome.name && (
        <p title={outcome.name} className="wrap-anywhere sm:over-dialog:truncate text-ink-600">
          {outcome.name}
        </p>
      )}
      {hint && <p className="phrase text-ink-600 text-xs">{t(hint)}</p>}
    </>
  );
}

function hintKey(outcome: DownloadOutcome) {
  if (outcome.kind === "saved") return null;
  if (outcome.kind === "missing") return "missingMore";
  return outcome.reason === "interrupted" ? "failedInterrupted" : "failedRefused";
}

/** Closes after a while, but never under the pointer or while something inside has the focus. */
function useHideTimer(isActive: boolean, onClose: () => void) {
  const [timer] = useState(() => createPausableTimer(DOWNLOAD_NOTICE_MIN_REMAINING_MS));
  const held = useRef({ pointer: false, focus: false }).current;
  const close = useEffectEvent(onClose);
  useEffect(() => {
    if (!isActive) return;
    timer.start(DOWNLOAD_NOTICE_HIDE_MS, () => close());
    return timer.stop;
  }, [isActive, timer]);

  const hold = (by: keyof typeof held) => () => {
    held[by] = true;
    timer.pause();
  };
  const release = (by: keyof typeof held) => {
    held[by] = false;
    if (!held.pointer && !held.focus) timer.resume();
  };
  return {
    onPointerEnter: hold("pointer"),
    onPointerLeave: () => release("pointer"),
    onFocus: hold("focus"),
    onBlur: (event: FocusEvent) => {
      if (!event.currentTarget.contains(event.relatedTarget)) release("focus");
    },
  };
}
