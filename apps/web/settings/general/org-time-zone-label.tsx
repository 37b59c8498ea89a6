import { utcOffsetLabel } from "../../lib/time-zone";
import { useTranslations } from "../../messages";
import { InfoTip } from "../../ui";

/** An organisation, and where all its dates come from. */
export function OrgTimeZoneLabel({ name, timeZone }: { name: string; timeZone: string }) {
  const t = useTranslations("common.orgTimeZone");
  const utc = utcOffsetLabel(timeZone);
  return t.rich("name", {
    name,
    utc,
    zone: (chunks) => (
      <span className="whitespace-nowrap">
        {chunks}
        <InfoTip className="-my-1 align-middle" label={t("about")}>
          {t("tip", { utc })}
        </InfoTip>
      </span>
    ),
  });
}
