import type { ReactNode } from "react";
import { CalendarIcon, ChevronDownIcon, FiltersIcon, ListIcon } from "../icons";
import { useTranslations } from "../messages";
import { Button, Segments, TabBar } from "../ui";
import type { MeetingFilters } from "./filters/meeting-filters";
import type { MeetingsView } from "./use-meetings-view";

type Tab = MeetingFilters["tab"];

interface MeetingsToolbarProps {
  tab: Tab;
  onTab: (tab: Tab) => void;
  /** Of all meetings, whatever the filters */
  counts: { all: number; favorites: number };
  /** Absent where there is nothing to filter or to see in another way */
  options?: {
    view: MeetingsView;
    onView: (view: MeetingsView) => void;
    isFilterOpen: boolean;
    isFiltered: boolean;
    onFilters: () => void;
  };
}

/** Which meetings are shown, and how. */
export function MeetingsToolbar({ tab, onTab, counts, options }: MeetingsToolbarProps) {
  const t = useTranslations("common.sessions");
  return (
    <nav aria-label={t("listViews")}>
      <TabBar
        scrollHint="canvas"
        value={tab}
        onChange={onTab}
        items={[
          { id: "all", label: t("allMeetings"), count: counts.all },
          { id: "favorites", label: t("favorites"), count: counts.favorites },
          { id: "trash", label: t("trash") },
        ]}
        right={options && <ViewOptions {...options} />}
      />
    </nav>
  );
}

function ViewOptions({
  view,
  onView,
  isFilterOpen,
  isFiltered,
  onFilters,
}: NonNullable<MeetingsToolbarProps["options"]>) {
  const t = useTranslations("common.sessions");
  const segment = (id: MeetingsView, icon: ReactNode) => ({
    id,
    label: (
      <>
        {icon}
        {/* In a narrow window the tabs need the room. */}
        <span className="max-md:sr-only">{t(`calendar.${id}`)}</span>
      </>
    ),
  });
  return (
    <>
      <Segments
        label={t("calendar.viewSwitch")}
        value={view}
        onChange={onView}
        items={[segment("list", <ListIcon />), segment("calendar", <CalendarIcon />)]}
      />
      <Button type="button" variant="ghost" aria-expanded={isFilterOpen} onClick={onFilters}>
        <FiltersIcon />
        {t("filtersLabel")}
        {isFiltered && <i aria-hidden="true" className="size-1.5 rounded-full bg-brand-600" />}
        <ChevronDownIcon size={14} className={isFilterOpen ? "rotate-180" : undefined} />
      </Button>
    </>
  );
}
