import { PanelCloseIcon, TranslateLettersIcon } from "../../icons";
import { Panel } from "../../ui";
import { IconToolButton } from "../controls/icon-tool-button";
import {
  TranscriptDisplaySettings,
  type TranscriptDisplaySettingsProps,
} from "./transcript-display-settings";

interface DisplaySettingsPanelProps extends TranscriptDisplaySettingsProps {
  onCollapse: () => void;
}

/** Stands beside the transcript until it is folded into the recording bar. */
export const DisplaySettingsPanel = ({ onCollapse, ...settings }: DisplaySettingsPanelProps) => {
  const { t } = settings;
  return (
    <Panel role="complementary" aria-label={t("displayPanel")} className="flex max-h-full flex-col">
      <header className="flex flex-none items-center gap-2 py-2 pr-2 pl-[18px]">
        <TranslateLettersIcon size={18} />
        <h2 className="flex-1 font-semibold">{t("displayPanel")}</h2>
        <IconToolButton label={t("displayPanelCollapse")} tipSide="bottom" onClick={onCollapse}>
          <PanelCloseIcon size={18} />
        </IconToolButton>
      </header>
      <div className="min-h-0 overflow-y-auto px-[18px] pt-1 pb-[18px]">
        <TranscriptDisplaySettings {...settings} />
      </div>
    </Panel>
  );
};
