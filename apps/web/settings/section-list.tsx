import { clsx } from "clsx";
import { ChevronRightIcon } from "../icons";
import { useTranslations } from "../messages";
import type { SettingsSection } from "./section-keys";
import { SECTIONS } from "./sections";

interface SectionListProps {
  /** One that is `absent` leaves its place free. */
  sections: readonly { key: SettingsSection; absent: boolean }[];
  /** The one that the member comes back from */
  left: SettingsSection | null;
  onOpen: (section: SettingsSection) => void;
}

/** What a phone shows in place of the rail. Usage is looked up there more often than accounts are connected. */
export function SectionList({ sections, left, onOpen }: SectionListProps) {
  const t = useTranslations("settings.personalLabels");
  const isLast = ({ key }: (typeof sections)[number]) => Number(key === "connectors");
  const ordered = sections.toSorted((one, other) => isLast(one) - isLast(other));
  return (
    <ul data-app-tour="settings-sections" className="scroller-0 flex-1 py-2">
      {ordered.map(({ key, absent }) => {
        const { icon: Icon } = SECTIONS[key];
        return (
          <li key={key} className={clsx("group", absent && "invisible")}>
            <button
              type="button"
              data-app-tour-section={key}
              data-autofocus={key === left ? "" : undefined}
              onClick={() => onOpen(key)}
              className="flex w-full items-center gap-3.5 pl-5 text-left"
            >
              <Icon size={20} className="text-ink-500" />
              <span className="flex min-h-14 flex-1 items-center border-ink-200 border-t pr-3.5 group-first:border-t-0">
                <span className="flex-1">{t(key)}</span>
                <ChevronRightIcon size={18} className="text-ink-400" />
              </span>
            </button>
          </li>
        );
      })}
    </ul>
  );
}
