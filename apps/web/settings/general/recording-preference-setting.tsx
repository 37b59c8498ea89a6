import { getRecordingPreference, setRecordingPreference } from "@rurove/api-client/resources/member";
import { useId } from "react";
import { useTranslations } from "../../messages";
import { changedTo } from "../../service/changed";
import { useAnswer } from "../../service/use-answer";
import { ErrorNoticeWithRetry, Switch } from "../../ui";
import { SaveStatus } from "../save-status";
import { SettingsPart } from "../settings-part";
import { useQuickSetting } from "../use-quick-setting";

/** Whether the sound of the member's recordings is kept. What records now follows at its next meeting. */
export function RecordingPreferenceSetting() {
  const t = useTranslations("settings.personalRecording");
  const { data: preference, isError, refetch } = useAnswer(getRecordingPreference);
  const setting = useQuickSetting({
    name: t("label"),
    stored: preference?.enabled,
    save: async (client, enabled: boolean) =>
      changedTo(await setRecordingPreference(client, enabled), getRecordingPreference),
  });
  const id = useId();
  if (preference ? !preference.visible : !isError) return null;
  if (!preference)
    return (
      <SettingsPart title={t("title")}>
        <ErrorNoticeWithRetry message={t("loadFailed")} retryLabel={t("retry")} onRetry={refetch} />
      </SettingsPart>
    );
  const { locked_by } = preference;
  const help = locked_by === "org_off" ? "lockedOrg" : locked_by ? "lockedMember" : "help";
  return (
    <SettingsPart title={t("title")}>
      <div className="flex items-start justify-between gap-4">
        <div>
          <p id={id} className="font-medium">
            {t("label")}
          </p>
          <p id={`${id}-help`} className="phrase mt-1 max-w-[34rem] text-ink-600 text-xs">
            {t(help)}
          </p>
          <SaveStatus state={setting.state} t={t} />
        </div>
        <Switch
          aria-labelledby={id}
          aria-describedby={`${id}-help`}
          checked={!locked_by && setting.value === true}
          disabled={locked_by !== null}
          onChange={setting.choose}
        />
      </div>
    </SettingsPart>
  );
}
