import { SEARCH_MIN_LENGTH, searchAll } from "@rurove/api-client/resources/search";
import { useEffect, useMemo, useState } from "react";
import { useAnswer } from "../service/use-answer";
import type { SearchView } from "./search-view";

/** From the last key on */
const SEARCH_AFTER_MS = 350;

const NOTHING = { q: "" };

/** The service's answer to what stands in the field now; an earlier one is never shown for it. */
export function useSearch({ query, kind, offset }: SearchView, isComposing: boolean) {
  const q = query.trim();
  const wanted = useMemo(
    () => (q.length < SEARCH_MIN_LENGTH ? null : { q, kind, offset }),
    [q, kind, offset],
  );
  const [asked, setAsked] = useState(wanted);
  useEffect(() => {
    if (isComposing) return;
    const timer = setTimeout(() => setAsked(wanted), SEARCH_AFTER_MS);
    return () => clearTimeout(timer);
  }, [wanted, isComposing]);

  const { data, isError, isFetching, refetch } = useAnswer(asked && searchAll, asked ?? NOTHING);
  const isLoading = wanted !== null && (wanted !== asked || isFetching);
  const isKnown = wanted !== null && !isLoading;
  const hasFailed = isKnown && isError;
  const answer = (isKnown && !isError && data) || null;

  // While another page of the same search is fetched, the way through them keeps its place, and whoever is on it the focus.
  const search = `${kind} ${q}`;
  const [last, setLast] = useState({ search, answer });
  if (answer && answer !== last.answer) setLast({ search, answer });
  return {
    answer,
    pages: last.search === search && !hasFailed ? last.answer : null,
    isLoading,
    hasFailed,
    /** For whoever doesn't wait until the typing is over */
    searchNow: () => setAsked(wanted),
    retry: () => void refetch(),
  };
}
