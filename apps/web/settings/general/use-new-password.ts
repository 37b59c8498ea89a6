import { useRef, useState } from "react";
import { passwordProblem } from "./password-problem";

const SERVICE_RULES = ["repeated", "sequence", "account", "same_as_current"] as const;
/** By which of its rules the service refuses a password */
export type PasswordRule = (typeof SERVICE_RULES)[number];
export const isPasswordRule = (rule: unknown): rule is PasswordRule =>
  SERVICE_RULES.includes(rule as PasswordRule);

/** A new password, typed twice, and what is wrong with it. */
export function useNewPassword(currentPassword: string) {
  const [password, setPassword] = useState("");
  const [confirm, setConfirm] = useState("");
  const [hasLeftConfirm, setLeftConfirm] = useState(false);
  /** How often it was held back: the message is then said once more. */
  const [held, setHeld] = useState(0);
  const [refused, setRefused] = useState<{ password: string; rule: PasswordRule } | null>(null);
  const passwordField = useRef<HTMLInputElement>(null);
  const confirmField = useRef<HTMLInputElement>(null);

  const found =
    passwordProblem(password) ??
    (currentPassword && password === currentPassword ? "same_as_current" : null) ??
    (refused?.password === password ? refused.rule : null);

  return {
    password,
    confirm,
    setPassword,
    setConfirm(text: string) {
      setConfirm(text);
      setLeftConfirm(false);
    },
    problem: password || held ? found : null,
    // Nobody is told off while the two can still become the same.
    isMismatch: password !== confirm && (hasLeftConfirm || !password.startsWith(confirm)),
    held,
    passwordField,
    confirmField,
    leaveConfirm: () => setLeftConfirm(confirm !== ""),
    /** Whether it can be sent. Otherwise it says why, and leads to the field. */
    check(): boolean {
      if (!found && password === confirm) return true;
      setHeld(held + 1);
      setLeftConfirm(true);
      (found ? passwordField : confirmField).current?.focus();
      return false;
    },
    refuse(rule: PasswordRule) {
      setRefused({ password, rule });
      setHeld(held + 1);
      passwordField.current?.focus();
    },
  };
}

export type NewPassword = ReturnType<typeof useNewPassword>;
