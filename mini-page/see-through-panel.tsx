import { useTranslations } from "@rurove/web/messages/index.ts";
import { AnchoredPopover, Switch } from "@rurove/web/ui/index.ts";
import { useId } from "react";
import { SEE_THROUGH_LEVEL, type useMiniSettings } from "./use-mini-settings";

interface SeeThroughPanelProps {
  anchor: HTMLElement;
  settings: ReturnType<typeof useMiniSettings>;
  onClose: () => void;
}

export function SeeThroughPanel({ anchor, settings, onClose }: SeeThroughPanelProps) {
  const t = useTranslations("common.live.desktopMini");
  const id = useId();
  const { min, max, step } = SEE_THROUGH_LEVEL;
  return (
    <AnchoredPopover anchor={anchor} label={t("seeThroughSettings")} width={240} onClose={onClose}>
      <div className="flex flex-col gap-3 p-2">
        <div className="flex items-center justify-between gap-3">
          <span id={id}>{t("seeThrough")}</span>
          <Switch aria-labelledby={id} checked={settings.seeThrough} onChange={settings.setSeeThrough} />
        </div>
        <label className="flex flex-col gap-1">
          <span className="flex justify-between gap-3">
            {t("seeThroughLevel")}
            <output className="num text-ink-600">{settings.level}%</output>
          </span>
          <input
            type="range"
            min={min}
            max={max}
            step={step}
            value={settings.level}
            disabled={!settings.seeThrough}
            onChange={({ target }) => settings.setLevel(Number(target.value))}
            className="accent-action disabled:opacity-50"
          />
        </label>
      </div>
    </AnchoredPopover>
  );
}
