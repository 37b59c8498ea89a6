import { FOLDER_CONTEXT_MAX_LENGTH } from "@rurove/api-client/resources/projects";
import { type FormEvent, useId } from "react";
import { useTranslations } from "../../messages";
import { Button, isEscape, Notice, NoticeAction, TextArea, useDiscardGuard } from "../../ui";
import type { FolderBackground } from "./use-folder-background";

const HINTS = [
  ["helps", ["helps1", "helps2", "helps3"]],
  ["skip", ["skip1", "skip2", "skip3"]],
] as const;

/** The field takes keys at any time, also while it is being saved. */
export function BackgroundForm({ background }: { background: FolderBackground }) {
  const t = useTranslations("common.projects.background");
  const { text, hasChanges, isSaving, errorCode, theirs } = background;
  const hintId = useId();
  const { requestClose, discardDialog } = useDiscardGuard({
    dirty: hasChanges,
    busy: isSaving,
    onDiscard: background.discard,
  });
  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (hasChanges && !isSaving) void background.save();
  };
  const form = (
    <form onSubmit={submit} className="flex flex-col gap-2">
      <TextArea
        // The form opens because somebody wants to type here.
        autoFocus
        rows={4}
        aria-label={t("title")}
        aria-describedby={hintId}
        maxLength={FOLDER_CONTEXT_MAX_LENGTH}
        placeholder={t("placeholder")}
        value={text}
        onChange={(event) => background.type(event.target.value)}
        onKeyDown={(event) => {
          if (!isEscape(event.nativeEvent)) return;
          event.stopPropagation();
          requestClose();
        }}
      />
      <div className="flex justify-between gap-3 text-ink-600 text-xs">
        <p id={hintId} className="phrase">
          {t("editHint")}
        </p>
        <span className="num whitespace-nowrap">
          {t("count", { count: text.length, max: FOLDER_CONTEXT_MAX_LENGTH })}
        </span>
      </div>
      <div className="flex flex-col gap-2 rounded-control bg-ink-50 px-3.5 py-2.5 text-ink-600 text-xs">
        {HINTS.map(([title, lines]) => (
          <div key={title}>
            <p className="font-semibold text-ink-900">{t(title)}</p>
            <ul>
              {lines.map((line) => (
                <li key={line} className="phrase pl-3 -indent-3 before:content-['・']">
                  {t(line)}
                </li>
              ))}
            </ul>
          </div>
        ))}
      </div>
      {errorCode && (
        <Notice tone="danger" announce="alert">
          {t("saveFailed", { code: errorCode })}
        </Notice>
      )}
      <div className="flex gap-2">
        <Button
          variant="primary"
          size="lg"
          className="max-sm:min-h-touch"
          busy={isSaving}
          disabled={!hasChanges && !isSaving}
        >
          {t("save")}
        </Button>
        <Button
          type="button"
          size="lg"
          className="max-sm:min-h-touch"
          disabled={isSaving}
          onClick={requestClose}
        >
          {t("cancel")}
        </Button>
      </div>
    </form>
  );
  return (
    <div className="mt-2 flex flex-col gap-2">
      {theirs !== null && (
        <Notice
          tone="warn"
          announce="alert"
          actions={
            <>
              <NoticeAction onClick={() => void background.takeOwn()}>{t("conflict.mine")}</NoticeAction>
              <NoticeAction onClick={background.discard}>{t("conflict.theirs")}</NoticeAction>
            </>
          }
        >
          <p>{t("conflict.title")}</p>
          <p dir="auto" className="wrap-anywhere mt-1 whitespace-pre-line text-ink-900">
            {theirs || t("conflict.cleared")}
          </p>
        </Notice>
      )}
      {form}
      {discardDialog}
    </div>
  );
}
