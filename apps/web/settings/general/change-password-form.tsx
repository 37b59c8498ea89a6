import { changePassword } from "@rurove/api-client/resources/auth";
import { type FormEvent, useEffect, useRef, useState } from "react";
import { bringIntoView } from "../../lib/bring-into-view";
import { useIsHere } from "../../lib/use-is-here";
import { waitTime } from "../../lib/wait-time";
import { useTranslations } from "../../messages";
import { sendChange } from "../../saving/send-change";
import { mayHaveArrived } from "../../saving/send-once";
import { type Refusal, refusalOf } from "../../service/refusal";
import { Button, Notice } from "../../ui";
import { useAtStake } from "../at-stake";
import { NewPasswordFields } from "./new-password-fields";
import { PasswordField } from "./password-field";
import { isPasswordRule, useNewPassword } from "./use-new-password";

interface ChangePasswordFormProps {
  /** For password managers, which have to know whose it is */
  email: string;
  onCancel: () => void;
  onChanged: () => void;
  /** The account has no password any more. */
  onNotSet: () => void;
}

/** Passwords are kept nowhere, so the dialog asks before they are gone. After a failure they stay in their fields. */
export function ChangePasswordForm({ email, onCancel, onChanged, onNotSet }: ChangePasswordFormProps) {
  const t = useTranslations("settings.account");
  const auth = useTranslations("common.auth");
  const isHere = useIsHere();
  const [current, setCurrent] = useState("");
  const [currentProblem, setCurrentProblem] = useState<
    "currentPasswordRequired" | "currentPasswordIncorrect" | null
  >(null);
  const [isBusy, setBusy] = useState(false);
  const [failure, setFailure] = useState<"passwordChangeFailed" | "passwordChangeUnknown" | null>(null);
  const [lock, setLock] = useLock();
  const currentField = useRef<HTMLInputElement>(null);
  const next = useNewPassword(current);
  useAtStake(isBusy ? "busy" : current || next.password || next.confirm ? "unsaved" : null);

  const explain = (refusal: Refusal) => {
    const { status, details } = refusal;
    const { reason, rule } = details;
    if (refusal.kind === "tooMany" && reason === "login_locked" && Number(refusal.retryAfterSeconds) > 0) {
      setCurrentProblem(null);
      setLock(Number(refusal.retryAfterSeconds));
      currentField.current?.focus();
    } else if (status === 400 && reason === "current_password_incorrect") {
      setCurrentProblem("currentPasswordIncorrect");
      currentField.current?.focus();
    } else if (status === 409 && reason === "password_not_set") onNotSet();
    else if (status === 422 && reason === "password_guessable" && isPasswordRule(rule)) next.refuse(rule);
    else setFailure(mayHaveArrived(refusal) ? "passwordChangeUnknown" : "passwordChangeFailed");
  };
  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (isBusy || lock) return;
    if (!current) {
      setCurrentProblem("currentPasswordRequired");
      currentField.current?.focus();
      return;
    }
    if (!next.check()) return;
    setFailure(null);
    setBusy(true);
    const body = { current_password: current, new_password: next.password };
    try {
      await sendChange(
        {
          of: "password",
          texts: () => ({ done: t("passwordChanged"), failed: t("passwordChangeFailed") }),
          send: (client) => changePassword(client, body),
          // Sent again, the old one would be wrong.
          ifLost: "tell",
        },
        isHere,
      );
      onChanged();
    } catch (error) {
      explain(refusalOf(error));
    } finally {
      setBusy(false);
    }
  };

  return (
    <form onSubmit={submit} noValidate className="mt-4 flex max-w-[26rem] flex-col gap-3">
      {lock && (
        <div ref={bringIntoView}>
          <Notice tone="danger" announce="alert">
            {lock.hours ? t("passwordLockedHours", lock) : t("passwordLockedMinutes", lock)}
          </Notice>
        </div>
      )}
      <input
        name="username"
        autoComplete="username"
        value={email}
        readOnly
        tabIndex={-1}
        aria-hidden
        className="sr-only"
      />
      <PasswordField
        label={t("currentPassword")}
        autoComplete="current-password"
        autoFocus
        ref={currentField}
        value={current}
        onChange={(event) => {
          setCurrent(event.target.value);
          setCurrentProblem(null);
        }}
        problem={currentProblem && t(currentProblem)}
        hint={t("currentPasswordHint", { forgot: auth("forgotPassword") })}
        held={currentProblem ? 1 : 0}
        lines={2}
      />
      <NewPasswordFields state={next} />
      {failure && (
        <Notice tone="danger" announce="alert">
          {t(failure)}
        </Notice>
      )}
      <p className="phrase text-ink-600">{t("otherDevicesNotice")}</p>
      <div className="flex flex-wrap gap-2 max-sm:*:min-h-touch">
        <Button type="button" busy={isBusy} onClick={onCancel}>
          {t("cancel")}
        </Button>
        <Button variant="primary" busy={isBusy} disabled={lock !== null}>
          {t("changePassword")}
        </Button>
      </div>
    </form>
  );
}

/** How long nothing may be tried, as it was when it began. It goes by itself. */
function useLock() {
  const [seconds, setSeconds] = useState<number | null>(null);
  useEffect(() => {
    if (seconds === null) return;
    const timer = setTimeout(() => setSeconds(null), seconds * 1000);
    return () => clearTimeout(timer);
  }, [seconds]);
  return [seconds === null ? null : waitTime(seconds), setSeconds] as const;
}
