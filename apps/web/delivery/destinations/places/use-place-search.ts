import { searchDestinationTargets } from "@rurove/api-client/resources/minutes-destinations";
import { useEffect, useState } from "react";
import { usePlaces } from "../../sending/use-places";
import type { PlacesProps } from "./places-props";

/** After the last key */
const SEARCH_DELAY_MS = 300;

export type PlaceSearch = ReturnType<typeof usePlaceSearch>;

/** What is typed into a search for places, and what the account has found. */
export function usePlaceSearch(
  { sessionId, bindingId, onError }: Pick<PlacesProps, "sessionId" | "bindingId" | "onError">,
  shortestQuery = 1,
) {
  const [typed, type] = useState("");
  const [asked, ask] = useState("");
  const wanted = typed.trim();
  useEffect(() => {
    const timer = setTimeout(ask, SEARCH_DELAY_MS, wanted);
    return () => clearTimeout(timer);
  }, [wanted]);
  const isSearching = wanted !== "" && asked.length >= shortestQuery;
  const question = isSearching ? searchDestinationTargets : null;
  const { data, isPending, isError } = usePlaces(onError, question, sessionId, bindingId, asked);
  return {
    typed,
    type,
    clear: () => type(""),
    /** Null while nobody searches */
    found: isSearching ? { places: data?.targets ?? [], isPending, isError } : null,
  };
}
