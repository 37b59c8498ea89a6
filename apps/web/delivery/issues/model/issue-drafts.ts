import type { ConnectorOptions } from "@rurove/api-client/resources/connectors";
import type {
  BoundExternalActionsView,
  ExternalActionItem,
} from "@rurove/api-client/resources/external-actions";
import { fillDefaults } from "./fill-defaults";
import { type ChosenProject, type ItemDraft, newItemDraft, startingConfig } from "./item-draft";

/** What each item is to become, by its id */
export type IssueDrafts = Readonly<Record<string, ItemDraft>>;

/** Items that the view has got meanwhile go where the others go. */
export const withNewItems = (
  drafts: IssueDrafts,
  view: BoundExternalActionsView,
  project: ChosenProject,
  isPicked: (item: ExternalActionItem) => boolean,
): IssueDrafts => ({
  ...Object.fromEntries(
    view.items.map((item) => [
      item.id,
      newItemDraft(startingConfig(view, project, item.type), isPicked(item)),
    ]),
  ),
  ...drafts,
});

/** Fields mean something in their project alone. */
export const movedTo = (
  project: ChosenProject,
  drafts: IssueDrafts,
  view: BoundExternalActionsView,
): IssueDrafts => {
  const typeOf = (id: string) => view.items.find((item) => item.id === id)?.type ?? "other";
  return Object.fromEntries(
    Object.entries(drafts).map(([id, draft]) => [
      id,
      { ...draft, config: startingConfig(view, project, typeOf(id)) },
    ]),
  );
};

export const withChange = (
  drafts: IssueDrafts,
  ids: readonly string[],
  change: Partial<ItemDraft>,
): IssueDrafts => ({
  ...drafts,
  ...Object.fromEntries(ids.flatMap((id) => (drafts[id] ? [[id, { ...drafts[id], ...change }]] : []))),
});

/** Drafts that lack nothing stay the very same. */
export const withDefaults = (
  drafts: IssueDrafts,
  { account }: BoundExternalActionsView,
  options: ConnectorOptions,
): IssueDrafts =>
  Object.fromEntries(
    Object.entries(drafts).map(([id, draft]) => {
      const config = fillDefaults(account.provider, draft.config, options);
      return [id, config === draft.config ? draft : { ...draft, config }];
    }),
  );
