import { SEARCH_MAX_LENGTH } from "@rurove/api-client/resources/search";
import { type ChangeEvent, type KeyboardEvent, useEffect, useEffectEvent, useState } from "react";
import { isComposing } from "../../lib/is-composing";
import { useComposing } from "../../lib/use-composing";

/** From the last key on */
const SEARCH_AFTER_MS = 350;

/** A field that searches while somebody types, but never for half a word of an input method. */
export function useSearchText(asked: string, onSearch: (text: string) => void) {
  const [text, setText] = useState(asked);
  const { isComposing: isWordOpen, whileComposing } = useComposing();
  /** What was searched for last, here or elsewhere */
  const [searched, setSearched] = useState(asked);
  const [lastAsked, setLastAsked] = useState(asked);
  const fill = (words: string) => {
    setText(words);
    setSearched(words);
  };
  if (asked !== lastAsked) {
    setLastAsked(asked);
    if (asked !== searched) fill(asked);
  }

  const search = () => {
    const words = text.trim();
    if (words === searched) return;
    setSearched(words);
    onSearch(words);
  };
  const searchInTime = useEffectEvent(search);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each key begins the waiting anew
  useEffect(() => {
    if (isWordOpen) return;
    const timer = setTimeout(() => searchInTime(), SEARCH_AFTER_MS);
    return () => clearTimeout(timer);
  }, [text, isWordOpen]);

  return {
    text,
    /** For whoever closes the field before the time is over */
    search,
    clear: () => fill(""),
    field: {
      value: text,
      maxLength: SEARCH_MAX_LENGTH,
      enterKeyHint: "search",
      onChange: ({ target }: ChangeEvent<HTMLInputElement>) => setText(target.value),
      ...whileComposing,
      onKeyDown({ key, nativeEvent }: KeyboardEvent) {
        if (key === "Enter" && !isComposing(nativeEvent)) search();
      },
    } as const,
  };
}
