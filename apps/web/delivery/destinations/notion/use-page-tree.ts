import {
  type DestinationTarget,
  searchDestinationTargets,
} from "@rurove/api-client/resources/minutes-destinations";
import { useMemo } from "react";
import { useTranslations } from "../../../messages";
import { usePlaces } from "../../sending/use-places";
import { createPageTree } from "./page-tree";

/** Everything that is shared with the application: the service answers an empty search with all of it. */
export function usePageTree(sessionId: string, bindingId: string, onError: (error: unknown) => void) {
  const { data, isError } = usePlaces(onError, searchDestinationTargets, sessionId, bindingId, "");
  const tree = useMemo(() => data && createPageTree(data.targets), [data]);
  return { tree, isError };
}

/** How pages are called on the screen: some have no title. */
export function usePageNames() {
  const t = useTranslations("connectors.sendTo.notionModal");
  const nameOf = ({ label }: Pick<DestinationTarget, "label">) => label || t("untitled");
  /** "社内ポータル › プロジェクト" */
  const wayText = (way: readonly DestinationTarget[]) => way.map(nameOf).join(" › ");
  return { nameOf, wayText };
}
