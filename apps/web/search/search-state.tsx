import { SearchIcon } from "../icons";
import { useTranslations } from "../messages";
import { EmptyState, Notice, NoticeAction } from "../ui";
import type { Finder } from "./use-finder";

/** What stands in the place of the rows while there are none. */
export function SearchState({ finder }: { finder: Finder }) {
  const t = useTranslations("settings.search");
  const help = useTranslations("help.search");
  const { answer, hasFailed, helpRows, foundRows, retry } = finder;
  if (hasFailed)
    return (
      <Notice
        tone="warn"
        layout="row"
        announce="alert"
        actions={<NoticeAction onClick={retry}>{t("retry")}</NoticeAction>}
      >
        {helpRows.length ? help("appSearchFailed") : t("failed")}
      </Notice>
    );
  if (foundRows.length) return null;
  if (helpRows.length) return answer && <p className="phrase pb-2.5 text-ink-600">{t("empty")}</p>;
  return (
    <EmptyState
      icon={<SearchIcon size={28} strokeWidth={1.4} />}
      line={
        <>
          {t(answer ? "empty" : "start")}
          <span className="mt-2 block text-xs">{t("hint")}</span>
        </>
      }
    />
  );
}
