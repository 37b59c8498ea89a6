import type { LinkableMeeting } from "@rurove/api-client/resources/sessions";
import { type ReactNode, useId, useState } from "react";
import type { FolderOption } from "../../folder-choice/folder-choice";
import { FolderSelect } from "../../folder-choice/folder-select";
import { ChatIcon, ChevronDownIcon, LockIcon, MicrophoneIcon } from "../../icons";
import { isComposing } from "../../lib/is-composing";
import type { Translator } from "../../messages";
import { type CaptureMode, usesMicrophone } from "../../recording-engine/capture/capture-mode";
import type { MicProcessing } from "../../recording-engine/capture/capture-session";
import { ToggleRow } from "../../recording-parts/controls/toggle-row";
import { MeetingBackgroundFields } from "../../recording-parts/start-form/meeting-background-fields";
import { Button, FormField, Modal, Notice, Select, SourceLevelMeter, TextInput } from "../../ui";

interface LiveAdvancedSettingsDialogProps extends MeetingSettings, MicrophoneSettings {
  onClose: () => void;
  /** Messages that ask for something, which the dialog would cover */
  errorNotices?: ReactNode;
}

interface MeetingSettings {
  t: Translator<"common.live">;
  /** Changes are saved and applied while the recording goes on */
  live: boolean;
  /** The service names a meeting without a title afterwards … */
  autoTitle: boolean;
  /** … unless there is nothing left to pay it with */
  noCredit: boolean;
  title: string;
  provisionalTitle: string;
  /** While recording only for a finished title */
  onTitle: (text: string) => void;
  projects: readonly FolderOption[];
  projectId: string;
  folderName: string;
  /** Who may read the meeting */
  audience: "personalAudience" | "folderAudience" | "";
  onProject: (id: string) => void;
  linkable: readonly LinkableMeeting[];
  linkedId: string;
  onLinked: (id: string) => void;
  context: string;
  onContext: (text: string) => void;
  onContextCommit: () => void;
  folderBackground: string;
}

interface MicrophoneSettings {
  t: Translator<"common.live">;
  mode: CaptureMode;
  /** The member wanted the microphone, but it could not be had */
  micWanted: boolean;
  devices: readonly Pick<MediaDeviceInfo, "deviceId" | "label">[];
  /** Null: whatever the system uses */
  micDeviceId: string | null;
  onMicDevice: (id: string | null) => void;
  /** What it hears now */
  micLevel?: number;
  micProcessing: MicProcessing;
  onMicProcessing: (processing: MicProcessing) => void;
}

/** What most meetings leave as it is. */
export const LiveAdvancedSettingsDialog = ({
  onClose,
  errorNotices,
  ...settings
}: LiveAdvancedSettingsDialogProps) => {
  const { t } = settings;
  return (
    <Modal
      size="wide"
      title={t("advancedSettings")}
      closeLabel={t("close")}
      onClose={onClose}
      footer={
        <div className="flex justify-end">
          <Button type="button" variant="primary" size="lg" onClick={onClose}>
            {t("done")}
          </Button>
        </div>
      }
    >
      <div className="grid grid-cols-2 items-start gap-x-10 gap-y-7 max-md:grid-cols-1">
        <Section icon={<ChatIcon />} title={t("sectionMeeting")}>
          <MeetingSection {...settings} />
        </Section>
        <Section icon={<MicrophoneIcon />} title={t("sectionAudio")}>
          {usesMicrophone(settings.mode) || settings.micWanted ? (
            <MicrophoneSection {...settings} />
          ) : (
            <Notice tone="info">{t("noMicNotice")}</Notice>
          )}
        </Section>
      </div>
      {errorNotices && <div className="mt-5 flex flex-col gap-2">{errorNotices}</div>}
    </Modal>
  );
};

const Section = ({ icon, title, children }: { icon: ReactNode; title: string; children: ReactNode }) => (
  <section className="flex min-w-0 flex-col gap-[18px]">
    <h3 className="flex items-center gap-2 font-semibold text-md [&>svg]:text-ink-500">
      {icon}
      {title}
    </h3>
    {children}
  </section>
);

