import { useEffect, useEffectEvent, useState } from "react";
import { CheckIcon, EyeIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { BottomSheet, IconButton, MenuRow, type OptionGroup } from "../../ui";

/** Long enough to see the tick move. */
const TICK_SHOWN_MS = 400;

interface TemplateSheetProps {
  title: string;
  value: string;
  groups: readonly OptionGroup[];
  onChoose: (value: string) => void;
  onPreview: (value: string) => void;
  onClose: () => void;
  returnFocus: HTMLElement | null;
}

export function TemplateSheet({
  title,
  value,
  groups,
  onChoose,
  onPreview,
  onClose,
  returnFocus,
}: TemplateSheetProps) {
  const t = useTranslations("settings.templateManager");
  const common = useTranslations("common.live");
  const [chosen, setChosen] = useState<string | null>(null);
  const close = useEffectEvent(onClose);
  useEffect(() => {
    if (chosen === null) return;
    const timer = setTimeout(() => close(), TICK_SHOWN_MS);
    return () => clearTimeout(timer);
  }, [chosen]);
  const now = chosen ?? value;
  return (
    <BottomSheet title={title} closeLabel={common("close")} onClose={onClose} returnFocus={returnFocus}>
      {groups
        .filter(({ options }) => options.length > 0)
        .map(({ title: group, options }) => (
          <div key={group ?? ""} className="-mx-2">
            {group && <p className="px-2.5 pt-2 pb-1 text-ink-600 text-xs">{group}</p>}
            {options.map((option) => (
              <div key={option.value} className="flex items-center">
                <MenuRow
                  aria-pressed={option.value === now}
                  data-autofocus={option.value === value || undefined}
                  lead={
                    option.value === now ? <CheckIcon className="text-brand-600" /> : <span className="w-4" />
                  }
                  className="min-h-touch flex-1"
                  onClick={() => {
                    if (chosen !== null) return;
                    setChosen(option.value);
                    onChoose(option.value);
                  }}
                >
                  {option.label}
                </MenuRow>
                <IconButton
                  label={`${option.label}: ${t("preview")}`}
                  size="lg"
                  onClick={() => chosen === null && onPreview(option.value)}
                >
                  <EyeIcon />
                </IconButton>
              </div>
            ))}
          </div>
        ))}
    </BottomSheet>
  );
}
