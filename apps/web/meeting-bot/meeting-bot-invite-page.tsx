import { BOT_INVITATION_MAX_LENGTHS, type MeetingBotPolicy } from "@rurove/api-client/resources/meeting-bots";
import { type ReactNode, useEffect, useState } from "react";
import { useLocale } from "use-intl";
import { FolderSelect } from "../folder-choice/folder-select";
import { BotIcon } from "../icons";
import { translationRequestFields } from "../languages";
import { ofMember } from "../lib/of-session";
import { readChoice, storeChoice, storedText } from "../lib/stored-choice";
import { useTranslations } from "../messages";
import { QuotaNotices } from "../minutes/quota/quota-notices";
import { AppLink } from "../navigation/app-link";
import { useLeaveGuard } from "../navigation/leaving/use-leave-guard";
import { ClosedStartPage } from "../recording-parts/start-form/closed-start-page";
import { createKeptForms, type KeptForm } from "../recording-parts/start-form/kept-forms";
import { MeetingBackgroundFields } from "../recording-parts/start-form/meeting-background-fields";
import { RecordingSetupForm } from "../recording-parts/start-form/recording-setup-form";
import { SetupSettingsDialog } from "../recording-parts/start-form/setup-settings-dialog";
import { useNextForm } from "../recording-parts/start-form/use-next-form";
import { type StartFormProps, useStartForm } from "../recording-parts/start-form/use-start-form";
import { LanguageTranslationPicker } from "../recording-parts/translation/language-translation-picker";
import { useMeetingLanguages } from "../recording-parts/translation/use-meeting-languages";
import { type LoadedAnswer, useLoadedAnswer } from "../service/loaded-answer";
import { useMyQuota } from "../service/usage";
import { Button, FormField, TextInput } from "../ui";
import { directLink } from "./direct-link";
import type { EarlierInvitation } from "./earlier-invitation";
import type { InvitationRefusal } from "./invitation-refusal";
import { useInvitation } from "./use-invitation";

/** Apart for each organisation and member, like the last folder. */
export const lastBotName = storedText("dk.meetingBot.name:");

interface KeptInvitation extends KeptForm {
  link: string;
  name: string;
  language: string | null;
  refusal: InvitationRefusal | null;
}
const invitationForms = ofMember(createKeptForms<KeptInvitation>);

interface InvitationFormProps extends StartFormProps {
  /** Of a bot that was kept out: this one is for the same meeting */
  earlier: EarlierInvitation | null;
}

interface MeetingBotInvitePageProps extends InvitationFormProps {
  /** Another one each time that the page is asked for */
  visit: object;
  botPolicy: LoadedAnswer<MeetingBotPolicy | undefined>;
}

/** Sends a bot into a meeting that is held elsewhere. */
export function MeetingBotInvitePage({ visit, botPolicy, ...props }: MeetingBotInvitePageProps) {
  const t = useTranslations("common.meetingBot");
  const incident = useTranslations("common.incident");
  const { data: policy, isError, refetch } = useLoadedAnswer(botPolicy);
  const { meeting_bot_reason } = props.newContext;
  const { number, onDone } = useNextForm(visit);
  const closed = () => {
    if (meeting_bot_reason === "audience") return t("notAvailable");
    if (meeting_bot_reason === "incident") return incident("paused");
    if (!policy) return t(isError ? "error" : "loading");
    if (!policy.enabled) return t("disabled");
    return policy.runtime_available ? null : t("unavailable");
  };
  const reason = closed();
  if (!reason)
    return <InvitationForm key={number} {...props} isLive={policy?.live_enabled === true} onDone={onDone} />;
  const icon = <BotIcon size={32} strokeWidth={1.4} />;
  const retry = isError && !meeting_bot_reason && (
    <Button type="button" variant="primary" onClick={() => void refetch()}>
      {t("retry")}
    </Button>
  );
  return <ClosedStartPage icon={icon} reason={reason} backLabel={t("back")} retry={retry} />;
}

