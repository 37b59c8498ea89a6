import type { SavedItem } from "@rurove/api-client/resources/items";
import { useTranslations } from "../../../messages";
import { DoneToggle } from "../../../ui";
import { tickOf } from "../focus-neighbour";
import type { Motion } from "../use-my-list";

interface EntryTickProps {
  row: SavedItem;
  motion: Motion | undefined;
  onToggle: (byKeyboard: boolean) => void;
}

export function EntryTick({ row: { id, title, done_at }, motion, onToggle }: EntryTickProps) {
  const t = useTranslations("common.myList.tick");
  const isDone = done_at !== null;
  return (
    <DoneToggle
      {...tickOf(id)}
      done={isDone}
      // What it has become stays to be seen while the row folds.
      motion={motion === "leaving" ? (isDone ? "releasing" : "pressing") : motion}
      stamp={t("stamp")}
      label={t(isDone ? "markOpenNamed" : "markDoneNamed", { title })}
      title={t(isDone ? "markOpen" : "markDone")}
      onToggle={onToggle}
    />
  );
}
