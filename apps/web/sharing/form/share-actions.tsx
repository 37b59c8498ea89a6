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

/** At the foot, where it is always seen: whether something has gone wrong, and how to begin or stop. */
export function ShareActions({ onDone }: ShareActionsProps) {
  const { isActive } = useShareForm();
  return (
    <div className="flex flex-col gap-3">
      <ShareNote />
      {isActive ? <Running onDone={onDone} /> : <Start />}
    </div>
  );
}

function Running({ onDone }: ShareActionsProps) {
  const t = useTranslations("common.sharing");
  const { ask, status, touch } = useShareForm();
  return (
    <div className={touch || !onDone ? "flex gap-2 *:flex-1" : "flex justify-between gap-2"}>
      <Button
        type="button"
        variant="danger"
        size="lg"
        busy={status === "stopping"}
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
  );
}

function Start() {
  const t = useTranslations("common.sharing");
  const form = useShareForm();
  const { hasStopped, isLocked, share, start, status } = form;
  const blocker = startBlocker(share.kind, form);
  const isStarting = status === "saving";
  return (
    <div className="flex flex-col gap-2">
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
        data-share-next=""
        variant="primary"
        size="lg"
        className="w-full"
        disabled={blocker !== null}
        busy={isLocked}
        onClick={start}
      >
        {!isStarting && <ShareUpIcon />}
        {isStarting ? t("saving") : t(share.kind === "live" ? "start" : "createLink")}
      </Button>
    </div>
  );
}
