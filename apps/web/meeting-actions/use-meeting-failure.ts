import { useTranslations } from "../messages";

/** Why a meeting wasn't changed. Who has lost it, or the right to change it, isn't asked to try again. */
export function useMeetingFailure() {
  const t = useTranslations("common.sessions");
  return (code: string, otherwise: string): string =>
    ["not_found", "forbidden"].includes(code) ? t("actionFailed", { code }) : otherwise;
}
