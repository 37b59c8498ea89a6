import { useEffect, useState } from "react";
import { TranslateLettersIcon } from "../../icons";
import { useIsWide } from "../../lib/viewport";
import { KeyboardTooltip, Popover, ToolButton } from "../../ui";
import {
  TranscriptDisplaySettings,
  type TranscriptDisplaySettingsProps,
} from "./transcript-display-settings";

interface DisplaySettingsTriggerProps extends TranscriptDisplaySettingsProps {
  /** The panel isn't beside the transcript now */
  collapsed: boolean;
  onExpand: () => void;
  /** Before the settings float over the transcript, for want of room beside it */
  onOpen?: () => void;
  /** Something else took their place */
  dismissed: boolean;
}

/** Brings the display settings back from the recording bar. */
export function DisplaySettingsTrigger({
  collapsed,
  onExpand,
  onOpen,
  dismissed,
  ...settings
}: DisplaySettingsTriggerProps) {
  const { t } = settings;
  const isWide = useIsWide();
  const [isOpen, setOpen] = useState(false);
  useEffect(() => {
    if (dismissed || isWide) setOpen(false);
  }, [dismissed, isWide]);

  const button = (props: { onClick: () => void; "aria-haspopup"?: "dialog"; "aria-expanded"?: boolean }) => (
    <KeyboardTooltip label={isOpen ? null : t("displayPanelOpen")}>
      <ToolButton aria-label={t("displayPanelOpen")} {...props}>
        <TranslateLettersIcon size={18} />
        {t("displayPanel")}
      </ToolButton>
    </KeyboardTooltip>
  );
  if (isWide) return collapsed && button({ onClick: onExpand });
  const toggle = () => {
    if (!isOpen) onOpen?.();
    setOpen(!isOpen);
  };
  return (
    <Popover
      open={isOpen}
      onClose={() => setOpen(false)}
      label={t("displayPanel")}
      placement="edge-safe"
      trigger={button({ onClick: toggle, "aria-haspopup": "dialog", "aria-expanded": isOpen })}
    >
      <div className="p-2">
        <TranscriptDisplaySettings {...settings} />
      </div>
    </Popover>
  );
}
