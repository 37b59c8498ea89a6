import {
  type DestinationTarget,
  searchDestinationTargets,
} from "@rurove/api-client/resources/minutes-destinations";
import { useEffect, useEffectEvent, useState } from "react";
import { DatabaseIcon, DocumentIcon } from "../../../icons";
import { useTranslations } from "../../../messages";
import { Badge, PathCrumbs, type Place } from "../../../ui";
import { usePlaces } from "../../sending/use-places";
import { AskedPlaces, FoundHeading, PlaceBrowser } from "../places/place-browser";
import type { PlacesProps } from "../places/places-props";
import { usePlaceSearch } from "../places/use-place-search";
import { isPage } from "./page-tree";
import { usePageNames, usePageTree } from "./use-page-tree";

const TOP = "";

/** Databases, and pages that others stand in. */
export function NotionPlaces({
  sessionId,
  bindingId,
  chosen,
  note,
  disabled,
  onChoose,
  onError,
}: PlacesProps) {
  const t = useTranslations("connectors.sendTo.notionModal");
  const { nameOf, wayText } = usePageNames();
  const { tree, isError } = usePageTree(sessionId, bindingId, onError);
  const { typed, type, clear, query } = usePlaceSearch();
  const search = query === null ? null : searchDestinationTargets;
  const found = usePlaces(onError, search, sessionId, bindingId, query ?? "");

  /** The page that is looked into; at first the one that the chosen place stands in */
  const [opened, open] = useState<string | null>();
  const here = opened === undefined ? (tree?.parentOf(chosen?.id ?? null)?.id ?? null) : opened;
  const way = tree?.wayTo(here) ?? [];
  const inside = tree?.childrenOf(here) ?? [];
  const listed = search ? (found.data?.targets ?? []) : [...way.slice(-1), ...inside];

  const isGone = opened === undefined && tree !== undefined && chosen !== null && !tree.has(chosen.id);
  const forget = useEffectEvent(() => onChoose(null));
  useEffect(() => {
    if (isGone) forget();
  }, [isGone]);

  const choose = (id: string) => {
    const label = listed.find((place) => place.id === id)?.label ?? "";
    // Whoever ends the search sees what he has found.
    open(search ? (tree?.parentOf(id)?.id ?? null) : here);
    onChoose({ id, label });
  };
  const row = (place: DestinationTarget): Place => {
    const name = nameOf(place);
    const isHere = !search && place.id === here;
    const Icon = isPage(place) ? DocumentIcon : DatabaseIcon;
    return {
      id: place.id,
      label: isHere ? t("browse.self", { name }) : name,
      hint: search ? wayText(tree?.wayTo(place.id).slice(0, -1) ?? []) : undefined,
      icon: <Icon />,
      badge: (
        <Badge tone={isPage(place) ? "neutral" : "brand"}>
          {t(isPage(place) ? "kinds.page" : "kinds.data_source")}
        </Badge>
      ),
      openLabel: isPage(place) && !isHere ? t("browse.open", { name }) : undefined,
    };
  };
  const isEmpty = (search ? listed : inside).length === 0;
  return (
    <PlaceBrowser
      title={t("folder")}
      searchLabel={t("search")}
      typed={typed}
      onType={type}
      disabled={disabled}
      note={note}
      head={
        search ? (
          <FoundHeading>{t("browse.results")}</FoundHeading>
        ) : (
          <PathCrumbs
            label={t("browse.location")}
            steps={[
              { id: TOP, label: t("browse.root") },
              ...way.map((page) => ({ id: page.id, label: nameOf(page) })),
            ]}
            disabled={disabled}
            onOpen={(id) => open(id === TOP ? null : id)}
          />
        )
      }
    >
      <AskedPlaces
        label={t("folder")}
        places={listed.map(row)}
        isLoading={search ? found.isPending : !tree}
        failure={(search ? found.isError : isError) ? t("searchFailed") : null}
        note={isEmpty ? t(search || here === null ? "noTargets" : "browse.empty") : null}
        chosen={chosen?.id ?? null}
        disabled={disabled}
        onChoose={choose}
        onOpen={(id) => {
          choose(id);
          open(id);
          clear();
        }}
      />
    </PlaceBrowser>
  );
}
