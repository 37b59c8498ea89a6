import type { ReactNode } from "react";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { Button, DialogStatusActions, ResponsiveDialog } from "../../ui";

interface DeliveryDialogProps {
  title: string;
  /** A form of one column */
  narrow?: boolean;
  /** A request is under way whose answer must not be missed */
  busy?: boolean;
  /** Whoever closes it meanwhile finds out later, too; only a key pressed by mistake doesn't close it */
  canLeave?: boolean;
  onClose: () => void;
  returnFocus?: HTMLElement | null;
  /** What a press of the main button will do, or what it still lacks */
  outlook?: ReactNode;
  /** What has become of the last press. It stands in the outlook's place. */
  outcome?: ReactNode;
  /** The buttons after the one that closes */
  actions?: ReactNode;
  children: ReactNode;
}

/** The frame of everything that sends: one look at its foot tells what will happen, and then what has happened. */
export function DeliveryDialog({
  title,
  narrow,
  busy = false,
  canLeave = false,
  onClose,
  returnFocus,
  outlook,
  outcome,
  actions,
  children,
}: DeliveryDialogProps) {
  const t = useTranslations("connectors.execution");
  const isPhone = useIsPhone();
  const status = (
    <div className="flex min-w-0 flex-col gap-1">
      <div role="status" className="flex flex-col gap-1 empty:hidden">
        {outcome}
      </div>
      {!outcome && outlook && <p className="phrase num font-semibold">{outlook}</p>}
    </div>
  );
  const buttons = (
    <>
      <Button type="button" variant="ghost" size="lg" busy={busy && !canLeave} onClick={onClose}>
        {t("close")}
      </Button>
      {actions}
    </>
  );
  return (
    <ResponsiveDialog
      phone={isPhone}
      size={narrow ? "form" : "wide"}
      title={title}
      closeLabel={t("close")}
      busy={busy}
      onClose={onClose}
      returnFocus={returnFocus}
      footer={
        isPhone ? (
          <DialogStatusActions status={status}>{buttons}</DialogStatusActions>
        ) : (
          <div className="flex items-center gap-6">
            <div className="mr-auto min-w-0">{status}</div>
            <div className="flex flex-none gap-2">{buttons}</div>
          </div>
        )
      }
    >
      {children}
    </ResponsiveDialog>
  );
}
