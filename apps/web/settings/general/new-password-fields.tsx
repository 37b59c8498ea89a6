import { PASSWORD_MIN_LENGTH } from "@rurove/api-client/resources/auth";
import { useTranslations } from "../../messages";
import { PasswordField } from "./password-field";
import type { NewPassword } from "./use-new-password";

const PROBLEMS = {
  short: "passwordTooShort",
  repeated: "passwordGuessableRepeated",
  sequence: "passwordGuessableSequence",
  account: "passwordGuessableAccount",
  same_as_current: "passwordSameAsCurrent",
} as const;

export function NewPasswordFields({ state }: { state: NewPassword }) {
  const t = useTranslations("common.auth");
  const min = PASSWORD_MIN_LENGTH;
  const { problem, held } = state;
  return (
    <>
      <PasswordField
        label={t("newPassword")}
        autoComplete="new-password"
        ref={state.passwordField}
        value={state.password}
        onChange={(event) => state.setPassword(event.target.value)}
        problem={problem && t(PROBLEMS[problem], { min })}
        hint={t("passwordMinHint", { min })}
        held={held}
        lines={2}
      />
      <PasswordField
        label={t("newPasswordConfirm")}
        autoComplete="new-password"
        ref={state.confirmField}
        value={state.confirm}
        onChange={(event) => state.setConfirm(event.target.value)}
        onBlur={state.leaveConfirm}
        problem={state.isMismatch && t("passwordMismatch")}
        held={held}
        lines={1}
      />
    </>
  );
}
