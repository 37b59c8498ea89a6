import type { Resource, Service } from "../service";
import { createHelpPages } from "./help-pages";
import { createFileImports } from "./meetings/file-imports";
import { createFolders } from "./meetings/folders";
import { createMeetings } from "./meetings/meetings";
import { createSearch } from "./meetings/search";
import { createItems } from "./minutes/items";
import { createMinutesDocuments } from "./minutes/minutes-documents";
import { createMinutesDrafting } from "./minutes/minutes-drafting";
import { createMinutesEditing } from "./minutes/minutes-editing";
import { createMinutesFeedback } from "./minutes/minutes-feedback";
import { createMinutesReview } from "./minutes/minutes-review";
import { createMinutesTranslations } from "./minutes/minutes-translations";
import { createSavedItems } from "./minutes/saved-items";
import { createBrowserFlows } from "./people/browser-flows";
import { createIdentity } from "./people/identity";
import { createMember } from "./people/member";
import { createSignInPage } from "./people/sign-in-page";
import { createAudioRecordings } from "./recording/audio-recordings";
import { createHeardSound } from "./recording/heard-sound";
import { createLiveDraft } from "./recording/live-draft";
import { createMeetingBots } from "./recording/meeting-bots";
import { createRecording } from "./recording/recording";
import { createSpeech } from "./recording/speech";
import { createArrivals } from "./sending/arrivals";
import { createConnectors } from "./sending/connectors";
import { createCsvExport } from "./sending/csv-export";
import { createDeliveries } from "./sending/deliveries";
import { createDriveFolders } from "./sending/drive-folders";
import { createExternalActions } from "./sending/external-actions";
import { createMinutesDestinations } from "./sending/minutes-destinations";
import { createGuestPage } from "./sharing/guest-page";
import { createSharedMeetings } from "./sharing/shared-meetings";
import { createShares } from "./sharing/shares";
import { createGlossary } from "./templates/glossary";
import { createTemplates } from "./templates/templates";
import { createAssistant } from "./transcript/assistant";
import { createTranscript } from "./transcript/transcript";
import { createTranscriptEdits } from "./transcript/transcript-edits";
import { createUpdateFeed } from "./update-feed";
import { createWebPages } from "./web-pages";

/** Every resource of the service. Example data is added in this order. */
const RESOURCES = [
  createIdentity,
  createBrowserFlows,
  createHelpPages,
  createGuestPage,
  createSignInPage,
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
  createArrivals,
  createFileImports,
  createMeetingBots,
  createAssistant,
  createUpdateFeed,
];

export const createResources = (service: Service): Resource[] => RESOURCES.map((create) => create(service));
