import { useState } from "react";
import { ArrowRightIcon, TwoWayArrowsIcon } from "../../icons";
import type { Translator } from "../../messages";
import { Button, KeyboardTooltip, MenuItem, MenuPanel, ToolButton } from "../../ui";

interface TranslateModePickerProps {
  t: Translator<"common.live">;
  twoWay: boolean;
  /** Called for another direction only */
  onChange: (twoWay: boolean) => void;
  oneWayHint: string;
  twoWayHint: string;
  tip: string;
  /** In the recording bar, or between two fields of a form */
  placement?: "bar" | "field";
  /** A change is being applied: presses have to wait, but the button keeps the focus */
  busy?: boolean;
  disabled?: boolean;
}

/** Whether one language is translated into the other, or each into the other one. */
export function TranslateModePicker({
  t,
  twoWay,
  onChange,
  oneWayHint,
  twoWayHint,
  tip,
  placement = "bar",
  busy = false,
  disabled,
}: TranslateModePickerProps) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const isOpen = anchor !== null;
  const choices = [
    { isTwoWay: false, Icon: ArrowRightIcon, label: t("translateOneWay"), hint: oneWayHint },
    { isTwoWay: true, Icon: TwoWayArrowsIcon, label: t("translateTwoWay"), hint: twoWayHint },
  ];
  const current = choices[twoWay ? 1 : 0] as (typeof choices)[number];

  const trigger = {
    type: "button" as const,
    "aria-label": `${t("translateMode")}: ${current.label}`,
    "aria-haspopup": "menu" as const,
    "aria-expanded": isOpen,
    disabled,
    "aria-disabled": busy || undefined,
    onClick: ({ currentTarget }: { currentTarget: HTMLElement }) =>
      !busy && setAnchor(isOpen ? null : currentTarget),
  };
  return (
    <>
      <KeyboardTooltip label={isOpen ? null : tip}>
        {placement === "bar" ? (
          <ToolButton {...trigger}>
            <current.Icon size={18} />
          </ToolButton>
        ) : (
          <Button {...trigger} className="size-control px-0">
            <current.Icon size={18} />
          </Button>
        )}
      </KeyboardTooltip>
      {anchor && (
        <MenuPanel anchor={anchor} label={t("translateMode")} width={320} onClose={() => setAnchor(null)}>
          {choices.map(({ isTwoWay, Icon, label, hint }) => (
            <MenuItem
              key={label}
              checked={isTwoWay === twoWay}
              lead={<Icon size={18} />}
              hint={hint}
              onClick={() => {
                setAnchor(null);
                if (isTwoWay !== twoWay) onChange(isTwoWay);
              }}
            >
              {label}
            </MenuItem>
          ))}
        </MenuPanel>
      )}
    </>
  );
}
