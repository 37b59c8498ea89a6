import { useTranslations } from "../../messages";
import { SettingsPart } from "../settings-part";
import { AccountPanel } from "./account-panel";
import { NotificationSettings } from "./notification-settings";
import { RecordingPreferenceSetting } from "./recording-preference-setting";

export function GeneralSection() {
  const t = useTranslations("settings");
  return (
    <>
      <SettingsPart title={t("account.title")}>
        <AccountPanel />
      </SettingsPart>
      <SettingsPart title={t("notifications.title")}>
        <NotificationSettings />
      </SettingsPart>
      <RecordingPreferenceSetting />
    </>
  );
}