function MeetingSection({
  t,
  live,
  projects,
  projectId,
  folderName,
  audience,
  onProject,
  linkable,
  linkedId,
  onLinked,
  context,
  onContext,
  onContextCommit,
  folderBackground,
  ...title
}: MeetingSettings) {
  const readers = audience && t(audience);
  return (
    <>
      <TitleField t={t} live={live} {...title} />
      {live ? (
        <FormField
          label={t("fieldProject")}
          hint={
            <>
              <span className="block">{readers}</span>
              <span className="block">{t("lockedWhileRecording")}</span>
            </>
          }
        >
          <span className="relative flex items-center">
            <TextInput readOnly value={folderName} className="border-transparent bg-ink-100 pr-10" />
            <LockIcon className="absolute right-3 text-ink-500" />
          </span>
        </FormField>
      ) : (
        <FolderSelect
          t={t}
          projects={projects}
          projectId={projectId}
          onChange={onProject}
          hint={readers || undefined}
        />
      )}
      <MeetingBackgroundFields
        t={t}
        linkable={live ? [] : linkable}
        linkedId={linkedId}
        chooseLinked={onLinked}
        context={context}
        setContext={onContext}
        onContextBlur={onContextCommit}
        contextHint={live ? t("fieldContextLiveHint") : undefined}
        folderBackground={live ? "" : folderBackground}
      />
    </>
  );
}

type TitleFieldProps = Pick<
  MeetingSettings,
  "t" | "live" | "autoTitle" | "noCredit" | "title" | "provisionalTitle" | "onTitle"
>;

function TitleField({ t, live, autoTitle, noCredit, title, provisionalTitle, onTitle }: TitleFieldProps) {
  const [text, setText] = useState(title);
  const [handedOver, setHandedOver] = useState(title);
  const hint = autoTitle ? (noCredit ? "titleNoCreditHint" : "titleAutoHint") : "titleKeepHint";
  const handOver = () => {
    onTitle(text);
    setHandedOver(text);
    // A meeting that runs keeps its name.
    if (text.trim() === "") setText(title);
  };
  return (
    <FormField label={t("fieldTitle")} hint={t(live ? "titleLiveHint" : hint)}>
      <TextInput
        value={text}
        placeholder={provisionalTitle}
        onChange={({ target }) => {
          setText(target.value);
          if (!live) onTitle(target.value);
        }}
        onBlur={() => {
          if (live && text !== handedOver) handOver();
        }}
        onKeyDown={(event) => {
          if (!live || event.key !== "Enter" || isComposing(event.nativeEvent)) return;
          event.preventDefault();
          event.stopPropagation();
          handOver();
        }}
      />
    </FormField>
  );
}

const PROCESSING = ["echoCancellation", "noiseSuppression", "autoGainControl"] as const;

function MicrophoneSection({
  t,
  devices,
  micDeviceId,
  onMicDevice,
  micLevel,
  micProcessing,
  onMicProcessing,
}: MicrophoneSettings) {
  const optionsId = useId();
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <FormField label={t("micDevice")}>
        <span className="relative flex flex-col justify-center">
          <Select
            value={micDeviceId ?? ""}
            onChange={(event) => onMicDevice(event.target.value || null)}
            className={micLevel === undefined ? undefined : "pr-19"}
          >
            <option value="">{t("micDeviceDefault")}</option>
            {devices.map(({ deviceId, label }, index) => (
              <option key={deviceId} value={deviceId}>
                {label || t("micDeviceFallback", { n: index + 1 })}
              </option>
            ))}
          </Select>
          {micLevel !== undefined && (
            <span className="pointer-events-none absolute right-10">
              <SourceLevelMeter level={micLevel} />
            </span>
          )}
        </span>
      </FormField>
      <div>
        <button
          type="button"
          aria-expanded={isOpen}
          aria-controls={optionsId}
          onClick={() => setOpen(!isOpen)}
          className="group -ml-2 flex min-h-control-sm items-center gap-1.5 rounded-control px-2 font-semibold hover:bg-ink-100"
        >
          {t("micProcessing")}
          <ChevronDownIcon className="text-ink-500 transition-transform group-aria-expanded:rotate-180" />
        </button>
        <div id={optionsId} hidden={!isOpen} className="divide-y divide-ink-200">
          {PROCESSING.map((option) => (
            <ToggleRow
              key={option}
              label={t(option)}
              hint={t(`${option}Hint`)}
              checked={micProcessing[option]}
              onChange={(checked) => onMicProcessing({ ...micProcessing, [option]: checked })}
              className="py-2.5"
            />
          ))}
        </div>
      </div>
    </>
  );
}
