import type { ReactNode } from "react";
import { useTranslations } from "../../messages";
import { Button, ErrorNoticeWithRetry } from "../../ui";
import { AccountLine } from "../controls/account-line";
import { DeliveryDialog } from "../controls/delivery-dialog";
import { ReconnectBand } from "../controls/reconnect-band";
import type { DestinationModalProps } from "../send-modal-props";
import type { DestinationSendState } from "./create-destination-send";
import type { SendTexts } from "./send-texts";

interface SendDialogProps extends Pick<DestinationModalProps, "account" | "onClose" | "returnFocus"> {
  texts: SendTexts;
  /** One column is enough */
  narrow?: boolean;
  step: DestinationSendState["step"];
  /** Why nothing can be sent with this account now */
  trouble: DestinationSendState["trouble"];
  onReload: () => void;
  /** What a press will do, or what is missing; and what has become of the last one */
  outlook: ReactNode;
  outcome: ReactNode;
  action: { label: string; canPress: boolean; press: () => void };
  children: ReactNode;
}

/** The frame of every dialog that sends minutes as a whole. */
export function SendDialog({
  texts,
  account,
  narrow,
  step,
  trouble,
  onReload,
  outlook,
  outcome,
  action,
  onClose,
  returnFocus,
  children,
}: SendDialogProps) {
  const t = useTranslations(`connectors.sendTo.${texts}`);
  const connectors = useTranslations("connectors");
  const isPosting = step === "posting";
  return (
    <DeliveryDialog
      title={t("title")}
      narrow={narrow}
      busy={isPosting}
      canLeave
      onClose={onClose}
      returnFocus={returnFocus}
      outlook={!trouble && outlook}
      outcome={!trouble && outcome}
      actions={
        <Button
          type="button"
          variant="primary"
          size="lg"
          busy={isPosting}
          disabled={!isPosting && (trouble !== null || !action.canPress)}
          onClick={action.press}
        >
          {isPosting ? connectors("execution.creating") : action.label}
        </Button>
      }
    >
      <div className="flex flex-col gap-5">
        <AccountLine account={account} />
        {trouble === "loadFailed" && (
          <ErrorNoticeWithRetry
            message={t("loadFailed")}
            retryLabel={connectors("reload")}
            onRetry={onReload}
          />
        )}
        {trouble === "reconnect" && (
          <ReconnectBand line={t("reconnect")} provider={account.provider} onLeave={onClose} />
        )}
        {children}
      </div>
    </DeliveryDialog>
  );
}
