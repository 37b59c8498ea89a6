import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import type { ReactNode } from "react";
import { useLocale } from "use-intl";
import { formatDateOnly } from "../../lib/format";
import { useTranslations } from "../../messages";
import { Badge } from "../../ui";

/** Who sees the folder, and where it comes from. */
export function FolderFacts({ folder }: { folder: ProjectDetail }) {
  const t = useTranslations("common.projects");
  const owner = useTranslations("orgAdmin.folderOwner");
  const locale = useLocale();
  const isShared = folder.kind !== "personal";
  return (
    <section className="text-ink-600 text-xs">
      <p className="phrase">{t(isShared ? "folderAudience" : "personalNote")}</p>
      <dl className="mt-2 grid grid-cols-[max-content_minmax(0,1fr)] items-center gap-x-4 gap-y-1">
        {isShared && (
          <Fact label={owner("owner")}>
            {folder.members.find(({ is_owner }) => is_owner)?.display_name ?? "—"}
          </Fact>
        )}
        <Fact label={t("createdOn")}>{formatDateOnly(folder.created_on, locale)}</Fact>
        {isShared && (
          <Fact label={t("createdBy")}>
            {folder.created_by_name || owner("formerMember")}
            {folder.created_by_left && <Badge>{owner("left")}</Badge>}
          </Fact>
        )}
      </dl>
    </section>
  );
}

const Fact = ({ label, children }: { label: string; children: ReactNode }) => (
  <>
    <dt>{label}</dt>
    <dd className="num flex flex-wrap items-center gap-x-2 gap-y-0.5 text-ink-900">{children}</dd>
  </>
);
