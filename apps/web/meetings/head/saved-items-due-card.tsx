import { useId } from "react";
import { useLocale } from "use-intl";
import { ArrowRightIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import type { DueItems } from "../../saved-items/use-due-items";
import { Card, StatusDot } from "../../ui";

/** What waits in the member's own list today. Nothing due, nothing shown. */
export function SavedItemsDueCard({
  entries,
  compact = false,
}: {
  entries: DueItems[] | null;
  compact?: boolean;
}) {
  const t = useTranslations("common.myList.dueCard");
  const titleId = useId();
  if (!entries?.length) return null;

  if (compact) {
    return (
      <section
        aria-labelledby={titleId}
        className="ml-auto flex items-center gap-3 whitespace-nowrap text-xs"
      >
        <h2 id={titleId} className="font-semibold text-ink-600">
          {t("title")}
        </h2>
        {entries.map((entry) => (
          <DueLink
            key={entry.due}
            {...entry}
            className="flex items-center gap-[5px] underline-offset-3 hover:underline"
          />
        ))}
      </section>
    );
  }
  return (
    <section aria-labelledby={titleId} className="z-1 w-full min-[960px]:ml-auto min-[960px]:w-59.5">
      <Card className="py-2.5 pr-1.5 pl-3.5 max-sm:pr-3.5 sm:pb-1.5 sm:shadow-none">
        <header className="flex items-baseline justify-between pr-2.5 max-sm:pr-0">
          <h2 id={titleId} className="font-semibold text-ink-600 text-xs leading-5.5">
            {t("title")}
          </h2>
          <b className="num font-extrabold text-xl leading-7 max-sm:leading-6.5">
            {entries.reduce((sum, { count }) => sum + count, 0)}
          </b>
        </header>
        <div className="max-[959.98px]:flex max-[959.98px]:flex-wrap max-[959.98px]:gap-x-2">
          {entries.map((entry) => (
            <DueLink
              key={entry.due}
              {...entry}
              hasArrow
              className="-ml-2 flex h-8 items-center gap-2 whitespace-nowrap rounded-tag px-2 max-[959.98px]:flex-[1_0_40%] hover:bg-ink-100 max-sm:-my-1 max-sm:h-touch max-sm:gap-[7px] max-sm:text-[0.8125rem]"
            />
          ))}
        </div>
      </Card>
    </section>
  );
}

interface DueLinkProps extends DueItems {
  hasArrow?: boolean;
  className: string;
}

function DueLink({ due, count, hasArrow = false, className }: DueLinkProps) {
  const t = useTranslations("common.myList.dueCard");
  const locale = useLocale();
  return (
    <AppLink href={`/${locale}/items/saved?due=${due}`} className={className}>
      <StatusDot tone={due === "overdue" ? "danger" : "warn"} />
      {t(due)}
      <b className={hasArrow ? "num font-semibold min-[960px]:ml-auto" : "num font-semibold"}>{count}</b>
      {hasArrow && <ArrowRightIcon className="text-ink-400 max-sm:size-3.5" />}
    </AppLink>
  );
}
