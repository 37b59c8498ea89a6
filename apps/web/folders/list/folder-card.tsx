import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import { clsx } from "clsx";
import type { ReactNode } from "react";
import { useLocale } from "use-intl";
import { useFolderName } from "../../folder-choice/use-folder-name";
import { ChevronRightIcon, FolderIcon } from "../../icons";
import { formatDateOnly } from "../../lib/format";
import { folderPath } from "../../lib/paths";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { Card } from "../../ui";

/** A folder and how much is in it; on phones a row. All of it leads to its page. */
export function FolderCard({ folder }: { folder: ProjectSummary }) {
  const t = useTranslations("common.projects");
  const folderName = useFolderName();
  const locale = useLocale();
  const isPersonal = folder.kind === "personal";
  const lastDay = folder.last_session_on && formatDateOnly(folder.last_session_on, locale);
  return (
    <li className="relative flex">
      <Card
        interactive
        className="flex min-w-0 flex-1 flex-col px-5 pt-4 pb-3.5 3xl:px-6 3xl:pt-5 3xl:pb-4.5 max-sm:ml-4 max-sm:min-h-16 max-sm:justify-center max-sm:rounded-none max-sm:border-0 max-sm:border-ink-200 max-sm:border-t max-sm:py-2.5 max-sm:pr-11 max-sm:pl-8 max-sm:shadow-none max-sm:hover:shadow-none [li:first-child>&]:max-sm:border-t-0"
      >
        <h2 className="flex items-start gap-2 font-semibold max-sm:font-medium">
          <FolderIcon
            size={18}
            className="flex-none text-ink-500 max-sm:absolute max-sm:top-1/2 max-sm:left-4 max-sm:-translate-y-1/2 sm:mt-0.5"
          />
          {/* Its ground is the whole card, so that the name alone is read as the link. */}
          <AppLink
            href={folderPath(locale, folder.id)}
            className="wrap-anywhere min-w-0 after:absolute after:inset-0 after:rounded-card focus-visible:outline-0 focus-visible:after:outline-2 focus-visible:after:outline-brand-600 focus-visible:after:outline-offset-2"
          >
            {folderName(folder)}
          </AppLink>
        </h2>
        <p
          className={clsx(
            "phrase text-ink-600 text-xs sm:mt-0.5 sm:mb-3.5 3xl:mb-5",
            !isPersonal && "max-sm:hidden",
          )}
        >
          {t(isPersonal ? "personalAudience" : "folderAudience")}
        </p>
        <dl className="mt-auto flex items-end gap-x-6 3xl:gap-x-8 max-sm:mt-0.5 max-sm:flex-wrap max-sm:gap-x-3">
          <FolderStat
            label={t("members")}
            value={folder.member_count}
            className={isPersonal && "max-sm:hidden"}
          />
          <FolderStat label={t("sessions")} value={folder.session_count} />
          {lastDay ? (
            <FolderStat label={t("lastSession")} value={lastDay} className="sm:ml-auto sm:text-right" />
          ) : (
            <div className="ml-auto text-ink-600 text-xs max-sm:hidden">
              <dt className="sr-only">{t("lastSession")}</dt>
              <dd>{t("noSession")}</dd>
            </div>
          )}
        </dl>
      </Card>
      <ChevronRightIcon
        size={18}
        className="pointer-events-none absolute top-1/2 right-3 -translate-y-1/2 text-ink-400 sm:hidden"
      />
    </li>
  );
}

interface FolderStatProps {
  label: string;
  value: ReactNode;
  className?: string | false;
}

const FolderStat = ({ label, value, className }: FolderStatProps) => (
  <div className={clsx("max-sm:flex max-sm:gap-1 max-sm:text-xs", className)}>
    <dt className="text-ink-600 text-xs">{label}</dt>
    <dd className="num sm:font-medium">{value}</dd>
  </div>
);
