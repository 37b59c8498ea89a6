import type { MeetingList } from "@rurove/api-client/resources/sessions";
import { useContext } from "react";
import {
  MeetingSurroundingsContext,
  useMeetingFolderName,
} from "../../meeting-actions/facts/use-meeting-facts";
import { useTranslations } from "../../messages";
import { DateInput, FormField, SearchField, Select } from "../../ui";
import { MAX_QUERY_LENGTH, type MeetingFilters } from "./meeting-filters";

export interface FilterFieldsProps {
  filters: MeetingFilters;
  onChange: (change: Partial<MeetingFilters>) => void;
  /** The folders and members to choose from */
  choices: MeetingList["filters"];
  /** Whether failures to send meetings on are offered as a state */
  offersPush: boolean;
  /** The calendar has its own way through the days */
  hasDates: boolean;
  /** In a row instead of one below the other */
  small?: boolean;
}

/** One choice for two filters: the state of the minutes, or a failure to send them on */
type StatusChoice = MeetingFilters["minutes"] | "push";

const filtersOfStatus = (choice: StatusChoice): Pick<MeetingFilters, "minutes" | "failedPushes"> =>
  choice === "push" ? { minutes: "all", failedPushes: true } : { minutes: choice, failedPushes: false };

/**
 * Only what has meetings is offered, but what is chosen may have none: a link may lead to a new folder, and somebody's
 * last meeting may go. Without its entry the filter would read as off.
 */
const withChosen = (choices: { id: string; name: string }[], chosen: string, name: string) =>
  chosen === "all" || choices.some(({ id }) => id === chosen) ? choices : [...choices, { id: chosen, name }];

/** One control for each filter. */
export function FilterFields({
  filters,
  onChange,
  choices,
  offersPush,
  hasDates,
  small = false,
}: FilterFieldsProps) {
  const t = useTranslations("common.sessions");
  const folderName = useMeetingFolderName();
  const { folders } = useContext(MeetingSurroundingsContext);
  const unknown = t("unknownCreator");
  const folder = folders.find(({ id }) => id === filters.project);
  const projects = withChosen(choices.projects, filters.project, folder?.name ?? unknown);
  const creators = withChosen(choices.creators, filters.creator, unknown);
  const controlSize = small ? "sm" : "md";
  const statuses: [StatusChoice, string][] = [
    ["all", t("filterAll")],
    ["draft", t("minutesStatus.draft")],
    ["approved", t("minutesStatus.approved")],
    ["failed", t("minutesStatus.failed")],
    ...(offersPush ? [["push", t("pushFailed")] satisfies [StatusChoice, string]] : []),
  ];
  return (
    <>
      <FormField label={t("filterSearch")} small={small}>
        <SearchField
          label={t("filterSearch")}
          placeholder={t("searchPlaceholder")}
          wrapperClassName="w-full"
          maxLength={MAX_QUERY_LENGTH}
          value={filters.query}
          onChange={(event) => onChange({ query: event.target.value })}
        />
      </FormField>
      <FormField label={t("filterProject")} small={small}>
        <Select
          controlSize={controlSize}
          data-help-anchor={small ? "sessions/start:3" : undefined}
          value={filters.project}
          onChange={(event) => onChange({ project: event.target.value })}
        >
          <option value="all">{t("filterAll")}</option>
          {projects.map(({ id, name }) => (
            <option key={id} value={id}>
              {folderName(id, name)}
            </option>
          ))}
        </Select>
      </FormField>
      <FormField label={t("filterCreator")} small={small}>
        <Select
          controlSize={controlSize}
          value={filters.creator}
          onChange={(event) => onChange({ creator: event.target.value })}
        >
          <option value="all">{t("filterAll")}</option>
          {creators.map(({ id, name }) => (
            <option key={id} value={id}>
              {name}
            </option>
          ))}
        </Select>
      </FormField>
      <FormField label={t("filterMinutesStatus")} small={small}>
        <Select
          controlSize={controlSize}
          value={offersPush && filters.failedPushes ? "push" : filters.minutes}
          onChange={(event) => onChange(filtersOfStatus(event.target.value as StatusChoice))}
        >
          {statuses.map(([value, label]) => (
            <option key={value} value={value}>
              {label}
            </option>
          ))}
        </Select>
      </FormField>
      {hasDates &&
        (["from", "to"] as const).map((end) => (
          <FormField key={end} label={t(end === "from" ? "filterFrom" : "filterTo")} small={small}>
            <DateInput
              controlSize={controlSize}
              value={filters[end]}
              onChange={(event) => onChange({ [end]: event.target.value })}
            />
          </FormField>
        ))}
    </>
  );
}
