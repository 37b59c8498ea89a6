import type { ApiClient } from "@rurove/api-client/create-client";
import { startGuestSession } from "@rurove/api-client/resources/shared-meetings";
import { type FormEvent, useId, useState } from "react";
import { bringIntoView } from "../../lib/bring-into-view";
import { useIsPhone } from "../../lib/viewport";
import { waitTime } from "../../lib/wait-time";
import { type Translator, useTranslations } from "../../messages";
import { mayPass, type Refusal, refusalOf } from "../../service/refusal";
import { Button, FormField, TextInput } from "../../ui";
import { ShareMessage } from "./share-message";

/** For a service that doesn't say how long. */
const USUAL_WAIT_SECONDS = 60;

/** An input method writes digits in full width, and a copied code brings blanks along. */
const plainDigits = (passcode: string): string => passcode.normalize("NFKC").replace(/\s/g, "");

function refusalText(t: Translator<"common.sharing">, refusal: Refusal): string {
  if (refusal.kind !== "tooMany") return t(mayPass(refusal) ? "codeUnchecked" : "codeError");
  const seconds = refusal.retryAfterSeconds || USUAL_WAIT_SECONDS;
  const left = waitTime(seconds);
  if (seconds <= 60) return t("codeRateLimited", { seconds });
  return left.hours === 0 ? t("codeRateLimitedMinutes", left) : t("codeRateLimitedHours", left);
}

interface PasscodeGateProps {
  client: ApiClient;
  shareId: string;
  /** Looks at the share again; done when what is behind the gate can be shown */
  onEntered: () => Promise<void>;
}

/** For guests, who have no account but know the code. */
export function PasscodeGate({ client, shareId, onEntered }: PasscodeGateProps) {
  const t = useTranslations("common.sharing");
  const isPhone = useIsPhone();
  const errorId = useId();
  const [passcode, setPasscode] = useState("");
  const [isBusy, setBusy] = useState(false);
  const [refusal, setRefusal] = useState<Refusal | null>(null);

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (isBusy || !passcode) return;
    setBusy(true);
    setRefusal(null);
    try {
      await startGuestSession(client, shareId, plainDigits(passcode));
      setPasscode("");
      await onEntered();
    } catch (failure) {
      setRefusal(refusalOf(failure));
    }
    setBusy(false);
  };

  const asTyped = isPhone && {
    type: "text",
    autoCapitalize: "none",
    autoCorrect: "off",
    spellCheck: false,
    className: "mono h-13 text-xl tracking-widest",
  };
  const alert = refusal && (
    <p
      ref={isPhone ? bringIntoView : undefined}
      id={errorId}
      role="alert"
      className="phrase text-danger-600 text-sm"
    >
      {refusalText(t, refusal)}
    </p>
  );
  return (
    <ShareMessage title={t("codeTitle")} description={t("codeHelp")}>
      <form onSubmit={submit} className="grid gap-3.5">
        <FormField label={t("passcode")}>
          <TextInput
            type="password"
            inputMode="numeric"
            autoComplete="one-time-code"
            autoFocus
            maxLength={64}
            value={passcode}
            aria-invalid={refusal ? true : undefined}
            aria-describedby={refusal ? errorId : undefined}
            onChange={(event) => setPasscode(event.target.value)}
            {...asTyped}
          />
        </FormField>
        {isPhone && alert}
        <Button variant="primary" size="lg" busy={isBusy} disabled={!passcode && !isBusy}>
          {t("enter")}
        </Button>
        {!isPhone && alert}
      </form>
    </ShareMessage>
  );
}
