import { audienceKeyOf } from "../../folder-choice/folder-choice";
import { useSelected } from "../../lib/store";
import { useTranslations } from "../../messages";
import type { LivePage } from "../live-page";
import { barLevel } from "../recorder/shown-level";
import { StartErrorNotice } from "../setup/start-notices";
import { useAudioInputs } from "../sources/use-audio-inputs";
import { LiveAdvancedSettingsDialog } from "./live-advanced-settings-dialog";

interface SettingsDialogProps {
  page: LivePage;
  onClose: () => void;
}

/** The settings that most meetings leave alone, before and during the recording. */
export function SettingsDialog({ page, onClose }: SettingsDialogProps) {
  const { recorder, meeting, edits, newContext } = page;
  const t = useTranslations("common.live");
  const state = recorder.state;
  const isLive = useSelected(state, ({ phase }) => phase === "recording");
  const mode = useSelected(state, (now) => now.mode);
  const isMicWanted = useSelected(state, (now) => now.isMicWanted);
  const micDeviceId = useSelected(state, (now) => now.micDeviceId);
  const micProcessing = useSelected(state, (now) => now.micProcessing);
  const level = useSelected(state, barLevel);
  const { folder } = meeting;
  return (
    <LiveAdvancedSettingsDialog
      t={t}
      onClose={onClose}
      errorNotices={!isLive && <StartErrorNotice recorder={recorder} />}
      live={isLive}
      autoTitle={newContext.capabilities.auto_title === true}
      noCredit={newContext.has_seat && newContext.credits_left !== null && newContext.credits_left < 1}
      title={isLive ? meeting.title : meeting.titleText}
      provisionalTitle={meeting.provisionalTitle}
      onTitle={(text) => void edits.rename(text)}
      projects={meeting.folders}
      projectId={meeting.folderId}
      folderName={folder?.name ?? ""}
      audience={audienceKeyOf(folder) ?? ""}
      onProject={meeting.chooseFolder}
      linkable={meeting.linkable}
      linkedId={meeting.linkedId}
      onLinked={meeting.chooseLinked}
      context={meeting.context}
      onContext={meeting.setContext}
      onContextCommit={() => void edits.commitContext()}
      folderBackground={meeting.folderBackground}
      mode={mode}
      micWanted={isMicWanted}
      devices={useAudioInputs()}
      micDeviceId={micDeviceId}
      onMicDevice={(id) => void recorder.changeMicrophone({ micDeviceId: id })}
      micLevel={isLive ? level : undefined}
      micProcessing={micProcessing}
      onMicProcessing={(processing) => void recorder.changeMicrophone({ micProcessing: processing })}
    />
  );
}
