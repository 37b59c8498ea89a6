import type { ReactNode } from "react";
import { SettingsIcon } from "../../icons";
import { useIsPhone } from "../../lib/viewport";
import type { Translator } from "../../messages";
import { Button, FormField, Notice, Panel, PhoneActionBar, TextInput } from "../../ui";
import { audienceKeyOf, type FolderOption } from "./folder-choice";
import { FolderSelect } from "./folder-select";

interface RecordingSetupFormProps {
  t: Translator<"common.live">;
  title: string;
  setTitle: (text: string) => void;
  projects: readonly FolderOption[];
  projectId: string;
  setProjectId: (id: string) => void;
  /** The folder is chosen in the advanced settings; here its name is enough */
  folderInSettings?: boolean;
  starting: boolean;
  error: string | null;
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
}

/** One page for every meeting that isn't recorded live: from a file, a transcript or a bot. */
export function RecordingSetupForm({
  t,
  title,
  setTitle,
  projects,
  projectId,
  setProjectId,
  folderInSettings = false,
  starting,
  error,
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
}: RecordingSetupFormProps) {
  const isPhone = useIsPhone();
  const folder = projects.find(({ id }) => id === projectId);
  const audience = audienceKeyOf(folder);

  const seatNotice = seatMissing ? <Notice tone="warn">{seatMessage}</Notice> : quotaNudge;
  const errorNotice = error && (
    <Notice tone="danger" announce="alert">
      {error}
    </Notice>
  );
  const startButton = (
    <Button
      type="button"
      variant="primary"
      size="lg"
      data-help-anchor="import-audio/upload:2"
      disabled={seatMissing || starting || !fileReady || title.trim() === "" || projectId === ""}
      onClick={onStart}
      className="min-h-row w-full font-semibold text-md"
    >
      {actionLabel}
    </Button>
  );

  return (
    <div className="mx-auto w-full max-w-[35rem] pt-4 pb-6">
      <header>
        <h1 className="font-semibold text-lg">{t("setupTitle")}</h1>
        <p className="phrase mt-0.5 text-ink-600">{lede}</p>
      </header>
      <Panel className="mt-4 flex flex-col gap-4 p-6 max-sm:p-4">
        {isPhone && (
          <>
            {seatNotice}
            {fileInput}
          </>
        )}
        <FormField label={t("fieldTitle")}>
          <TextInput
            value={title}
            placeholder={t("fieldTitlePlaceholder")}
            onChange={(event) => setTitle(event.target.value)}
          />
        </FormField>
        {!folderInSettings && (
          <FolderSelect t={t} projects={projects} projectId={projectId} onChange={setProjectId} />
        )}
        {!isPhone && fileInput}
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
      {isPhone && (
        <PhoneActionBar label={actionLabel} className="flex-col">
          {errorNotice}
          {startButton}
        </PhoneActionBar>
      )}
    </div>
  );
}
