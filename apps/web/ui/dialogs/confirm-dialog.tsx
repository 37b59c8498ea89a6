import { clsx } from "clsx";
import { type ReactNode, useId, useState } from "react";
import { useTranslations } from "../../messages";
import type { ButtonLook } from "../controls/button";
import { RadioButton } from "../controls/check-input";
import { AlertDialog } from "./alert-dialog";
import { BottomSheet } from "./bottom-sheet";
import { DialogActions } from "./dialog-actions";
import { useClickDwell } from "./use-click-dwell";

export const ADMIN_REASON_CODES = [
  "contract_change",
  "customer_request",
  "incident_response",
  "config_fix",
  "other",
] as const;

export interface ConfirmReason {
  reason_code: (typeof ADMIN_REASON_CODES)[number];
  reason_note: null;
}

interface ConfirmDialogProps {
  title: ReactNode;
  children: ReactNode;
  confirmLabel: string;
  /** Where the usual word could be taken for the answer itself */
  cancelLabel?: string;
  busyLabel?: string;
  tone?: ButtonLook["variant"];
  /** Confirming takes one of the reasons for the record */
  requireReason?: boolean;
  /** Rises from the bottom edge, for what a phone's own sheets and menus lead to */
  sheet?: boolean;
  busy?: boolean;
  /** It can be closed while it is busy: the member is told elsewhere what comes of it. */
  canLeave?: boolean;
  error?: ReactNode;
  onConfirm: (reason: ConfirmReason | null) => void;
  onClose: () => void;
  returnFocus?: HTMLElement | null;
}

export function ConfirmDialog({
  title,
  children,
  confirmLabel,
  cancelLabel,
  busyLabel,
  tone = "danger",
  requireReason = false,
  sheet = false,
  busy = false,
  canLeave = false,
  error,
  onConfirm,
  onClose,
  returnFocus,
}: ConfirmDialogProps) {
  const t = useTranslations("common.adminInteraction");
  const [code, setCode] = useState<ConfirmReason["reason_code"] | null>(null);
  const isMeant = useClickDwell();
  const whenMeant = (act: () => void) => () => {
    if (!sheet || isMeant()) act();
  };
  const confirm = () => onConfirm(requireReason && code ? { reason_code: code, reason_note: null } : null);
  const Surface = sheet ? BottomSheet : AlertDialog;
  return (
    <Surface
      title={title}
      closeLabel={t("close")}
      onClose={onClose}
      busy={busy && !canLeave}
      returnFocus={returnFocus}
      footer={
        <div className="[&_button]:min-h-touch">
          <DialogActions
            cancelLabel={cancelLabel ?? t("cancel")}
            onCancel={whenMeant(onClose)}
            confirmLabel={confirmLabel}
            onConfirm={whenMeant(confirm)}
            tone={tone}
            busy={busy}
            canLeave={canLeave}
            busyLabel={busyLabel ?? t("saving")}
            disabled={requireReason && !code}
            autoFocus
            stacked={sheet}
          />
        </div>
      }
    >
      <div className={clsx("phrase", !sheet && "text-ink-600")}>{children}</div>
      {requireReason && <ReasonChoice value={code} onChange={setCode} disabled={busy} />}
      {error && (
        <p role="alert" className="mt-3 text-danger-600">
          {error}
        </p>
      )}
    </Surface>
  );
}

interface ReasonChoiceProps {
  value: ConfirmReason["reason_code"] | null;
  onChange: (code: ConfirmReason["reason_code"]) => void;
  disabled: boolean;
}

function ReasonChoice({ value, onChange, disabled }: ReasonChoiceProps) {
  const t = useTranslations("common.adminInteraction");
  const reasons = useTranslations("console.reason.codes");
  const group = useId();
  return (
    <fieldset disabled={disabled} className="mt-4 flex flex-col gap-2">
      <legend className="mb-2 font-semibold">{t("reason")}</legend>
      {ADMIN_REASON_CODES.map((code) => (
        <RadioButton
          key={code}
          layout="row"
          name={group}
          label={reasons(code)}
          checked={code === value}
          onChange={() => onChange(code)}
        />
      ))}
    </fieldset>
  );
}
