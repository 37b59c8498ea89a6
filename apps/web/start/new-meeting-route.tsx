import { getBotPolicy, type MeetingBotPolicy } from "@rurove/api-client/resources/meeting-bots";
import { listProjects, type ProjectList } from "@rurove/api-client/resources/projects";
import { getNewSessionContext, type NewSessionContext } from "@rurove/api-client/resources/sessions";
import { isUuid } from "@rurove/desktop-contract/record";
import { useReturn } from "../lib/use-return";
import { type EarlierInvitation, loadEarlierInvitation } from "../meeting-bot/earlier-invitation";
import { MeetingBotInvitePage } from "../meeting-bot/meeting-bot-invite-page";
import { ImportMeetingPage } from "../meeting-import/import-meeting-page";
import type { PageLoader } from "../navigation/define-route";
import { throwNotFound } from "../navigation/signals";
import { LiveRecordingPage } from "../recording/live-recording-page";
import { RecordingRecoveryPage } from "../recording/recovery/recording-recovery-page";
import { changed } from "../service/changed";
import {
  type LoadedAnswer,
  loadAnswer,
  loadKnownAnswer,
  tryAnswer,
  useLoadedAnswer,
} from "../service/loaded-answer";
import { getApiClient } from "../service/registry";

/** Begins a meeting, or leads back to one whose recording was interrupted. */
export const NewMeetingRoute: PageLoader = async (args) => {
  const query = await args.searchParams;
  const first = (key: string): string | undefined => [query[key]].flat()[0];
  const resume = first("resume");
  if (resume !== undefined && !isUuid(resume)) throwNotFound();
  const project = first("project");
  const initialProjectId = project !== undefined && isUuid(project) ? project : undefined;
  const resumesAtOnce = first("at-once") !== undefined;
  const source = first("source");
  const again = first("again");

  const [folders, context, earlier, botPolicy] = await Promise.all([
    loadAnswer(listProjects),
    // It names every earlier meeting that could be continued.
    loadKnownAnswer(getNewSessionContext),
    isUuid(again) ? loadEarlierInvitation(getApiClient(), again) : null,
    source === "meeting-bot" ? tryAnswer(getBotPolicy) : null,
  ]);
  return (
    <NewMeeting
      {...{ folders, context, resume, resumesAtOnce, source, initialProjectId, earlier, botPolicy }}
    />
  );
};

interface NewMeetingProps {
  folders: LoadedAnswer<ProjectList>;
  context: LoadedAnswer<NewSessionContext>;
  /** The meeting to go on with */
  resume: string | undefined;
  resumesAtOnce: boolean;
  source: string | undefined;
  initialProjectId: string | undefined;
  earlier: EarlierInvitation | null;
  /** Null for meetings without a bot */
  botPolicy: LoadedAnswer<MeetingBotPolicy | undefined> | null;
}

function NewMeeting({
  folders,
  context,
  resume,
  resumesAtOnce,
  source,
  initialProjectId,
  earlier,
  botPolicy,
}: NewMeetingProps) {
  const { projects, preference_scope } = useLoadedAnswer(folders).data;
  const newContext = useLoadedAnswer(context).data;
  useReturn(() => {
    // The member was told to ask an administrator for a seat.
    if (!newContext.has_seat) changed(getNewSessionContext);
  });
  if (resume) {
    return (
      <RecordingRecoveryPage
        key={resume}
        sessionId={resume}
        atOnce={resumesAtOnce}
        projects={projects}
        newContext={newContext}
      />
    );
  }
  const page = { projects, preferenceScope: preference_scope, newContext, initialProjectId };
  if (source === "upload-audio" || source === "import-transcript")
    return (
      <ImportMeetingPage
        key={`${source}:${initialProjectId ?? ""}`}
        source={source}
        visit={context}
        {...page}
      />
    );
  if (botPolicy)
    return (
      <MeetingBotInvitePage
        key={earlier?.sessionId}
        visit={context}
        {...page}
        earlier={earlier}
        botPolicy={botPolicy}
      />
    );
  return (
    <LiveRecordingPage
      key={`${preference_scope}:${initialProjectId ?? ""}`}
      projects={projects}
      preferenceScope={preference_scope}
      newContext={newContext}
      initialProjectId={initialProjectId}
    />
  );
}
