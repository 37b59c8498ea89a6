import type { Resource, Service } from "../service";
import { createAssistant } from "./assistant";
import { createAudioRecordings } from "./audio-recordings";
import { createBrowserFlows } from "./browser-flows";
import { createConnectors } from "./connectors";
import { createCsvExport } from "./csv-export";
import { createDeliveries } from "./deliveries";
import { createDriveFolders } from "./drive-folders";
import { createExternalActions } from "./external-actions";
import { createFileImports } from "./file-imports";
import { createFolders } from "./folders";
import { createGlossary } from "./glossary";
import { createHeardSound } from "./heard-sound";
import { createIdentity } from "./identity";
import { createItems } from "./items";
import { createLiveDraft } from "./live-draft";
import { createMeetingBots } from "./meeting-bots";
import { createMeetings } from "./meetings";
import { createMember } from "./member";
import { createMinutesDestinations } from "./minutes-destinations";
import { createMinutesDocuments } from "./minutes-documents";
import { createMinutesDrafting } from "./minutes-drafting";
import { createMinutesEditing } from "./minutes-editing";
import { createMinutesFeedback } from "./minutes-feedback";
import { createMinutesReview } from "./minutes-review";
import { createMinutesTranslations } from "./minutes-translations";
import { createRecording } from "./recording";
import { createSavedItems } from "./saved-items";
import { createSearch } from "./search";
import { createSharedMeetings } from "./shared-meetings";
import { createShares } from "./shares";
import { createSpeech } from "./speech";
import { createTemplates } from "./templates";
import { createTranscript } from "./transcript";
import { createTranscriptEdits } from "./transcript-edits";
import { createUpdateFeed } from "./update-feed";
import { createWebPages } from "./web-pages";

/** Every resource of the service. Example data is added in this order. */
const RESOURCES = [
  createIdentity,
  createBrowserFlows,
  createWebPages,
  createMember,
  createFolders,
  createGlossary,
  createTemplates,
  createMeetings,
  createRecording,
  createSpeech,
  createAudioRecordings,
  createHeardSound,
  createTranscript,
  createTranscriptEdits,
  createSearch,
  createLiveDraft,
  createShares,
  createSharedMeetings,
  createMinutesReview,
  createMinutesDrafting,
  createMinutesEditing,
  createMinutesDocuments,
  createMinutesTranslations,
  createMinutesFeedback,
  createItems,
  createSavedItems,
  createConnectors,
  createExternalActions,
  createCsvExport,
  createMinutesDestinations,
  createDriveFolders,
  createDeliveries,
  createFileImports,
  createMeetingBots,
  createAssistant,
  createUpdateFeed,
];

export const createResources = (service: Service): Resource[] => RESOURCES.map((create) => create(service));
