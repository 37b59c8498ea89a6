import { listProjects } from "@rurove/api-client/resources/projects";
import { getNewSessionContext } from "@rurove/api-client/resources/sessions";
import { isUuid } from "@rurove/desktop-contract/record";
import type { PageLoader } from "../navigation/define-route";
import { throwNotFound } from "../navigation/signals";
import { getServerClient } from "../service/registry";
import { notHereYetPage } from "../ui/display/not-here-yet";
import { LiveRecordingPage } from "./live/live-recording-page";
import { RecordingRecoveryPage } from "./recovery/recording-recovery-page";

/** These begin with a form. */
const OTHER_SOURCES: Readonly<Record<string, PageLoader>> = {
  "meeting-bot": notHereYetPage("meetingBot.title"),
  "upload-audio": notHereYetPage("nav.meetings"),
  "import-transcript": notHereYetPage("nav.meetings"),
};

/** Begins a meeting, or leads back to one whose recording was interrupted. */
export const NewMeetingRoute: PageLoader = async (args) => {
  const query = await args.searchParams;
  const first = (key: string): string | undefined => [query[key]].flat()[0];
  const resume = first("resume");
  if (resume !== undefined && !isUuid(resume)) throwNotFound();
  const project = first("project");
  const initialProjectId = project !== undefined && isUuid(project) ? project : undefined;
  const otherSource = OTHER_SOURCES[first("source") ?? ""];
  if (!resume && otherSource) return otherSource(args);

  const client = await getServerClient();
  const [{ projects, preference_scope }, newContext] = await Promise.all([
    listProjects(client),
    getNewSessionContext(client),
  ]);
  if (resume) {
    return (
      <RecordingRecoveryPage key={resume} sessionId={resume} projects={projects} newContext={newContext} />
    );
  }
  return (
    <LiveRecordingPage
      key={`${preference_scope}:${initialProjectId ?? ""}`}
      projects={projects}
      preferenceScope={preference_scope}
      newContext={newContext}
      initialProjectId={initialProjectId}
    />
  );
};
