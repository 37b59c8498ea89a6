import { useEffect, useState } from "react";

/** After the last key */
const SEARCH_DELAY_MS = 300;

/** What is typed into a search for places, and what of it is asked for. */
export function usePlaceSearch(shortestQuery = 1) {
  const [typed, type] = useState("");
  const [asked, ask] = useState("");
  const wanted = typed.trim();
  useEffect(() => {
    const timer = setTimeout(ask, SEARCH_DELAY_MS, wanted);
    return () => clearTimeout(timer);
  }, [wanted]);
  const isSearching = wanted !== "" && asked.length >= shortestQuery;
  return { typed, type, clear: () => type(""), query: isSearching ? asked : null };
}
