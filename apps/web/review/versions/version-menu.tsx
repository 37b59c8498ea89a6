import { useRef, useState } from "react";
import { ChevronDownIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { KeyboardTooltip, MenuItem, MenuPanel } from "../../ui";
import { useEditing } from "../editing/editing-provider";
import { useReview } from "../use-review";
import { useVersionList } from "./use-version-list";

/** Which version is on the screen, and the way to the others. */
export function VersionMenu() {
  const t = useTranslations("common.review.versions");
  const { version } = useReview().minutes;
  const { listed, hidden } = useVersionList();
  // While the minutes are corrected the version stays.
  const isLocked = useEditing().edit !== null;
  const button = useRef<HTMLButtonElement>(null);
  const [isOpen, setOpen] = useState(false);
  const name = t("trigger", { version });
  return (
    <>
      <KeyboardTooltip label={t(isLocked ? "editLocked" : "switch")} side="bottom">
        <button
          ref={button}
          type="button"
          aria-label={`${t("switch")} ${name}`}
          aria-haspopup="menu"
          aria-expanded={isOpen}
          aria-disabled={isLocked || undefined}
          onClick={() => !isLocked && setOpen(!isOpen)}
          className="num -ml-[7px] inline-flex h-6 flex-none items-center gap-[3px] rounded-tag pr-[5px] pl-[7px] font-semibold text-ink-900 hover:bg-ink-200 aria-disabled:bg-transparent aria-disabled:text-ink-600 aria-expanded:bg-ink-200 max-sm:h-touch"
        >
          {name}
          <ChevronDownIcon size={14} className="text-ink-500" />
        </button>
      </KeyboardTooltip>
      {isOpen && button.current && (
        <MenuPanel
          anchor={button.current}
          label={t("listLabel")}
          align="start"
          width={340}
          onClose={() => setOpen(false)}
        >
          {listed.map((entry) => (
            <MenuItem
              key={entry.version}
              checked={entry.version === version}
              className="items-start *:[svg]:mt-[3px]"
              lead={<b className="inline-block min-w-6 font-semibold text-ink-900">{entry.name}</b>}
              hint={<span className="mt-[3px] block">{entry.history}</span>}
              onClick={() => {
                setOpen(false);
                button.current?.focus();
                if (entry.version !== version) entry.open();
              }}
            >
              {entry.label}
            </MenuItem>
          ))}
          {hidden && (
            <p className="phrase border-ink-200 border-t px-3 pt-2 pb-1 text-ink-600 text-xs">{hidden}</p>
          )}
        </MenuPanel>
      )}
    </>
  );
}
