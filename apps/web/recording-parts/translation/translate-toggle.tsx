import type { Translator } from "../../messages";
import { Switch, toolButtonLook } from "../../ui";

interface TranslateToggleProps {
  t: Translator<"common.live">;
  on: boolean;
  onChange: (on: boolean) => void;
  /** A change is being applied: presses have to wait, but the switch keeps the focus */
  busy?: boolean;
  disabled?: boolean;
}

export const TranslateToggle = ({ t, on, onChange, busy = false, disabled }: TranslateToggleProps) => (
  // biome-ignore lint/a11y/noLabelWithoutControl: the switch is the control
  <label {...toolButtonLook(on ? "cursor-pointer bg-brand-soft text-brand-700" : "cursor-pointer")}>
    {t("translateToggle")}
    <Switch
      aria-label={t("translateToggle")}
      aria-disabled={busy || undefined}
      checked={on}
      onChange={(next) => !busy && onChange(next)}
      disabled={disabled}
    />
  </label>
);
