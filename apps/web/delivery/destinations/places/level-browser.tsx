import type { DestinationTarget } from "@rurove/api-client/resources/minutes-destinations";
import type { ReactNode } from "react";
import { useTranslations } from "../../../messages";
import { PathCrumbs, type Place } from "../../../ui";
import type { TextsWith } from "../destination-texts";
import { AskedPlaces, FoundHeading, PlaceBrowser } from "./place-browser";
import type { PlacesProps } from "./places-props";
import type { PlaceSearch } from "./use-place-search";

export const TOP_LEVEL = "";

interface LevelBrowserProps extends Pick<PlacesProps, "chosen" | "note" | "disabled" | "onChoose"> {
  /** Whose words it speaks */
  texts: TextsWith<"browse.root">;
  search: PlaceSearch;
  /** The level that is looked into */
  here: string;
  /** From the top down to it; the top itself is left out */
  way: readonly { id: string; label: string }[];
  /** What it is as a place of its own */
  own: DestinationTarget | undefined;
  inside: readonly DestinationTarget[];
  isLoading: boolean;
  hasFailed: boolean;
  onLook: (level: string) => void;
  /** The level that a place opens, and the one that it stands in */
  levelOf: (place: DestinationTarget) => string;
  parentOf: (place: DestinationTarget) => string;
  describe: (place: DestinationTarget) => {
    name: string;
    /** Where it is, for whoever has searched */
    whereabouts: string;
    icon: ReactNode;
    badge?: ReactNode;
    canOpen: boolean;
  };
}

/** Places that stand in each other: one level of them, or what a search has found in all. */
export function LevelBrowser({
  texts,
  search,
  chosen,
  note,
  disabled,
  here,
  way,
  own,
  inside,
  isLoading,
  hasFailed,
  onChoose,
  onLook,
  levelOf,
  parentOf,
  describe,
}: LevelBrowserProps) {
  const t = useTranslations(`connectors.sendTo.${texts}`);
  const { found } = search;
  const listed = found?.places ?? [...(own ? [own] : []), ...inside];
  const isEmpty = (found?.places ?? inside).length === 0;

  const choose = (id: string): DestinationTarget | undefined => {
    const place = listed.find((candidate) => candidate.id === id);
    if (!place) return;
    // Whoever ends the search sees what he has found.
    onLook(found ? parentOf(place) : here);
    onChoose({ id, label: place.label });
    return place;
  };
  const row = (place: DestinationTarget): Place => {
    const { name, whereabouts, icon, badge, canOpen } = describe(place);
    const isHere = !found && place === own;
    return {
      id: place.id,
      label: isHere ? t("browse.self", { name }) : name,
      hint: found ? whereabouts : undefined,
      icon,
      badge,
      openLabel: canOpen && !isHere ? t("browse.open", { name }) : undefined,
    };
  };
  return (
    <PlaceBrowser
      {...{ texts, search, disabled, note }}
      head={
        found ? (
          <FoundHeading>{t("browse.results")}</FoundHeading>
        ) : (
          <PathCrumbs
            label={t("browse.location")}
            steps={[{ id: TOP_LEVEL, label: t("browse.root") }, ...way]}
            disabled={disabled}
            onOpen={onLook}
          />
        )
      }
    >
      <AskedPlaces
        label={t("folder")}
        places={listed.map(row)}
        isLoading={found?.isPending ?? isLoading}
        failure={(found?.isError ?? hasFailed) ? t("searchFailed") : null}
        note={isEmpty ? t(found || here === TOP_LEVEL ? "noTargets" : "browse.empty") : null}
        chosen={chosen?.id ?? null}
        disabled={disabled}
        onChoose={choose}
        onOpen={(id) => {
          const place = choose(id);
          if (place) onLook(levelOf(place));
          search.clear();
        }}
      />
    </PlaceBrowser>
  );
}
