import { adminInteraction } from "./admin-interaction";
import { app, home, legal, linkPreview, nav, pageStatus, punctuation } from "./app";
import { assistant, feedback, flexibleMinutes } from "./assistant";
import { auth } from "./auth";
import { glossary } from "./glossary";
import { items } from "./items";
import { live } from "./live";
import { meetingBot } from "./meeting-bot";
import { dateRange, myList, savedItems } from "./my-list";
import { orgTimeZone } from "./org-time-zone";
import { projects } from "./projects";
import { audioPlayback, fileImport, incident, meetingBackground, sttMinutes } from "./recording-extras";
import { review } from "./review";
import { sessions } from "./sessions";
import { sharing } from "./sharing";
import { transcriptEdit, transcriptMarks, transcriptSearch } from "./transcript";

export const commonMessagesJa = {
  adminInteraction,
  dateRange,
  myList,
  savedItems,
  meetingBot,
  app,
  legal,
  linkPreview,
  nav,
  home,
  auth,
  review,
  items,
  projects,
  meetingBackground,
  glossary,
  sessions,
  live,
  fileImport,
  audioPlayback,
  flexibleMinutes,
  pageStatus,
  punctuation,
  feedback,
  sttMinutes,
  incident,
  sharing,
  assistant,
  transcriptMarks,
  transcriptSearch,
  transcriptEdit,
  orgTimeZone,
} as const;
