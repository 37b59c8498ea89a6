import {
  listMinutesTemplates,
  type MinutesTemplateCatalog,
  setTemplateFavorite,
} from "@rurove/api-client/resources/templates";
import { useRef, useState } from "react";
import { changed } from "../../service/changed";
import { getApiClient } from "../../service/registry";
import { favoriteTemplateKeys, readTemplateKey } from "./template-keys";

interface Stars {
  /** They hold until the catalog is read again. */
  of: MinutesTemplateCatalog | undefined;
  shown: readonly string[];
  /** As the service has last told */
  stored: readonly string[];
}

/**
 * The starred templates. A star shows at once; the requests follow one another, so that quick changes are stored in
 * the order in which they were made.
 */
export function useTemplateFavorites(catalog: MinutesTemplateCatalog | undefined, onFailure: () => void) {
  const [own, setOwn] = useState<Stars | null>(null);
  const starsNow = (now: Stars | null): Stars => {
    if (now && now.of === catalog) return now;
    const keys = catalog ? favoriteTemplateKeys(catalog) : [];
    return { of: catalog, shown: keys, stored: keys };
  };
  const { shown: favorites } = starsNow(own);
  const last = useRef<Promise<void>>(Promise.resolve());

  const toggle = (key: string) => {
    const template = readTemplateKey(key);
    if (!template) return;
    const isFavorite = !favorites.includes(key);
    setOwn((now) => {
      const stars = starsNow(now);
      const others = stars.shown.filter((other) => other !== key);
      return { ...stars, shown: isFavorite ? [...others, key] : others };
    });
    const saving: Promise<void> = last.current.then(async () => {
      let answered: readonly string[] | null = null;
      try {
        answered = favoriteTemplateKeys(await setTemplateFavorite(getApiClient(), template, isFavorite));
      } catch {
        onFailure();
      }
      // While later changes are on their way, what is stored would undo them on the screen.
      const isNewest = last.current === saving;
      setOwn((now) => {
        const stars = starsNow(now);
        const stored = answered ?? stars.stored;
        return { ...stars, stored, shown: isNewest ? stored : stars.shown };
      });
      if (isNewest) changed(listMinutesTemplates);
    });
    last.current = saving;
  };
  return { favorites, toggle };
}
