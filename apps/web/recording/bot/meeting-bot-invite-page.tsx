import { getBotPolicy } from "@rurove/api-client/resources/meeting-bots";
import { type ReactNode, useState } from "react";
import { useLocale } from "use-intl";
import { BotIcon } from "../../icons";
import { translationRequestFields } from "../../languages";
import { newMeetingPath } from "../../lib/paths";
import { apiErrorCode } from "../../lib/service-errors";
import { readStoredText, storeText } from "../../lib/stored-text";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { getApiClient } from "../../service/registry";
import { useAnswer } from "../../service/use-answer";
import { leadOn } from "../../transcribing/lead-on";
import { Button, FormField, TextInput } from "../../ui";
import { ClosedStartPage } from "../start-form/closed-start-page";
import { findFolderId } from "../start-form/find-folder-id";
import { FolderSelect } from "../start-form/folder-select";
import { MeetingBackgroundFields } from "../start-form/meeting-background-fields";
import { RecordingSetupForm } from "../start-form/recording-setup-form";
import { SetupSettingsDialog } from "../start-form/setup-settings-dialog";
import { type StartFormProps, useStartForm } from "../start-form/use-start-form";
import { LanguageTranslationPicker } from "../translation/language-translation-picker";
import { useMeetingLanguages } from "../translation/use-meeting-languages";
import { createInvitations } from "./create-invitations";
import { invitationRefusal } from "./invitation-refusal";

const BOT_NAME_KEY = "dk.meetingBot.name";
/** What the service takes */
const LONGEST_TITLE = 200;
const LONGEST_LINK = 4096;
const LONGEST_NAME = 100;

/** Sends a bot into a meeting that is held elsewhere. */
export function MeetingBotInvitePage(props: StartFormProps) {
  const t = useTranslations("common.meetingBot");
  const incident = useTranslations("common.incident");
  const { data: policy, isError } = useAnswer(getBotPolicy);
  const { meeting_bot_reason } = props.newContext;
  const closed = () => {
    if (meeting_bot_reason === "audience") return t("notAvailable");
    if (meeting_bot_reason === "incident") return incident("paused");
    if (!policy) return t(isError ? "error" : "loading");
    if (!policy.enabled) return t("disabled");
    return policy.runtime_available ? null : t("unavailable");
  };
  const reason = closed();
  if (!reason) return <InvitationForm {...props} isLive={policy?.live_enabled === true} />;
  const icon = <BotIcon size={32} strokeWidth={1.4} />;
  return <ClosedStartPage icon={icon} reason={reason} backLabel={t("back")} />;
}

function InvitationForm({ isLive, ...props }: StartFormProps & { isLive: boolean }) {
  const { newContext } = props;
  const t = useTranslations("common.meetingBot");
  const live = useTranslations("common.live");
  const minutes = useTranslations("common.sttMinutes");
  const incident = useTranslations("common.incident");
  const folders = useTranslations("common.projects");
  const locale = useLocale();

  const form = useStartForm(props, { titleMaxLength: LONGEST_TITLE });
  const { draft } = form;
  const [link, setLink] = useState("");
  const [name, setName] = useState(() => readStoredText(BOT_NAME_KEY) ?? "");
  const translationEnabled = newContext.capabilities.translation;
  const languages = useMeetingLanguages({
    initialSource: newContext.stt_language_default,
    translationEnabled,
  });
  const [isSending, setSending] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const [invitations] = useState(createInvitations);

  async function send(): Promise<string | null> {
    const client = getApiClient();
    const folder = await findFolderId(client, draft.folderId).catch((error: unknown) => ({ error }));
    if (typeof folder !== "string") return folders("createFailed", { code: apiErrorCode(folder.error) });
    const { translation = null } = translationRequestFields(
      languages.translation,
      isLive && translationEnabled,
    );
    try {
      const id = await invitations.invite(client, {
        meeting_url: link.trim(),
        bot_name: name.trim() || null,
        project_id: folder,
        title: form.title.trim(),
        context: draft.context.trim() || null,
        linked_session_id: draft.linkedId || null,
        language: isLive ? languages.sourceLanguage : null,
        translation,
      });
      storeText(BOT_NAME_KEY, name.trim() || null);
      draft.rememberFolder();
      leadOn(newMeetingPath(locale), `/${locale}/meetings/${id}/bot`);
      return null;
    } catch (error) {
      return invitationRefusal(error, { t, live, minutes, incident });
    }
  }

  async function start(): Promise<void> {
    const fault = form.findFault();
    setError(fault);
    if (fault) return;
    setSending(true);
    const refusal = await send();
    setSending(false);
    setError(refusal);
  }

  return (
    <>
      <RecordingSetupForm
        {...form.formFields}
        folderInSettings
        starting={isSending}
        error={error}
        onStart={() => void start()}
        lede={t(isLive ? "ledeLive" : "lede")}
        actionLabel={t(isSending ? "sending" : "invite")}
        fileReady={link.trim() !== ""}
        fileInput={
          <FormField label={t("link")} hint={t("linkHint")}>
            <TextInput
              type="url"
              autoComplete="off"
              value={link}
              maxLength={LONGEST_LINK}
              onChange={(event) => setLink(event.target.value)}
            />
          </FormField>
        }
        languageControl={
          isLive && (
            <LanguageTranslationPicker
              t={live}
              locale={locale}
              {...languages}
              translationPaused={
                newContext.translation_reason === "incident" ? incident("paused") : undefined
              }
            />
          )
        }
        summaryExtra={name.trim() && <p>{t.rich("botNameSummary", { name: name.trim(), strong: bold })}</p>}
        footer={
          <>
            <p className="phrase text-ink-600 text-xs leading-5">{t(isLive ? "qualityMixed" : "quality")}</p>
            <AppLink href={`/${locale}/meetings`} className="text-link">
              {t("back")}
            </AppLink>
          </>
        }
      />
      {form.isSettingsOpen && (
        <SetupSettingsDialog t={live} onClose={form.closeSettings}>
          <FolderSelect
            t={live}
            projects={draft.folders}
            projectId={draft.folderId}
            onChange={draft.chooseFolder}
          />
          <MeetingBackgroundFields {...form.backgroundFields} />
          <BotNameField name={name} onName={setName} />
        </SetupSettingsDialog>
      )}
    </>
  );
}

const bold = (chunks: ReactNode) => <b className="font-semibold text-ink-900">{chunks}</b>;

function BotNameField({ name, onName }: { name: string; onName: (name: string) => void }) {
  const t = useTranslations("common.meetingBot");
  return (
    <div className="flex flex-col items-start gap-1 *:first:w-full">
      <FormField
        label={t("botName")}
        hint={
          <span className="flex justify-between gap-3">
            <span>{t("botNameHint", { name: t("defaultName") })}</span>
            <span className="num whitespace-nowrap">
              {t("botNameCount", { count: name.length, max: LONGEST_NAME })}
            </span>
          </span>
        }
      >
        <TextInput
          value={name}
          placeholder={t("defaultName")}
          maxLength={LONGEST_NAME}
          onChange={(event) => onName(event.target.value)}
        />
      </FormField>
      {name && (
        <Button type="button" variant="ghost" className="-ml-3" onClick={() => onName("")}>
          {t("botNameReset")}
        </Button>
      )}
    </div>
  );
}
