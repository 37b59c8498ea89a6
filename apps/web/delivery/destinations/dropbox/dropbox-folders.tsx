import { listDestinationChildren } from "@rurove/api-client/resources/minutes-destinations";
import { useEffect, useEffectEvent, useState } from "react";
import { FolderIcon } from "../../../icons";
import { useTranslations } from "../../../messages";
import { refusalOf } from "../../../service/refusal";
import { usePlaces } from "../../sending/use-places";
import { LevelBrowser, TOP_LEVEL } from "../places/level-browser";
import type { PlacesProps } from "../places/places-props";
import { usePlaceSearch } from "../places/use-place-search";
import { folderName, foldersOnTheWay, parentFolder } from "./folder-path";

/** Folders in folders, read one level at a time. */
export function DropboxFolders(props: PlacesProps) {
  const { sessionId, bindingId, chosen, onChoose, onError } = props;
  const t = useTranslations("connectors.sendTo.dropboxModal");

  /** The path of the folder that is looked into; at first the one that the chosen folder stands in */
  const [opened, open] = useState<string>();
  const here = opened ?? (chosen ? parentFolder(chosen.label) : TOP_LEVEL);
  const level = usePlaces(onError, listDestinationChildren, sessionId, bindingId, here);
  const { here: own, targets: inside = [] } = level.data ?? {};

  // The folder used last may have been moved or deleted, alone or with the one that it stood in.
  const isListed = [own, ...inside].some((folder) => folder?.id === chosen?.id);
  const isLost = opened === undefined && chosen !== null && (level.isError || (!!own && !isListed));
  const startAtTop = useEffectEvent(() => {
    if (!level.isError || refusalOf(level.error).kind === "notFound") onChoose(null);
    open(TOP_LEVEL);
  });
  useEffect(() => {
    if (isLost) startAtTop();
  }, [isLost]);

  return (
    <LevelBrowser
      {...props}
      texts="dropboxModal"
      search={usePlaceSearch(props)}
      here={here}
      way={foldersOnTheWay(here).map(({ path, name }) => ({ id: path, label: name }))}
      own={own}
      inside={inside}
      isLoading={level.isPending}
      hasFailed={level.isError}
      onLook={open}
      levelOf={({ label }) => label}
      parentOf={({ label }) => parentFolder(label)}
      describe={({ label }) => ({
        name: folderName(label) || t("browse.root"),
        whereabouts: label,
        icon: <FolderIcon />,
        canOpen: true,
      })}
    />
  );
}
