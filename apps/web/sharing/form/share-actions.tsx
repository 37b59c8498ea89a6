import { CheckIcon, ShareUpIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";
import { startBlocker } from "../rules/start-blocker";
import { useShareForm } from "./share-form";
import { ShareNote } from "./share-note";

interface ShareActionsProps {
  /** Without it there is nothing to be done with: a panel is only closed. */
  onDone?: () => void;
}

/** At the foot: begin, or stop. */
export function ShareActions({ onDone }: ShareActionsProps) {
  const t = useTranslations("common.sharing");
  const form = useShareForm();
  const { ask, hasStopped, isActive, isLocked, share, start, status, touch } = form;
  if (isActive)
    return (
      <div className="flex flex-col gap-3">
        {touch && <ShareNote />}
        <div className={touch || !onDone ? "flex gap-2 *:flex-1" : "flex justify-between gap-2"}>
          <Button
            type="button"
            variant="danger"
            size="lg"
            disabled={status === "stopping"}
            onClick={() => ask({ of: "stop" })}
          >
            {t("revoke")}
          </Button>
          {onDone && (
            <Button type="button" size="lg" onClick={onDone}>
              {t("done")}
            </Button>
          )}
        </div>
      </div>
    );
  const blocker = startBlocker(share.kind, form);
  const startLabel = share.kind === "live" ? "start" : "createLink";
  return (
    <div className="flex flex-col gap-2">
      {touch && <ShareNote />}
      <p role="status" className="flex items-center gap-1.5 text-ok-600 text-xs empty:hidden">
        {hasStopped && (
          <>
            <CheckIcon size={14} />
            {t("stopped")}
          </>
        )}
      </p>
      {blocker && <p className="phrase text-ink-600 text-xs">{t(blocker)}</p>}
      <Button
        type="button"
        variant="primary"
        size="lg"
        className="w-full"
        disabled={blocker !== null}
        busy={isLocked}
        onClick={start}
      >
        {status !== "saving" && <ShareUpIcon />}
        {t(status === "saving" ? "saving" : startLabel)}
      </Button>
    </div>
  );
}
