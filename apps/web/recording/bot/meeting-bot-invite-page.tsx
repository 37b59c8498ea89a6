import { getBotPolicy } from "@rurove/api-client/resources/meeting-bots";
import type { NewSessionContext } from "@rurove/api-client/resources/sessions";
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
import { Button, buttonLook, EmptyState, FormField, TextInput } from "../../ui";
import { findFolderId } from "../start-form/find-folder-id";
import type { FolderOption } from "../start-form/folder-choice";
import { FolderSelect } from "../start-form/folder-select";
import { MeetingBackgroundFields } from "../start-form/meeting-background-fields";
import { CONTEXT_MAX_CHARS, isContextTooLong } from "../start-form/meeting-context";
import { RecordingSetupForm } from "../start-form/recording-setup-form";
import { SetupSettingsDialog } from "../start-form/setup-settings-dialog";
import { useMeetingDraft } from "../start-form/use-meeting-draft";
import { LanguageTranslationPicker } from "../translation/language-translation-picker";
import { useMeetingLanguages } from "../translation/use-meeting-languages";
import { createInvitations } from "./create-invitations";
import { invitationRefusal } from "./invitation-refusal";

const BOT_NAME_KEY = "dk.meetingBot.name";
/** What the service takes */
const LONGEST_TITLE = 200;
const LONGEST_LINK = 4096;
const LONGEST_NAME = 100;

interface MeetingBotInvitePageProps {
  projects: readonly FolderOption[];
  /** Names the member's place, for what this computer remembers */
  preferenceScope: string;
  newContext: NewSessionContext;
  initialProjectId?: string;
}

/** Sends a bot into a meeting that is held elsewhere. */
export function MeetingBotInvitePage(props: MeetingBotInvitePageProps) {
  const t = useTranslations("common.meetingBot");
  const incident = useTranslations("common.incident");
  const locale = useLocale();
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
  return (
    <EmptyState
      icon={<BotIcon size={32} strokeWidth={1.4} />}
      line={reason}
      action={
        <AppLink href={`/${locale}/meetings`} {...buttonLook({})}>
          {t("back")}
        </AppLink>
      }
    />
  );
}

function InvitationForm({
  projects,
  preferenceScope,
  newContext,
  initialProjectId,
  isLive,
}: MeetingBotInvitePageProps & { isLive: boolean }) {
  const t = useTranslations("common.meetingBot");
  const live = useTranslations("common.live");
  const background = useTranslations("common.meetingBackground");
  const minutes = useTranslations("common.sttMinutes");
  const incident = useTranslations("common.incident");
  const folders = useTranslations("common.projects");
  const locale = useLocale();

  const draft = useMeetingDraft({
    projects,
    newContext,
    preferenceScope,
    wantedFolderId: initialProjectId ?? null,
    resumed: null,
  });
  // Until the member writes one, the title follows the folder.
  const [ownTitle, setOwnTitle] = useState<string | null>(null);
  const title = ownTitle ?? draft.provisionalTitle.slice(0, LONGEST_TITLE);
  const [link, setLink] = useState("");
  const [name, setName] = useState(() => readStoredText(BOT_NAME_KEY) ?? "");
  const translationEnabled = newContext.capabilities.translation;
  const languages = useMeetingLanguages({
    initialSource: newContext.stt_language_default,
    translationEnabled,
  });
  const [isSettingsOpen, setSettingsOpen] = useState(false);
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
        title: title.trim(),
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
    if (isContextTooLong(draft.context)) {
      setError(background("tooLongStart", { max: CONTEXT_MAX_CHARS }));
      setSettingsOpen(true);
      return;
    }
    setError(null);
    setSending(true);
    const refusal = await send();
    setSending(false);
    setError(refusal);
  }

  return (
    <>
      <RecordingSetupForm
        t={live}
        title={title}
        setTitle={setOwnTitle}
        titleMaxLength={LONGEST_TITLE}
        projects={draft.folders}
        projectId={draft.folderId}
        setProjectId={draft.chooseFolder}
        folderInSettings
        starting={isSending}
        error={error}
        onStart={() => void start()}
        onOpenSettings={() => setSettingsOpen(true)}
        seatMissing={!newContext.has_seat}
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
      {isSettingsOpen && (
        <SetupSettingsDialog t={live} onClose={() => setSettingsOpen(false)}>
          <FolderSelect
            t={live}
            projects={draft.folders}
            projectId={draft.folderId}
            onChange={draft.chooseFolder}
          />
          <MeetingBackgroundFields
            t={live}
            linkable={newContext.linkable.filter(({ project_id }) => project_id === draft.folderId)}
            linkedId={draft.linkedId}
            chooseLinked={draft.chooseLinked}
            context={draft.context}
            setContext={draft.setContext}
            folderBackground={draft.folderBackground}
          />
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
