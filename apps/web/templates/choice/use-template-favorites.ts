import {
  listMinutesTemplates,
  type MinutesTemplateCatalog,
  setTemplateFavorite,
} from "@rurove/api-client/resources/templates";
import { useState } from "react";
import { changeOf } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { changedPart } from "../../service/changed";
import { favoriteTemplateKeys, readTemplateKey } from "./template-keys";

interface Wish {
  key: string;
  isFavorite: boolean;
}

const withWish = (favorites: readonly string[], { key, isFavorite }: Wish): readonly string[] => {
  const others = favorites.filter((other) => other !== key);
  return isFavorite ? [...others, key] : others;
};

/** The starred templates. A star shows at once, whatever the service takes its time for. */
export function useTemplateFavorites(catalog: MinutesTemplateCatalog | undefined) {
  /** Those that the service hasn't answered yet: they hold whatever the catalog says, which may be read meanwhile. */
  const [wishes, setWishes] = useState<readonly Wish[]>([]);
  const favorites = wishes.reduce(withWish, catalog ? favoriteTemplateKeys(catalog) : []);
  /** Throws why it was refused, for whoever tells it while `isWaitedFor` says so. */
  const toggle = async (
    { key, name }: { key: string; name: string },
    isWaitedFor: () => boolean,
  ): Promise<void> => {
    const template = readTemplateKey(key);
    if (!template) return;
    const wish = { key, isFavorite: !favorites.includes(key) };
    setWishes((now) => [...now, wish]);
    try {
      await sendChange(
        {
          of: "favorite templates",
          texts: changeOf(name),
          send: (client) => setTemplateFavorite(client, template, wish.isFavorite),
          ifLost: "again",
          onDone: ({ favorites: stored }) =>
            changedPart(listMinutesTemplates, (read) => ({ ...read, favorites: stored })),
        },
        isWaitedFor,
      );
    } finally {
      setWishes((now) => now.filter((other) => other !== wish));
    }
  };
  return { favorites, toggle };
}
