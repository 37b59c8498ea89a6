import { localeOfPath } from "../lib/locales";
import { createTranslator, type MessageGroup } from "../messages";
import { getAppLocation } from "../navigation/hash-router";
import type { ChangeTexts } from "./under-way";

/** For texts that are read long after a change was made: in the language that the member reads then. */
export const wordsNow = <const Group extends MessageGroup>(group: Group) =>
  createTranslator(localeOfPath(getAppLocation().pathname), group);

/** Where there is nothing more to say about it */
export const changeOf = (name: string) => (): ChangeTexts => ({
  failed: wordsNow("common.adminInteraction")("changeFailed", { name }),
});

export const deletionTexts = (name: string) => (): ChangeTexts => ({
  done: wordsNow("settings.templateScreens")("deleted", { name }),
  failed: wordsNow("settings.navigation")("notDeleted", { name }),
});

/** Also when nobody could find out */
export const notArrivedAt = (name: string, title: string) => (): ChangeTexts => ({
  failed: wordsNow("connectors.sendTo")("notArrived", { name, title }),
});
