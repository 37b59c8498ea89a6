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

  return (
    <section
      aria-labelledby={titleId}
      className={
        compact ? "ml-auto" : "z-1 w-full min-[960px]:ml-auto min-[960px]:w-59.5 3xl:mt-3 3xl:ml-0 3xl:w-full"
      }
    >
      <Card
        className={
          compact
            ? "flex items-center gap-3 whitespace-nowrap border-0 bg-transparent! text-xs shadow-none!"
            : "py-2.5 pr-1.5 pl-3.5 max-sm:pr-3.5 sm:pb-1.5 sm:shadow-none! 3xl:rounded-none! 3xl:border-x-0 3xl:border-b-0 3xl:px-0 3xl:pt-3.5 3xl:pb-0"
        }
      >
        <header
          className={compact ? undefined : "flex items-baseline justify-between pr-2.5 max-sm:pr-0 3xl:pr-0"}
        >
          <h2 id={titleId} className="font-semibold text-ink-600 text-xs leading-5.5">
            {t("title")}
          </h2>
          <b className={compact ? "hidden" : "num font-extrabold text-xl leading-7 max-sm:leading-6.5"}>
            {entries.reduce((sum, { count }) => sum + count, 0)}
          </b>
        </header>
        <div
          className={
            compact ? "contents" : "max-[959.98px]:flex max-[959.98px]:flex-wrap max-[959.98px]:gap-x-2"
          }
        >
          {entries.map((entry) => (
            <DueLink key={entry.due} {...entry} compact={compact} />
          ))}
        </div>
      </Card>
    </section>
  );
}

interface DueLinkProps extends DueItems {
  compact: boolean;
}

function DueLink({ due, count, compact }: DueLinkProps) {
  const t = useTranslations("common.myList.dueCard");
  const locale = useLocale();
  return (
    <AppLink
      href={`/${locale}/items/saved?due=${due}`}
      className={
        compact
          ? "flex items-center gap-[5px] underline-offset-3 hover:underline"
          : "-ml-2 flex h-8 items-center gap-2 whitespace-nowrap rounded-tag px-2 max-[959.98px]:flex-[1_0_40%] hover:bg-ink-100 max-sm:-my-1 max-sm:h-touch max-sm:gap-[7px] max-sm:text-[0.8125rem] 3xl:-mr-2"
      }
    >
      <StatusDot tone={due === "overdue" ? "danger" : "warn"} />
      {t(due)}
      <b className={compact ? "num font-semibold" : "num font-semibold min-[960px]:ml-auto"}>{count}</b>
      {!compact && <ArrowRightIcon className="text-ink-400 max-sm:size-3.5" />}
    </AppLink>
  );
}
