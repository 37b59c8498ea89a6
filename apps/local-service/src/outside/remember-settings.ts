import { isDeepStrictEqual } from "node:util";
import type { Tracker } from "@rurove/desktop-contract/connectors";
import { ITEM_TYPES, type ItemType } from "@rurove/desktop-contract/paths";
import type { Binding, IssueConfig } from "../store/records/connectors";
import { TRACKER_FIELDS } from "./tracker-fields";

/** The next items start with the project and settings used last; a type whose items differed is left alone. */
export const rememberSettings = (binding: Binding, sent: { type: ItemType; config: IssueConfig }[]): void => {
  const { project, perItem } = TRACKER_FIELDS[binding.provider as Tracker];
  const last = sent.at(-1)?.config;
  const chosen = last?.[project];
  if (!last || chosen === undefined) return;
  const sameProject = binding.defaults.project?.[project] === chosen;
  const by_type = sameProject ? { ...binding.defaults.by_type } : {};
  for (const type of ITEM_TYPES) {
    const settings = sent
      .filter((entry) => entry.type === type && entry.config[project] === chosen)
      .map(({ config }) =>
        Object.fromEntries(
          Object.entries(config).filter(([key]) => ![project, "project_label", ...perItem].includes(key)),
        ),
      );
    const [first] = settings;
    if (first && settings.every((other) => isDeepStrictEqual(other, first))) by_type[type] = first;
  }
  binding.defaults = { project: { [project]: chosen, project_label: last.project_label ?? "" }, by_type };
};