function InvitationForm({
  isLive,
  onDone,
  ...props
}: InvitationFormProps & { isLive: boolean; onDone: () => void }) {
  const { newContext, earlier } = props;
  const t = useTranslations("common.meetingBot");
  const live = useTranslations("common.live");
  const incident = useTranslations("common.incident");
  const locale = useLocale();
  const quota = useMyQuota();

  const [keptInvitations] = useState(invitationForms);
  const [kept] = useState(
    () =>
      // The service tells nobody where a meeting is held.
      keptInvitations.recall() ??
      (earlier && (keptInvitations.recallLost(earlier.sessionId) ?? formOf(earlier))),
  );
  const form = useStartForm(props, { titleMaxLength: BOT_INVITATION_MAX_LENGTHS.title, kept });
  const { draft } = form;
  const [link, setLink] = useState(kept?.link ?? "");
  const [name, setName] = useState(() => kept?.name ?? readChoice(lastBotName, props.preferenceScope) ?? "");
  const translationEnabled = newContext.capabilities.translation;
  const languages = useMeetingLanguages({
    initialSource: kept ? kept.language : newContext.stt_language_default,
    translationEnabled,
  });
  const written = {
    title: form.ownTitle,
    choices: draft.choices,
    link,
    name,
    language: languages.sourceLanguage,
  };
  const invitation = useInvitation({
    keptRefusal: kept?.refusal ?? null,
    onDone,
    onInvited(sessionId, visit) {
      storeChoice(lastBotName, name.trim() || null, props.preferenceScope);
      draft.settle();
      keptInvitations.forget(link.trim(), visit);
      // Should nobody let the bot in, everything is there for another try.
      keptInvitations.keepLost({ ...written, refusal: null }, sessionId);
    },
    onLost(refusal, visit) {
      keptInvitations.keep({ ...written, refusal }, visit);
      keptInvitations.keepLost({ ...written, refusal }, link.trim());
    },
  });
  const { isSending, refusal } = invitation;
  const isLost = refusal?.mayHaveArrived === true;
  useEffect(() => {
    if (isSending) return;
    keptInvitations.keep({ ...written, refusal });
    // What is changed after the loss counts as well.
    if (isLost) keptInvitations.keepLost({ ...written, refusal }, link.trim());
  });
  const hasOwnWords = form.hasOwnWords || link.trim() !== "";
  // What was lost is there again with its link.
  useLeaveGuard(hasOwnWords && !isSending && !isLost ? "unsaved" : null);

  const changeLink = (next: string) => {
    setLink(next);
    if (next.trim() === link.trim()) return;
    const lost = keptInvitations.recallLost(next.trim());
    if (lost && (isLost || !form.hasOwnWords)) {
      form.take(lost);
      setName(lost.name);
      if (lost.language !== languages.sourceLanguage) languages.onLanguage(lost.language);
      invitation.refuse(lost.refusal);
    } else if (isLost) {
      form.take(null);
      invitation.refuse(null);
    }
  };

  function start(): void {
    const fault = form.findFault();
    if (fault) {
      invitation.refuse({ text: fault });
      return;
    }
    const { translation = null } = translationRequestFields(
      languages.translation,
      isLive && translationEnabled,
    );
    void invitation.start(draft.folderId, {
      meeting_url: directLink(link),
      bot_name: name.trim() || null,
      title: form.title.trim(),
      context: draft.context.trim() || null,
      linked_session_id: draft.linkedId || null,
      language: isLive ? languages.sourceLanguage : null,
      translation,
    });
  }

  return (
    <>
      <RecordingSetupForm
        {...form.formFields}
        folderInSettings
        starting={isSending}
        error={refusal?.text ?? null}
        onStart={start}
        quotaNudge={<QuotaNotices quota={quota} stacked />}
        lede={t(isLive ? "ledeLive" : "lede")}
        actionLabel={t(isSending ? "sending" : "invite")}
        fileReady={link.trim() !== ""}
        fileInput={
          <FormField label={t("link")} hint={t("linkHint")}>
            <TextInput
              type="url"
              autoComplete="off"
              value={link}
              maxLength={BOT_INVITATION_MAX_LENGTHS.meeting_url}
              onChange={(event) => changeLink(event.target.value)}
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

const formOf = (earlier: EarlierInvitation): KeptInvitation => ({
  title: earlier.title,
  choices: {
    folderId: earlier.folderId,
    linkedId: "",
    background: { own: earlier.context ?? "", isCovered: false },
  },
  link: "",
  name: earlier.botName ?? "",
  language: earlier.language,
  refusal: null,
});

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
              {t("botNameCount", { count: name.length, max: BOT_INVITATION_MAX_LENGTHS.bot_name })}
            </span>
          </span>
        }
      >
        <TextInput
          value={name}
          placeholder={t("defaultName")}
          maxLength={BOT_INVITATION_MAX_LENGTHS.bot_name}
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
