import type { ReactNode } from "react";

interface Step {
  label: string;
  /** What the button shows */
  content: ReactNode;
  disabled?: boolean;
  onClick: () => void;
}

interface StepperProps {
  label: string;
  value: number;
  decrease: Step;
  increase: Step;
  /** Buttons for the thumb */
  touch?: boolean;
}

export function Stepper({ label, value, decrease, increase, touch = false }: StepperProps) {
  const button = ({ label: name, content, ...rest }: Step) => (
    <button
      type="button"
      aria-label={name}
      className={`grid place-items-center rounded-full px-[9px] font-medium hover:bg-ink-100 disabled:bg-transparent disabled:text-ink-400 ${touch ? "size-touch" : "h-control-sm"}`}
      {...rest}
    >
      {content}
    </button>
  );
  return (
    <fieldset aria-label={label} className="inline-flex items-center text-ink-700">
      {button(decrease)}
      <output
        aria-live="polite"
        className="mono min-w-[22px] text-center font-medium text-[0.8125rem] leading-none"
      >
        {value}
      </output>
      {button(increase)}
    </fieldset>
  );
}
