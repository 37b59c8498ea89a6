import { useTranslations } from "../../messages";
import { Greeting } from "../../ui";

interface OrgAdminWelcomeDialogProps {
  orgName: string;
  /** The guide opens in the browser. */
  onGuide: () => void;
  onLater: () => void;
}

export function OrgAdminWelcomeDialog({ orgName, onGuide, onLater }: OrgAdminWelcomeDialogProps) {
  const t = useTranslations("orgAdmin.welcome");
  return (
    <Greeting
      title={t("title")}
      guide={{ label: t("guide"), note: t("browserHint"), open: onGuide }}
      next={{ label: t("later"), go: onLater }}
    >
      {t("lead", { org: orgName })}
      <br />
      {t("addMembers")}
    </Greeting>
  );
}
