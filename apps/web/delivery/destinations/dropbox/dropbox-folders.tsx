import {
  type DestinationTarget,
  listDestinationChildren,
  searchDestinationTargets,
} from "@rurove/api-client/resources/minutes-destinations";
import { useEffect, useEffectEvent, useState } from "react";
import { FolderIcon } from "../../../icons";
import { useTranslations } from "../../../messages";
import { refusalOf } from "../../../service/refusal";
import { PathCrumbs, type Place } from "../../../ui";
import { usePlaces } from "../../sending/use-places";
import { AskedPlaces, FoundHeading, PlaceBrowser } from "../places/place-browser";
import type { PlacesProps } from "../places/places-props";
import { usePlaceSearch } from "../places/use-place-search";
import { folderName, foldersOnTheWay, parentFolder } from "./folder-path";

const TOP = "";

/** Folders in folders, read one level at a time. */
export function DropboxFolders({
  sessionId,
  bindingId,
  chosen,
  note,
  disabled,
  onChoose,
  onError,
}: PlacesProps) {
  const t = useTranslations("connectors.sendTo.dropboxModal");
  const { typed, type, clear, query } = usePlaceSearch();
  const search = query === null ? null : searchDestinationTargets;
  const found = usePlaces(onError, search, sessionId, bindingId, query ?? "");

  /** The path of the folder that is looked into; at first the one that the chosen folder stands in */
  const [opened, open] = useState<string>();
  const here = opened ?? (chosen ? parentFolder(chosen.label) : TOP);
  const level = usePlaces(onError, listDestinationChildren, sessionId, bindingId, here);
  const inside = level.data?.targets ?? [];
  const withOwn = level.data ? [level.data.here, ...inside] : [];
  const listed = search ? (found.data?.targets ?? []) : withOwn;

  // The folder used last may have been moved or deleted, alone or with the one that it stood in.
  const isLost =
    opened === undefined &&
    chosen !== null &&
    (level.isError || (level.data !== undefined && !withOwn.some(({ id }) => id === chosen.id)));
  const startAtTop = useEffectEvent(() => {
    if (!level.isError || refusalOf(level.error).kind === "notFound") onChoose(null);
    open(TOP);
  });
  useEffect(() => {
    if (isLost) startAtTop();
  }, [isLost]);

  const choose = (id: string) => {
    const folder = listed.find((candidate) => candidate.id === id);
    if (!folder) return;
    // Whoever ends the search sees what he has found.
    open(search ? parentFolder(folder.label) : here);
    onChoose({ id, label: folder.label });
  };
  const row = (folder: DestinationTarget): Place => {
    const name = folderName(folder.label) || t("browse.root");
    const isHere = !search && folder === level.data?.here;
    return {
      id: folder.id,
      label: isHere ? t("browse.self", { name }) : name,
      hint: search ? folder.label : undefined,
      icon: <FolderIcon />,
      openLabel: isHere ? undefined : t("browse.open", { name }),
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
              ...foldersOnTheWay(here).map(({ path, name }) => ({ id: path, label: name })),
            ]}
            disabled={disabled}
            onOpen={open}
          />
        )
      }
    >
      <AskedPlaces
        label={t("folder")}
        places={listed.map(row)}
        isLoading={(search ? found : level).isPending}
        failure={(search ? found : level).isError ? t("searchFailed") : null}
        note={isEmpty ? t(search || here === TOP ? "noTargets" : "browse.empty") : null}
        chosen={chosen?.id ?? null}
        disabled={disabled}
        onChoose={choose}
        onOpen={(id) => {
          choose(id);
          open(listed.find((folder) => folder.id === id)?.label ?? TOP);
          clear();
        }}
      />
    </PlaceBrowser>
  );
}
