import type { ReactNode } from "react";
import { UnreadWords } from "../../kept-here/unread-words";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { Button, Notice } from "../../ui";
import { useEditor } from "./create-editor";
import { type EditorState, isSaving } from "./editor-state";
import { keptCorrections } from "./kept-corrections";

interface EditorLeadProps {
  /** There are minutes already, to be made anew. */
  regenerate: boolean;
}

/** What can be done here */
export function EditorLead({ regenerate }: EditorLeadProps) {
  const t = useTranslations("common.transcriptEdit");
  const isPhone = useIsPhone();
  const hasNaming = useEditor().naming !== null;
  const lead = regenerate ? "leadRegenerate" : "lead";
  const named = isPhone ? (`speakers.phone.${lead}` as const) : (`speakers.${lead}` as const);
  const plain = isPhone ? (`phone.${lead}` as const) : lead;
  return <p className="phrase text-ink-600 text-xs">{t(hasNaming ? named : plain)}</p>;
}

interface EditorHeadProps {
  titleId: string;
  state: EditorState;
  /** Stands below the title */
  lead: ReactNode;
  onClose: () => void;
}

export function EditorHead({ titleId, state, lead, onClose }: EditorHeadProps) {
  const t = useTranslations("common.transcriptEdit");
  const review = useTranslations("common.review");
  const isPhone = useIsPhone();
  return (
    <div className="flex flex-none items-start gap-6 px-6 pt-3.5 pb-3 max-sm:items-center max-sm:px-4 max-sm:pt-1 max-sm:pb-1">
      <div className="min-w-0 flex-1">
        <h2 id={titleId} className="font-semibold text-md">
          {t("title")}
          {isSaving(state) && (
            // Most changes are saved before anybody could read it.
            <span className="ml-2.5 font-normal text-ink-600 text-xs transition-opacity delay-300 duration-0 starting:opacity-0">
              {review("saving")}
            </span>
          )}
        </h2>
        {lead}
      </div>
      <div aria-live="polite" className="sr-only">
        {state.saves > 0 && <span key={state.saves}>{t("edit.saved")}</span>}
      </div>
      <Button
        type="button"
        variant={isPhone ? "ghost" : "default"}
        size="lg"
        data-autofocus=""
        data-focus="close"
        onClick={onClose}
      >
        {t("close")}
      </Button>
    </div>
  );
}

/** Why something wasn't saved, or why nothing can be changed; and the words that this would have cost. */
export function EditorNotice({ state, sessionId }: { state: EditorState; sessionId: string }) {
  const { lock, unsaved } = state;
  const t = useTranslations("common.transcriptEdit");
  const incident = useTranslations("common.incident");
  const { editing } = useEditor();
  const hasFailed = state.corrections.some((correction) => correction.hasFailed);
  const notice = state.notice ?? (hasFailed ? "failed" : null);
  const text = () => {
    if (lock) return t(`locked.${lock}`);
    if (notice === "incident") return incident("blocked");
    return notice && t(notice === "changed" ? "errors.changed" : "errors.failed");
  };
  return (
    <div className="not-empty:pt-3 flex flex-none flex-col gap-2 px-6 max-sm:px-4">
      {(lock || notice) && (
        <Notice
          tone={lock || notice === "changed" ? "warn" : "danger"}
          announce="alert"
          layout="row"
          actions={
            hasFailed && (
              <Button type="button" className="max-sm:min-h-touch" onClick={editing.saveAgain}>
                {t("errors.saveAgain")}
              </Button>
            )
          }
        >
          {text()}
        </Notice>
      )}
      {unsaved.map((correction) => (
        <UnsavedCorrection key={correction.id} {...correction} locked={lock !== null} />
      ))}
      <UnreadWords place={keptCorrections(sessionId)} />
    </div>
  );
}

interface UnsavedCorrectionProps {
  id: string;
  text: string;
  locked: boolean;
}

/** It can be selected and copied, and taken again where the sentence can still be corrected. */
function UnsavedCorrection({ id, text, locked }: UnsavedCorrectionProps) {
  const t = useTranslations("common.transcriptEdit");
  const review = useTranslations("common.review");
  const { editing } = useEditor();
  return (
    <Notice
      layout="row"
      actions={
        <>
          {!locked && (
            <Button type="button" className="max-sm:min-h-touch" onClick={() => editing.takeAgain(id)}>
              {t("errors.takeAgain")}
            </Button>
          )}
          <Button type="button" className="max-sm:min-h-touch" onClick={() => editing.dropUnsaved(id)}>
            {review("editBar.discard")}
          </Button>
        </>
      }
    >
      <small className="block text-xs">{t("errors.unsaved")}</small>
      <span className="select-text text-ink-900">{text}</span>
    </Notice>
  );
}
