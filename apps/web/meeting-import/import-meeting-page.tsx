import { IMPORTED_FILE_MAX_BYTES, MEETING_TITLE_MAX_LENGTH } from "@rurove/api-client/resources/sessions";
import { useEffect, useState } from "react";
import { useLocale } from "use-intl";
import { DocumentIcon, WaveformIcon } from "../icons";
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
import { useMyQuota } from "../service/usage";
import { TranscriptionSteps } from "../transcribing/transcription-steps";
import { Button, FileField, FileName, Notice, noticeActionLook } from "../ui";
import type { ImportRefusal } from "./import-refusal";
import { MeetingLanguageSelect } from "./meeting-language-select";
import { type ImportSource, useImport } from "./use-import";
import { useSilentNetwork } from "./use-silent-network";

/** What the two kinds of files have of their own. */
const KINDS = {
  "upload-audio": {
    accept: ".aac,.aiff,.amr,.asf,.flac,.mp3,.ogg,.wav,.webm,.m4a,.mp4",
    icon: <WaveformIcon />,
    label: "audioFile",
    hint: "audioHint",
    lede: "audioLede",
    progress: "audioUploading",
  },
  "import-transcript": {
    accept: ".vtt,.srt,.txt,.docx,.md,.markdown",
    icon: <DocumentIcon />,
    label: "transcriptFile",
    hint: "transcriptHint",
    lede: "transcriptLede",
    progress: "transcriptProgress",
  },
} as const;
/** Those that files have been tried with; anything else is recognised by the service. */
const FILE_LANGUAGES = ["ja", "en"];
/** Holds an empty text for "recognised by the service". */
export const lastFileLanguage = storedText("dk.fileImport.language");

interface KeptImport extends KeptForm {
  file: File | null;
  language: string | null;
  refusal: ImportRefusal | null;
}
const importForms = ofMember(createKeptForms<KeptImport>);
const nameOf = ({ name, size, lastModified }: File): string => `${name} ${size} ${lastModified}`;

interface ImportFormProps extends StartFormProps {
  source: ImportSource;
}

interface ImportMeetingPageProps extends ImportFormProps {
  /** Another one each time that the page is asked for */
  visit: object;
}

/** A meeting from a recording or a transcript that somebody already has. */
export function ImportMeetingPage({ visit, ...props }: ImportMeetingPageProps) {
  const t = useTranslations("common.fileImport");
  const incident = useTranslations("common.incident");
  const { import_audio, import_audio_reason, capabilities } = props.newContext;
  const { number, onDone } = useNextForm(visit);
  const closed = () => {
    if (props.source === "import-transcript")
      return capabilities.import_transcript ? null : t("transcriptOff");
    if (import_audio_reason === "incident") return incident("paused");
    return import_audio ? null : t("audioOff");
  };
  const reason = closed();
  if (!reason) return <ImportForm key={number} {...props} onArrived={onDone} />;
  return <ClosedStartPage reason={reason} backLabel={t("back")} />;
}

