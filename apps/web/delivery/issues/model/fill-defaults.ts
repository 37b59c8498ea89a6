import type { ConnectorChoice, ConnectorOptions } from "@rurove/api-client/resources/connectors";
import type { TrackerConfig } from "@rurove/api-client/resources/external-actions";
import type { Tracker } from "@rurove/desktop-contract/connectors";
import { TRACKER_FIELD_SPECS, toValueList } from "./tracker-fields";

/** Trackers list priorities from one end to the other, so the middle is the usual one. */
const defaultPriority = (options: readonly ConnectorChoice[]): ConnectorChoice | undefined =>
  options.find(({ label }) => ["中", "Normal"].includes(label)) ?? options[Math.floor(options.length / 2)];

/** Nobody should have to choose what nearly always is the same. The very same config when nothing lacks. */
export function fillDefaults(tracker: Tracker, config: TrackerConfig, options: ConnectorOptions) {
  const filled: TrackerConfig = {};
  for (const { key, label, catalog, required, perItem } of TRACKER_FIELD_SPECS[tracker]) {
    if (!required || perItem || label === "targetProject" || !catalog) continue;
    if (toValueList(config[key]).length > 0) continue;
    const offered = options[catalog] ?? [];
    const choice = label === "issueType" ? offered[0] : defaultPriority(offered);
    if (choice) filled[key] = choice.value;
  }
  return Object.keys(filled).length > 0 ? { ...config, ...filled } : config;
}
