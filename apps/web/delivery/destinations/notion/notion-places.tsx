import { useEffect, useEffectEvent, useState } from "react";
import { DatabaseIcon, DocumentIcon } from "../../../icons";
import { useTranslations } from "../../../messages";
import { Badge } from "../../../ui";
import { LevelBrowser, TOP_LEVEL } from "../places/level-browser";
import type { PlacesProps } from "../places/places-props";
import { usePlaceSearch } from "../places/use-place-search";
import { isPage } from "./page-tree";
import { usePageNames, usePageTree } from "./use-page-tree";

/** Databases, and pages that others stand in. */
export function NotionPlaces(props: PlacesProps) {
  const { sessionId, bindingId, chosen, onChoose, onError } = props;
  const t = useTranslations("connectors.sendTo.notionModal");
  const { nameOf, wayText } = usePageNames();
  const { tree, isError } = usePageTree(sessionId, bindingId, onError);
  const parentOf = (id: string | undefined) => tree?.parentOf(id ?? null)?.id ?? TOP_LEVEL;

  /** The page that is looked into; at first the one that the chosen place stands in */
  const [opened, open] = useState<string>();
  const here = opened ?? parentOf(chosen?.id);
  const way = tree?.wayTo(here) ?? [];

  const isGone = opened === undefined && tree !== undefined && chosen !== null && !tree.has(chosen.id);
  const forget = useEffectEvent(() => onChoose(null));
  useEffect(() => {
    if (isGone) forget();
  }, [isGone]);

  return (
    <LevelBrowser
      {...props}
      texts="notionModal"
      search={usePlaceSearch(props)}
      here={here}
      way={way.map((page) => ({ id: page.id, label: nameOf(page) }))}
      own={way.at(-1)}
      inside={tree?.childrenOf(here || null) ?? []}
      isLoading={!tree}
      hasFailed={isError}
      onLook={open}
      levelOf={({ id }) => id}
      parentOf={({ id }) => parentOf(id)}
      describe={(place) => ({
        name: nameOf(place),
        whereabouts: wayText(tree?.wayTo(place.id).slice(0, -1) ?? []),
        icon: isPage(place) ? <DocumentIcon /> : <DatabaseIcon />,
        badge: (
          <Badge tone={isPage(place) ? "neutral" : "brand"}>
            {t(isPage(place) ? "kinds.page" : "kinds.data_source")}
          </Badge>
        ),
        canOpen: isPage(place),
      })}
    />
  );
}
