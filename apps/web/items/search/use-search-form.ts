import { type FormEvent, useState } from "react";
import type { ItemsView } from "./items-view";
import type { ItemsSearch } from "./use-items-search";

const fieldsOf = ({ q, folder, from, to }: ItemsView) => ({ q, folder, from, to });
export type SearchFields = ReturnType<typeof fieldsOf>;

/** What is typed into the form until it is searched for. A search from elsewhere, like Back, fills it anew. */
export function useSearchForm({ view, change }: Pick<ItemsSearch, "view" | "change">) {
  const asked = JSON.stringify(fieldsOf(view));
  const [fields, setFields] = useState(fieldsOf(view));
  const [filledFor, setFilledFor] = useState(asked);
  if (asked !== filledFor) {
    setFilledFor(asked);
    // Whoever types on while it is searched keeps his words.
    if (asked !== JSON.stringify({ ...fields, q: fields.q.trim() })) setFields(fieldsOf(view));
  }
  const search = (part: Partial<ItemsView> = {}) => change({ ...fields, q: fields.q.trim(), ...part });
  return {
    fields,
    type: (part: Partial<SearchFields>) => setFields({ ...fields, ...part }),
    search,
    submit(event: FormEvent) {
      event.preventDefault();
      search();
    },
  };
}

export type SearchFormState = ReturnType<typeof useSearchForm>;
