import { useState } from "react";
import { CloseIcon, DocumentIcon, SpinnerIcon } from "../../icons";
import { type EditorListeners, useTelling } from "../../lib/use-telling";
import { useTranslations } from "../../messages";
import { Button, ChooseFile, DropArea, IconButton, Modal, Notice, useDiscardGuard } from "../../ui";
import { CreationSteps } from "./creation-steps";
import { NOTES_FILES, notesFileProblem } from "./notes-file";
import { useNotesAnalysis } from "./use-notes-analysis";

interface NotesDialogProps extends EditorListeners {
  /** Takes the template that the AI has made of the file. */
  onRead: (content: string, file: File) => void;
  onBack?: () => void;
  onClose: () => void;
  returnFocus: HTMLElement | null;
}

const EXPLAINED = ["keep", "privacy", "credit"] as const;
const ANALYZING = ["create.analyzing0", "create.analyzing1", "create.analyzing2"] as const;

/** Takes minutes that a member has written before, so that later ones look the same. */
export function NotesDialog({ onRead, onBack, onClose, returnFocus, ...stake }: NotesDialogProps) {
  const t = useTranslations("settings.templateScreens");
  const seat = useTranslations("orgAdmin.memberSeat.missing");
  const incident = useTranslations("common.incident");
  const [file, setFile] = useState<File | null>(null);
  const { step, isReading, problem, setProblem, read } = useNotesAnalysis(onRead);
  const { requestClose, discardDialog } = useDiscardGuard({ dirty: file !== null, onDiscard: onClose });
  useTelling(stake.onDirtyChange, file !== null);

  const choose = (chosen: File | null) => {
    const refused = chosen && notesFileProblem(chosen);
    setProblem(refused ? `create.${refused}` : null);
    setFile(refused ? null : chosen);
  };
  const describe = () => {
    if (problem === "seat") return seat("fromNotes");
    return problem === "incident" ? incident("blocked") : problem && t(problem);
  };
  return (
    <Modal
      size="wide"
      centered
      title={t("me.create")}
      closeLabel={t("close")}
      returnFocus={returnFocus}
      onClose={requestClose}
      footer={
        <div className="flex flex-wrap items-center justify-end gap-2">
          {onBack && (
            <Button type="button" size="lg" className="mr-auto" disabled={isReading} onClick={onBack}>
              {t("back")}
            </Button>
          )}
          {!file && <span className="phrase text-ink-600 text-xs">{t("create.needFile")}</span>}
          <Button type="button" size="lg" onClick={requestClose}>
            {t("cancel")}
          </Button>
          <Button
            type="button"
            variant="primary"
            size="lg"
            disabled={!file || isReading}
            onClick={() => file && void read(file)}
          >
            {t("create.analyze")}
          </Button>
        </div>
      }
    >
      <CreationSteps current={1} className="-mt-5 -mr-4 -ml-6" />
      <div className="flex flex-col gap-4 pt-4">
        {problem && (
          <Notice tone="danger" announce="alert">
            {describe()}
          </Notice>
        )}
        <div className="grid gap-8 md:grid-cols-[3fr_2fr]">
          <DropArea
            disabled={isReading}
            onDrop={([dropped]) => choose(dropped ?? null)}
            className="min-h-[310px] max-sm:min-h-56"
          >
            <DocumentIcon size={28} className="text-ink-500" />
            <div aria-live="polite" className="flex max-w-full items-center gap-1 font-medium text-md">
              <span className="phrase wrap-anywhere">{file ? file.name : t("create.dropTitle")}</span>
              {file && !isReading && (
                <IconButton size="sm" label={t("create.removeFile")} onClick={() => choose(null)}>
                  <CloseIcon />
                </IconButton>
              )}
            </div>
            <ChooseFile
              label={t("create.fileLabel")}
              accept={NOTES_FILES}
              size="lg"
              disabled={isReading}
              onChoose={([chosen]) => chosen && choose(chosen)}
            >
              {t("create.choose")}
            </ChooseFile>
            {step === null ? (
              <p className="phrase max-w-sm text-ink-600 text-xs">{t("create.formats")}</p>
            ) : (
              <div
                role="status"
                className="flex max-w-[480px] gap-3 rounded-control bg-brand-soft px-4 py-3 text-left"
              >
                <SpinnerIcon size={18} className="mt-0.5 flex-none animate-spin text-brand-600" />
                <div>
                  <p className="font-semibold text-brand-700">{t(ANALYZING[step] ?? ANALYZING[0])}</p>
                  <p className="phrase text-ink-700 text-xs">{t("create.analyzingHelp")}</p>
                </div>
              </div>
            )}
          </DropArea>
          <div className="flex flex-col gap-4">
            {EXPLAINED.map((subject) => (
              <section key={subject}>
                <h3 className="font-semibold">{t(`create.${subject}Title`)}</h3>
                <p className="phrase text-ink-600">
                  {t(subject === "credit" ? "create.creditBodyMe" : `create.${subject}Body`)}
                </p>
              </section>
            ))}
          </div>
        </div>
      </div>
      {discardDialog}
    </Modal>
  );
}
