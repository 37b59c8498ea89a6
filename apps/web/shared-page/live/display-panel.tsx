import { type KeyboardEvent, useEffect, useRef } from "react";
import { CloseIcon, TranslateLettersIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { IconButton, Panel } from "../../ui";
import { ReaderDisplaySettings } from "./reader-display-settings";
import type { LiveReading } from "./use-live-reading";

interface DisplayPanelProps extends Pick<LiveReading, "display"> {
  onClose: () => void;
}

/** Stands beside the words, and over them where there is no room for that. */
export function DisplayPanel({ display, onClose }: DisplayPanelProps) {
  const live = useTranslations("common.live");
  const t = useTranslations("common.sharing");
  const closing = useRef<HTMLButtonElement>(null);
  useEffect(() => closing.current?.focus(), []);
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "Escape") return;
    event.preventDefault();
    onClose();
  };
  return (
    <aside
      aria-label={live("displayPanel")}
      onKeyDown={onKeyDown}
      className="max-h-full w-77 self-start overflow-y-auto py-2 pr-4 max-md:absolute max-md:top-0 max-md:right-0 max-md:z-2"
    >
      <Panel className="max-md:shadow-pop">
        <header className="flex items-center gap-2 py-2 pr-2 pl-[18px]">
          <TranslateLettersIcon size={18} />
          <h2 className="flex-1 font-semibold">{live("displayPanel")}</h2>
          <IconButton ref={closing} label={t("close")} onClick={onClose}>
            <CloseIcon size={18} />
          </IconButton>
        </header>
        <div className="px-[18px] pt-1 pb-[18px]">
          <ReaderDisplaySettings display={display} />
        </div>
      </Panel>
    </aside>
  );
}
