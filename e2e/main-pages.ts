import { exampleId } from "../apps/local-service/src/store/ids";

const folder = `folders/${exampleId("folder", 2)}`;

/** Each page that a member comes to, for what must hold on all of them. */
export const MAIN_PAGES = [
  "meetings",
  "items",
  "items/saved",
  "folders",
  folder,
  ...["members", "glossary", "history"].map((tab) => `${folder}?tab=${tab}`),
  "meetings/new",
  ...["upload-audio", "import-transcript", "meeting-bot"].map((source) => `meetings/new?source=${source}`),
  // Approved, a draft, without minutes, and two whose template has a layout
  ...[1, 2, 6, 32, 33].map((n) => `meetings/${exampleId("meeting", n)}/review`),
];
