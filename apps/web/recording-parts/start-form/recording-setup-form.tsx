import { type ReactNode, useEffect, useRef } from "react";
import { audienceKeyOf, type FolderOption } from "../../folder-choice/folder-choice";
import { FolderSelect } from "../../folder-choice/folder-select";
import { SettingsIcon } from "../../icons";
import { useIsPhone } from "../../lib/viewport";
import type { Translator } from "../../messages";
import { Button, FormField, Notice, Panel, PhoneActionBar, TextInput } from "../../ui";

interface RecordingSetupFormProps {
  t: Translator<"common.live">;
  title: string;
  setTitle: (text: string) => void;
  titleMaxLength?: number;
  projects: readonly FolderOption[];
  projectId: string;
  setProjectId: (id: string) => void;
  /** The folder is chosen in the advanced settings; here its name is enough */
  folderInSettings?: boolean;
  starting: boolean;
  error: string | null;
  errorActions?: ReactNode;
  onStart: () => void;
  onOpenSettings: () => void;
  seatMissing: boolean;
  seatMessage?: string;
  /** Notices about what is left of the month's minutes */
  quotaNudge?: ReactNode;
  lede?: string;
  actionLabel?: string;
  /** Whether the field below has what it needs */
  fileReady?: boolean;
  /** The file chooser, or the field for the meeting's link */
  fileInput: ReactNode;
  languageControl?: ReactNode;
  summaryExtra?: ReactNode;
  /** Stands below the card */
  footer?: ReactNode;
}

/** One page for every meeting that isn't recorded live: from a file, a transcript or a bot. */
export function RecordingSetupForm({
  t,
  title,
  setTitle,
  titleMaxLength,
  projects,
  projectId,
  setProjectId,
  folderInSettings = false,
  starting,
  error,
  errorActions,
  onStart,
  onOpenSettings,
  seatMissing,
  seatMessage = t("seatRequired"),
  quotaNudge,
  lede = t("setupLede"),
  actionLabel = t(starting ? "starting" : "startRecording"),
  fileReady = true,
  fileInput,
  languageControl,
  summaryExtra,
  footer,
}: RecordingSetupFormProps) {
  const isPhone = useIsPhone();
  const folder = projects.find(({ id }) => id === projectId);
  const audience = audienceKeyOf(folder);
  const startButtonRef = useRef<HTMLButtonElement>(null);
  useEffect(() => {
    // While it was tried the button was disabled or gone, and the focus with it.
    if (error && document.activeElement === document.body) startButtonRef.current?.focus();
  }, [error]);

  const canStart = !seatMissing && !starting && fileReady && title.trim() !== "" && projectId !== "";
  const inputField = (
    // A link is pasted and sent off with Enter.
    <form
      noValidate
      className="contents"
      onSubmit={(event) => {
        event.preventDefault();
        if (canStart) onStart();
      }}
    >
      {fileInput}
    </form>
  );
  const seatNotice = seatMissing ? <Notice tone="warn">{seatMessage}</Notice> : quotaNudge;
  const errorNotice = error && (
    <Notice
      tone="danger"
      announce="alert"
      layout={errorActions ? "row" : undefined}
      actions={errorActions || undefined}
    >
      {error}
    </Notice>
  );
  const startButton = (
    <Button
      ref={startButtonRef}
      type="button"
      variant="primary"
      size="lg"
      data-help-anchor="import-audio/upload:2"
      disabled={!canStart}
      onClick={onStart}
      className="min-h-row w-full font-semibold text-md"
    >
      {actionLabel}
    </Button>
  );

  return (
    <div
      data-full-bleed={isPhone ? "" : undefined}
      className="mx-auto w-full max-w-[35rem] max-sm:flex max-sm:h-full max-sm:flex-col"
    >
      <div className="max-sm:scroller-4 pt-4 pb-6 max-sm:min-h-0 max-sm:flex-1 max-sm:pt-0 max-sm:pb-4">
        <header>
          <h1 className="font-semibold text-lg">{t("setupTitle")}</h1>
          <p className="phrase mt-0.5 text-ink-600">{lede}</p>
        </header>
        <Panel className="mt-4 flex flex-col gap-4 p-6 max-sm:p-4">
          {isPhone && (
            <>
              {seatNotice}
              {inputField}
            </>
          )}
          <FormField label={t("fieldTitle")}>
            <TextInput
              value={title}
              placeholder={t("fieldTitlePlaceholder")}
              maxLength={titleMaxLength}
              onChange={(event) => setTitle(event.target.value)}
            />
          </FormField>
          {!folderInSettings && (
            <FolderSelect t={t} projects={projects} projectId={projectId} onChange={setProjectId} />
          )}
          {!isPhone && inputField}
          {languageControl}
          <div className="-my-1 flex items-center justify-between gap-x-4 gap-y-1">
            <div aria-live="polite" className="min-w-0 text-ink-600 text-xs leading-5">
              {folderInSettings && folder && (
                <p>
                  {t("fieldProject")}: {folder.name}
                </p>
              )}
              {audience && <p className="phrase">{t(audience)}</p>}
              {summaryExtra}
            </div>
            <Button type="button" variant="ghost" className="-mr-3" onClick={onOpenSettings}>
              <SettingsIcon />
              {t("advancedSettings")}
            </Button>
          </div>
          {!isPhone && (
            <>
              {errorNotice}
              {seatNotice}
              {startButton}
            </>
          )}
        </Panel>
        {footer && <div className="flex flex-col items-start gap-2 px-6 pt-3.5 max-sm:px-0">{footer}</div>}
      </div>
      {isPhone && (
        // The record button rises out of the navigation below.
        <PhoneActionBar label={actionLabel} className="flex-col pb-7 *:w-full">
          {errorNotice}
          {startButton}
        </PhoneActionBar>
      )}
    </div>
  );
}
