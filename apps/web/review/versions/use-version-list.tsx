import type { MinutesVersion } from "@rurove/api-client/resources/minutes";
import type { ReactNode } from "react";
import { useLocale } from "use-intl";
import { formatDateTimeForLocale, useDisplayTimeZone } from "../../lib/format";
import { reviewPath } from "../../lib/paths";
import { useTranslations } from "../../messages";
import { useAppRouter } from "../../navigation/route-context";
import { useReview } from "../use-review";
import { StatusBadge } from "./status-badge";

interface ListedVersion {
  version: number;
  /** "v2" */
  name: string;
  label: ReactNode;
  /** Who made it what it is, and when */
  history: string;
  open: () => void;
}

/** All versions that can be read, newest first, and what is said of the others. */
export function useVersionList() {
  const { session, versions, hidden_versions } = useReview().review;
  const t = useTranslations("common.review.versions");
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const router = useAppRouter();
  const nameOf = (version: number) => t("trigger", { version });
  const historyOf = ({ status, source, at, by_name: name }: MinutesVersion): string => {
    const time = formatDateTimeForLocale(at, locale, zone);
    if (status === "approved")
      return name ? t("approvedBy", { at: time, name }) : t("approved", { at: time });
    if (source === "ai") return t("writtenByAi", { at: time });
    return name ? t("savedBy", { at: time, name }) : t("saved", { at: time });
  };
  const listed = versions.map((entry, index): ListedVersion => {
    const isLatest = index === 0;
    return {
      version: entry.version,
      name: nameOf(entry.version),
      label: (
        <span className="inline-flex items-center gap-2">
          <StatusBadge status={entry.status} />
          {isLatest && <span className="text-ink-600 text-xs">{t("latest")}</span>}
        </span>
      ),
      history: historyOf(entry),
      open() {
        router.push(reviewPath(locale, session.id, isLatest ? {} : { version: entry.version }));
      },
    };
  });
  const hidden =
    hidden_versions.length > 0
      ? t("hidden", { versions: hidden_versions.map(nameOf).join(t("separator")) })
      : null;
  return { listed, hidden };
}
