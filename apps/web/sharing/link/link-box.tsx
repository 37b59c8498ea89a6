import { clsx } from "clsx";
import { type ReactNode, useRef, useState } from "react";
import { useLocale } from "use-intl";
import { CheckIcon, CopyIcon, QrCodeIcon } from "../../icons";
import { bringIntoView } from "../../lib/bring-into-view";
import { useBriefly } from "../../lib/use-briefly";
import { useTranslations } from "../../messages";
import { appLocation } from "../../navigation/app-location";
import { Button, TextArea } from "../../ui";
import { PasscodeField } from "../form/passcode-field";
import { useShareForm } from "../form/share-form";
import { shareLink } from "../rules/share-link";
import { QrCode } from "./qr-code";

interface LinkBoxProps {
  /** Until when the link works */
  footnote: ReactNode;
}

/** The link, once the service has confirmed it. */
export function LinkBox({ footnote }: LinkBoxProps) {
  const locale = useLocale();
  const { isActive, isLinkConfirmed, record } = useShareForm();
  const link = shareLink(record.share_url, appLocation.origin, locale);
  if (!isActive || !isLinkConfirmed || !link) return null;
  return <Link key={link} link={link} footnote={footnote} />;
}

function Link({ link, footnote }: LinkBoxProps & { link: string }) {
  const t = useTranslations("common.sharing");
  const { audience, share, touch } = useShareForm();
  const isNarrow = share.kind === "live";
  const size = touch ? "lg" : isNarrow ? "sm" : "md";
  const field = useRef<HTMLTextAreaElement>(null);
  const [copied, showCopied] = useBriefly<"copied">();
  const [hasFailed, setFailed] = useState(false);
  const [showsQr, setShowsQr] = useState(false);
  const copy = () =>
    navigator.clipboard.writeText(link).then(
      () => {
        setFailed(false);
        showCopied("copied");
      },
      () => {
        setFailed(true);
        field.current?.focus();
      },
    );
  return (
    <div className="flex flex-col gap-2.5 rounded-card bg-ink-100 p-3">
      {showsQr && (
        <div ref={bringIntoView} className="grid justify-center">
          <QrCode
            text={link}
            label={t("qr")}
            className={clsx("rounded-control", isNarrow ? "size-39" : "size-42")}
          />
        </div>
      )}
      <TextArea
        ref={field}
        readOnly
        aria-label={t("link")}
        value={link}
        onFocus={(event) => event.currentTarget.select()}
        className="mono field-sizing-content resize-none break-all border-ink-200 px-2.5 text-xs"
      />
      {hasFailed && (
        <p role="alert" className="phrase text-warn-700 text-xs">
          {t("manualCopy")}
        </p>
      )}
      <div className={touch ? "flex flex-col gap-2.5" : "flex flex-wrap gap-2"}>
        <Button
          type="button"
          data-share-next=""
          variant="primary"
          size={size}
          className="flex-auto"
          onClick={() => void copy()}
        >
          {copied ? <CheckIcon /> : <CopyIcon />}
          <span aria-live="polite">{t(copied ?? "copy")}</span>
        </Button>
        <Button type="button" size={size} aria-expanded={showsQr} onClick={() => setShowsQr(!showsQr)}>
          <QrCodeIcon />
          {t(showsQr ? "hideQr" : "qr")}
        </Button>
      </div>
      {footnote && <p className="phrase num text-ink-600 text-xs">{footnote}</p>}
      {audience === "guest" && (
        <div className="border-ink-200 border-t pt-2.5">
          <PasscodeField />
        </div>
      )}
    </div>
  );
}
