import {
  listMinutesTemplates,
  type MinutesTemplateCatalog,
  setTemplateFavorite,
} from "@rurove/api-client/resources/templates";
import { useRef, useState } from "react";
import { repeatUnanswered } from "../../saving/repeat-unanswered";
import { changedPart } from "../../service/changed";
import { getApiClient } from "../../service/registry";
import { favoriteTemplateKeys, readTemplateKey } from "./template-keys";

interface Wish {
  key: string;
  isFavorite: boolean;
}

const withWish = (favorites: readonly string[], { key, isFavorite }: Wish): readonly string[] => {
  const others = favorites.filter((other) => other !== key);
  return isFavorite ? [...others, key] : others;
};

/**
 * The starred templates. A star shows at once; the requests follow one another, so that quick changes are stored in
 * the order in which they were made.
 */
export function useTemplateFavorites(
  catalog: MinutesTemplateCatalog | undefined,
  onFailure: (error: unknown) => void,
) {
  const client = getApiClient();
  /** Those that the service hasn't answered yet: they hold whatever the catalog says, which may be read meanwhile. */
  const [wishes, setWishes] = useState<readonly Wish[]>([]);
  const favorites = wishes.reduce(withWish, catalog ? favoriteTemplateKeys(catalog) : []);
  const last = useRef<Promise<void>>(Promise.resolve());

  const toggle = (key: string) => {
    const template = readTemplateKey(key);
    if (!template) return;
    const wish = { key, isFavorite: !favorites.includes(key) };
    setWishes((now) => [...now, wish]);
    last.current = last.current.then(async () => {
      try {
        const stored = await repeatUnanswered(() => setTemplateFavorite(client, template, wish.isFavorite));
        changedPart(listMinutesTemplates, (read) => ({ ...read, favorites: stored.favorites }));
      } catch (error) {
        onFailure(error);
      }
      setWishes((now) => now.filter((other) => other !== wish));
    });
  };
  return { favorites, toggle };
}
