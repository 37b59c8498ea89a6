import { useTranslations } from "../messages";
import type { Finder } from "./use-finder";

export function SearchStatus({ finder: { isLoading, answer, helpRows } }: { finder: Finder }) {
  const t = useTranslations("settings.search");
  return (
    <span role="status" className="num text-ink-600 text-xs">
      {isLoading ? t("loading") : answer && helpRows.length === 0 ? t("count", { count: answer.total }) : ""}
    </span>
  );
}
