import type { Translator } from "../../messages";
import { LIVE_TRANSCRIPT_DISPLAY } from "../../transcript/display";
import { Stepper } from "../../ui";

interface FontSizeStepperProps {
  t: Translator<"common.live">;
  fontSize: number;
  onFontSize: (size: number) => void;
  touch?: boolean;
}

export function FontSizeStepper({ t, fontSize, onFontSize, touch }: FontSizeStepperProps) {
  const { min, max, step } = LIVE_TRANSCRIPT_DISPLAY;
  return (
    <Stepper
      label={t("fontSize")}
      value={fontSize}
      touch={touch}
      decrease={{
        label: t("fontSmaller"),
        content: "A−",
        disabled: fontSize <= min,
        onClick: () => onFontSize(fontSize - step),
      }}
      increase={{
        label: t("fontLarger"),
        content: "A+",
        disabled: fontSize >= max,
        onClick: () => onFontSize(fontSize + step),
      }}
    />
  );
}
