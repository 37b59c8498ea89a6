import type {
  BoundExternalActionsView,
  ExternalActionItem,
  TrackerConfig,
  TrackerOperation,
} from "@rurove/api-client/resources/external-actions";
import { TRACKER_PROJECT_FIELD } from "./tracker-fields";

/** What the member wants an item to become */
export interface ItemDraft {
  isPicked: boolean;
  /** Whether its fields are on screen */
  isOpen: boolean;
  config: TrackerConfig;
  dueDate: string | null;
  reconciliation: TrackerOperation["reconciliation"];
  /** The earlier issue that the item is */
  existingOutboxId: string | null;
}

export interface ChosenProject {
  /** "" before one is chosen */
  value: string;
  label: string;
}

type SettingsUsedLast = Pick<BoundExternalActionsView, "account" | "defaults">;

/** A service may keep numbers and gaps among its settings; issues are sent with texts. */
export const configAsStrings = (config: Readonly<Record<string, unknown>> | null | undefined) =>
  Object.fromEntries(
    Object.entries(config ?? {})
      .filter(([, value]) => value !== null && value !== undefined)
      .map(([key, value]) => [key, Array.isArray(value) ? value.map(String) : String(value)]),
  ) as TrackerConfig;

/** The project that the last issues went to */
export function rememberedProject({ account, defaults }: SettingsUsedLast) {
  const config = configAsStrings(defaults.project);
  return {
    value: String(config[TRACKER_PROJECT_FIELD[account.provider]] ?? ""),
    label: String(config.project_label ?? ""),
  } satisfies ChosenProject;
}

/** Settings used last are good in their project alone. */
export function startingConfig(
  view: SettingsUsedLast,
  { value, label }: ChosenProject,
  type: ExternalActionItem["type"],
): TrackerConfig {
  const isRemembered = value !== "" && value === rememberedProject(view).value;
  return {
    ...(isRemembered && configAsStrings(view.defaults.by_type[type])),
    ...(value && { [TRACKER_PROJECT_FIELD[view.account.provider]]: value }),
    ...(label && { project_label: label }),
  };
}

export const newItemDraft = (config: TrackerConfig, isPicked: boolean): ItemDraft => ({
  isPicked,
  isOpen: false,
  config,
  dueDate: null,
  reconciliation: null,
  existingOutboxId: null,
});
