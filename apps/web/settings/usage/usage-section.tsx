import { getMyQuota, type MemberQuota } from "@rurove/api-client/resources/member";
import { useLocale } from "use-intl";
import { useTranslations } from "../../messages";
import { refusalOf } from "../../service/refusal";
import { useAnswer } from "../../service/use-answer";
import { Badge, Notice, NoticeAction, Skeleton } from "../../ui";
import { SettingsPart } from "../settings-part";
import { UsageCards } from "./usage-cards";
import { useAddOns } from "./use-add-ons";

export function UsageSection() {
  const t = useTranslations("orgAdmin.myQuota");
  const { data: quota, error, refetch } = useAnswer(getMyQuota);
  if (quota) return <Usage quota={quota} />;
  if (!error) return <Skeleton className="h-32" />;
  const refusal = refusalOf(error);
  return (
    <Notice
      tone="warn"
      layout="row"
      announce="alert"
      actions={<NoticeAction onClick={refetch}>{t("retry")}</NoticeAction>}
    >
      {refusal.kind === "notFound" ? t("noOrg") : t("loadError", { code: refusal.code })}
    </Notice>
  );
}

function Usage({ quota }: { quota: MemberQuota }) {
  const t = useTranslations("orgAdmin");
  const locale = useLocale();
  const addOns = useAddOns(quota.has_seat);
  const { has_seat, plan_names, plan_descriptions } = quota;
  return (
    <>
      {has_seat ? <UsageCards quota={quota} /> : <Notice tone="warn">{t("myQuota.noSeat")}</Notice>}
      <SettingsPart quiet title={t("myQuota.plan")}>
        <p className="font-semibold">{plan_names[locale]}</p>
        {has_seat && plan_descriptions?.[locale] && (
          <p className="phrase mt-0.5 text-ink-600">{plan_descriptions[locale]}</p>
        )}
      </SettingsPart>
      {addOns.length > 0 && (
        <SettingsPart quiet title={t("memberSeat.quota.features")}>
          <ul className="sm:-mt-1">
            {addOns.map((name) => (
              <li key={name} className="flex min-h-8 items-center justify-between gap-3 max-sm:min-h-10">
                {t(`members.features.${name}`)}
                <Badge tone="approved">{t("memberSeat.quota.featureOn")}</Badge>
              </li>
            ))}
          </ul>
        </SettingsPart>
      )}
    </>
  );
}
