import { CheckIcon, CopyIcon } from "../../icons";
import { useBriefly } from "../../lib/use-briefly";
import { useTranslations } from "../../messages";
import { Button, IconButton } from "../../ui";
import { useShareForm } from "./share-form";
import { ShareSection } from "./share-section";

/** For people without an account. The service never tells a code that was set before. */
export function PasscodeField() {
  const t = useTranslations("common.sharing");
  const { changePasscode, isLocked, knownPasscode, passcode, touch, isUnconfirmed } = useShareForm();
  const [copied, showCopied] = useBriefly<"copiedPasscode">();
  const code = passcode ?? knownPasscode;
  return (
    <ShareSection field="passcode" title={t("passcode")}>
      <div className="flex min-h-8 items-center gap-1">
        {code ? (
          <>
            <output className="mono font-medium text-xl tracking-[0.2em]">{code}</output>
            <IconButton
              label={t(copied ?? "copyPasscode")}
              size={touch ? "lg" : "sm"}
              disabled={isUnconfirmed("passcode")}
              onClick={() =>
                navigator.clipboard.writeText(code).then(
                  () => showCopied("copiedPasscode"),
                  // It is short enough to be typed.
                  () => {},
                )
              }
            >
              {copied ? <CheckIcon className="text-ok-600" /> : <CopyIcon />}
            </IconButton>
            <span role="status" className="sr-only">
              {copied && t(copied)}
            </span>
          </>
        ) : (
          <span>{t("passcodeSet")}</span>
        )}
        <Button
          type="button"
          variant="ghost"
          size={touch ? "lg" : "sm"}
          className="-mr-2 ml-auto"
          disabled={isLocked}
          onClick={changePasscode}
        >
          {t("changePasscode")}
        </Button>
      </div>
      <p className="phrase text-ink-600 text-xs">{t("passcodeSeparate")}</p>
    </ShareSection>
  );
}
