import { type FormEvent, type ReactNode, useId, useState } from "react";
import { CheckIcon, ChevronLeftIcon, ChevronRightIcon, RefreshIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button, FormField, Modal, Notice, NoticeAction, TextInput } from "../../ui";
import { backlogSpaceOf } from "../backlog-space";

interface BacklogSpaceDialogProps {
  isRenewed: boolean;
  /** The member is asked in the browser now. */
  isWaiting: boolean;
  onConnect: (space: string) => void;
  onClose: () => void;
  /** What came of the last try */
  children?: ReactNode;
}

/** Backlog asks for consent in the member's own space, so it has to be known before the browser opens. */
export function BacklogSpaceDialog({
  isRenewed,
  isWaiting,
  onConnect,
  onClose,
  children,
}: BacklogSpaceDialogProps) {
  const t = useTranslations("connectors.personal");
  const formId = useId();
  const [address, setAddress] = useState("");
  const space = backlogSpaceOf(address);
  const connect = () => space && onConnect(space);
  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (!isWaiting) connect();
  };
  return (
    <Modal
      size="column"
      centered
      title={t(isRenewed ? "backlogDialog.reconnectTitle" : "backlogDialog.title")}
      closeLabel={t("backlogDialog.dismiss")}
      onClose={onClose}
      footer={
        <div className="flex flex-wrap justify-end gap-2">
          <Button type="button" size="lg" onClick={onClose}>
            {t("backlogDialog.close")}
          </Button>
          <Button form={formId} variant="primary" size="lg" busy={isWaiting} disabled={!space}>
            {t("consentBacklog")}
          </Button>
        </div>
      }
    >
      <form id={formId} onSubmit={submit} noValidate className="flex flex-col gap-5">
        <ol className="flex flex-col gap-2.5">
          <Step number={1}>{t("backlogDialog.step1")}</Step>
          <Step number={2}>
            {t("backlogDialog.step2")}
            <AddressBar caption={t("backlogDialog.copyHere")} />
          </Step>
          <Step number={3}>{t("backlogDialog.step3")}</Step>
        </ol>
        <FormField
          label={t("backlogAddress")}
          error={address.trim() && !space && t("backlogDialog.notBacklog")}
          status={
            space && (
              <span className="flex items-center gap-1 text-ok-600">
                <CheckIcon size={16} />
                {t("backlogDialog.detected", { space })}
              </span>
            )
          }
        >
          <TextInput
            data-autofocus
            inputMode="url"
            autoComplete="off"
            spellCheck={false}
            maxLength={2048}
            placeholder={t("backlogDialog.placeholder")}
            value={address}
            onChange={({ target }) => setAddress(target.value)}
          />
        </FormField>
        {isWaiting ? (
          <Notice
            tone="info"
            layout="row"
            announce="status"
            actions={<NoticeAction onClick={connect}>{t("consentReopen")}</NoticeAction>}
          >
            {t("consentWaiting", { provider: "Backlog" })}
          </Notice>
        ) : (
          children
        )}
      </form>
    </Modal>
  );
}

const Step = ({ number, children }: { number: number; children: ReactNode }) => (
  <li className="flex gap-3">
    <span
      aria-hidden
      className="mono grid size-6 flex-none place-items-center rounded-full bg-ink-100 font-semibold text-xs"
    >
      {number}
    </span>
    <div className="phrase min-w-0 flex-1 pt-px">{children}</div>
  </li>
);

/** A browser's own, so that nobody has to know what it is called. */
const AddressBar = ({ caption }: { caption: string }) => (
  <div aria-hidden className="mt-2.5">
    <div className="flex h-11 items-center gap-2.5 rounded-control border border-ink-200 bg-ink-50 px-3 text-ink-500">
      <ChevronLeftIcon size={16} />
      <ChevronRightIcon size={16} />
      <RefreshIcon size={16} />
      <span className="min-w-0 flex-1 truncate rounded-pill border-2 border-brand-600 bg-surface px-3 py-0.5 text-ink-900 text-xs">
        https://example.backlog.com/dashboard
      </span>
    </div>
    <p className="mt-1.5 ml-28 flex items-center gap-1.5 font-semibold text-brand-700 text-xs">
      <span className="mono grid size-4.5 place-items-center rounded-full bg-brand-600 text-[11px] text-surface">
        2
      </span>
      {caption}
    </p>
  </div>
);