function ImportForm({ source, onArrived, ...props }: ImportFormProps & { onArrived: () => void }) {
  const { newContext } = props;
  const t = useTranslations("common.fileImport");
  const live = useTranslations("common.live");
  const seat = useTranslations("orgAdmin.memberSeat");
  const locale = useLocale();
  const quota = useMyQuota();
  const kind = KINDS[source];
  const isAudio = source === "upload-audio";

  const [keptImports] = useState(importForms);
  const [kept] = useState(keptImports.recall);
  const form = useStartForm(props, { titleMaxLength: MEETING_TITLE_MAX_LENGTH, kept });
  const { draft } = form;
  const [chosenFile, setFile] = useState(kept?.file ?? null);
  const [language, setLanguage] = useState(() => {
    if (kept) return kept.language;
    const usual = readChoice(lastFileLanguage) ?? newContext.stt_language_default;
    return usual && FILE_LANGUAGES.includes(usual) ? usual : null;
  });
  const chooseLanguage = (code: string | null) => {
    setLanguage(code);
    storeChoice(lastFileLanguage, code ?? "");
  };
  const written = {
    file: chosenFile,
    title: form.ownTitle,
    language,
    choices: draft.choices,
  };
  const keepLost = (lost: KeptImport) => lost.file && keptImports.keepLost(lost, nameOf(lost.file));
  const upload = useImport(source, {
    keptRefusal: kept?.refusal ?? null,
    onArrived(file) {
      keptImports.forget(nameOf(file));
      draft.settle();
      onArrived();
    },
    onLost(refusal) {
      keptImports.keep({ ...written, refusal });
      if (refusal.mayHaveArrived) keepLost({ ...written, refusal });
    },
  });
  const { isSending, refusal } = upload;
  const isSilent = useSilentNetwork(isSending);
  const isLost = refusal?.mayHaveArrived === true;
  useEffect(() => {
    if (isSending) return;
    keptImports.keep({ ...written, refusal });
    // What is changed after the loss counts as well.
    if (isLost) keepLost({ ...written, refusal });
  });
  // What was lost is there again with its file.
  useLeaveGuard(form.hasOwnWords && !isSending && !isLost ? "unsaved" : null);
  const file = refusal?.isOutdated ? null : chosenFile;

  const choose = (next: File) => {
    const isAnother = !chosenFile || nameOf(next) !== nameOf(chosenFile);
    const lost = isAnother ? keptImports.recallLost(nameOf(next)) : null;
    setFile(next);
    upload.check(next);
    if (lost && (isLost || !form.hasOwnWords)) {
      form.take(lost);
      setLanguage(lost.language);
      upload.refuse(lost.refusal);
    } else if (isAnother && isLost) form.take(null);
  };

  if (isSending) {
    return (
      <TranscriptionSteps
        title={t("processingTitle")}
        lede={t(kind.progress)}
        steps={[
          { title: t(kind.label), detail: file && <FileName name={file.name} />, state: "running" },
          { title: live("transcriptTitle"), state: "waiting" },
        ]}
      >
        <Notice tone={isSilent ? "warn" : "info"} announce="status">
          {t(isSilent ? "uploadSilent" : "uploadKeepOpen")}
        </Notice>
      </TranscriptionSteps>
    );
  }

  const start = () => {
    if (!file) return;
    const fault = form.findFault();
    if (fault) {
      upload.refuse({ text: fault });
      return;
    }
    const { folderId, linkedId } = draft;
    const context = draft.context.trim();
    void upload.start({
      file,
      folderId,
      title: form.title.trim(),
      context,
      linkedId,
      language: isAudio ? language : null,
    });
  };
  return (
    <>
      <RecordingSetupForm
        {...form.formFields}
        starting={false}
        error={refusal?.text ?? null}
        errorActions={
          refusal?.mayHaveArrived && (
            <AppLink href={`/${locale}/meetings`} {...noticeActionLook}>
              {t("back")}
            </AppLink>
          )
        }
        onStart={start}
        seatMessage={seat("missing.import")}
        quotaNudge={<QuotaNotices quota={quota} stt={isAudio} stacked />}
        lede={t(kind.lede)}
        actionLabel={t("create")}
        fileReady={file !== null}
        fileInput={
          <FileField
            label={t(kind.label)}
            chooseLabel={t("chooseFile")}
            emptyText={t("noFile")}
            file={file}
            icon={kind.icon}
            accept={kind.accept}
            hint={t("hintWithSize", { hint: t(kind.hint), max: IMPORTED_FILE_MAX_BYTES / 2 ** 20 })}
            onChoose={(chosen) => chosen && choose(chosen)}
          />
        }
      />
      {form.isSettingsOpen && (
        <SetupSettingsDialog
          t={live}
          onClose={form.closeSettings}
          footer={
            <div className="flex justify-end">
              <Button type="button" size="lg" variant="primary" onClick={form.closeSettings}>
                {t("done")}
              </Button>
            </div>
          }
        >
          <MeetingBackgroundFields
            {...form.backgroundFields}
            contextHint={t("contextHint")}
            languageControl={
              isAudio && <MeetingLanguageSelect t={live} value={language} onChange={chooseLanguage} />
            }
          />
        </SetupSettingsDialog>
      )}
    </>
  );
}
