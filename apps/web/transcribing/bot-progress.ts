import type { MeetingBot } from "@rurove/api-client/resources/meeting-bots";

const IN_MEETING: readonly MeetingBot["state"][] = [
  "queued",
  "dispatching",
  "joining",
  "waiting",
  "recording",
];
const OVER: readonly MeetingBot["state"][] = ["ready", "failed", "cancelled"];

/** On its way, waiting to be let in, or listening */
export const isInMeeting = ({ state, stop_requested }: MeetingBot): boolean =>
  !stop_requested && IN_MEETING.includes(state);
/** It heard nothing, because nobody let it in or it didn't even get that far. */
export const wasKeptOut = ({ state, started_at }: MeetingBot): boolean =>
  state === "failed" && started_at === null;
/** Nothing more will happen by itself. */
export const isBotDone = ({ state }: MeetingBot): boolean => OVER.includes(state);
