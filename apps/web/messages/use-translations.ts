import { useMemo } from "react";
import { useMessages, useTranslations as useRuntimeTranslations } from "use-intl";
import type { MessageCatalog } from "./catalog";
import type { MessageGroup } from "./message-keys";
import { bindTranslator, type Translator } from "./translator";

/** The texts of a group ("common.live"), or all of them by their whole paths. */
export function useTranslations<const Group extends MessageGroup | "" = "">(group?: Group): Translator<Group>;
export function useTranslations(group = ""): unknown {
  const messages = useMessages() as MessageCatalog;
  const runtime = useRuntimeTranslations();
  return useMemo(() => bindTranslator(runtime, messages, group), [runtime, messages, group]);
}
