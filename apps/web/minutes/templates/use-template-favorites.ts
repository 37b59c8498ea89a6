import { type MinutesTemplateCatalog, setTemplateFavorite } from "@rurove/api-client/resources/templates";
import { useRef, useState } from "react";
import { getApiClient } from "../../service/registry";
import { favoriteTemplateKeys, readTemplateKey } from "./template-keys";

/**
 * The starred templates. A star shows at once; the requests follow one another, so that quick changes are stored in
 * the order in which they were made.
 */
export function useTemplateFavorites(catalog: MinutesTemplateCatalog | undefined, onFailure: () => void) {
  // Holds until the catalog is read again.
  const [own, setOwn] = useState<{ of: typeof catalog; keys: readonly string[] } | null>(null);
  const keysNow = (now: typeof own) =>
    now && now.of === catalog ? now.keys : catalog ? favoriteTemplateKeys(catalog) : [];
  const favorites = keysNow(own);
  const last = useRef<Promise<void>>(Promise.resolve());

  const set = (key: string, isFavorite: boolean) =>
    setOwn((now) => {
      const others = keysNow(now).filter((other) => other !== key);
      return { of: catalog, keys: isFavorite ? [...others, key] : others };
    });

  const toggle = (key: string) => {
    const template = readTemplateKey(key);
    if (!template) return;
    const isFavorite = !favorites.includes(key);
    set(key, isFavorite);
    const saving: Promise<void> = last.current.then(async () => {
      try {
        const answer = await setTemplateFavorite(getApiClient(), template, isFavorite);
        // An answer that later changes have overtaken would undo them on the screen.
        if (last.current === saving) setOwn({ of: catalog, keys: favoriteTemplateKeys(answer) });
      } catch {
        set(key, !isFavorite);
        onFailure();
      }
    });
    last.current = saving;
  };
  return { favorites, toggle };
}
