import type { Translated } from "../../catalog";
import type * as ja from "../../ja/common/meeting-bot";

export const meetingBot = {
  adminOnly: "Only an organization admin can change this setting.",
  title: "Notetaker bot",
  entry: "Invite bot to meeting",
  entryShort: "Invite bot",
  entryHint:
    "Paste the meeting link and a bot joins to take notes for you. Works with Teams, Google Meet and Zoom.",
  entryUnavailable: "The notetaker bot is not configured yet. Please contact your administrator.",
  policyFailed: "The bot setting could not be loaded. (error code: {code})",
  otherMethods: "Other ways to record",
  lede: "Join Teams, Google Meet or Zoom and create a transcript with speakers after the meeting. You then create the minutes with the template you choose.",
  ledeLive:
    "Joins Teams, Google Meet or Zoom and shows the transcript and translation during the meeting. Afterwards you create the minutes with the template you choose.",
  link: "Meeting link",
  linkHint: "The host may need to admit the bot and allow recording.",
  invite: "Invite bot",
  defaultName: "RUROVE — 議事録作成",
  botName: "Bot name",
  botNameHint: "If left blank, the bot joins as “{name}”.",
  botNameCount: "{count} / {max} characters",
  botNameReset: "Use the default name",
  botNameSummary: "Bot name: <strong>{name}</strong>",
  sending: "Inviting…",
  quality:
    "Speakers are linked to participant accounts. When people share a microphone, voices are separated but names need confirmation. Check the transcript and names before approving the minutes.",
  qualityMixed:
    "Speakers are told apart from the audio and shown as Speaker 1, Speaker 2 and so on; participant names are not shown. Check the transcript before approving the minutes.",
  live: {
    stateWaiting: "Waiting for the bot to be admitted",
    stateRecording: "Capturing meeting audio",
    waitingBody:
      "Ask the meeting host to admit the bot “{name}” and allow recording. Once admitted, the transcript appears here. If it is not admitted within {minutes} minutes, the bot leaves automatically.",
    leave: "Remove bot",
    leaveTitle: "Remove the bot from the meeting?",
    leaveBody:
      "The bot leaves and finalizes the transcript from what was said so far. You then choose a template and create the minutes. The meeting itself continues.",
    leaveConfirm: "Remove",
    reconnecting: "Reconnecting to the transcript.",
    viewerReconnecting:
      "Reconnecting. The bot is still recording, and what was said meanwhile will appear once reconnected.",
    reconnected: "Reconnected.",
    unreachable: "Can't connect to the live view. Recording continues.",
    reconnect: "Connect again",
    configFailed: "The translation setting could not be changed. Please try again.",
    listChip: "In meeting · Live",
  },
  background: "The bot continues when you close this page. The transcript is finalized after the meeting.",
  unavailable: "Notetaker bot connections are not configured. Please contact your administrator.",
  disabled: "Notetaker bots are disabled for this organization.",
  notAvailable: "The notetaker bot is not available to you right now.",
  loading: "Loading…",
  error: "The action could not be completed. Check your connection and permissions, then try again.",
  invalidLink: "Check the direct Teams, Google Meet or Zoom join link.",
  uncertain:
    "The invitation result is unknown. Retry with the same details; an accepted invitation will not be duplicated.",
  back: "Back to meetings",
  stop: "Remove bot",
  stopping: "Leave requested. Captured speech will still be processed.",
  retry: "Retry",
  review: "Create minutes",
  reviewWait: {
    title: "Finalizing the transcript",
    body: "Putting together everything the bot captured in the meeting. Once it is finalized, you choose a template here and create the minutes.",
    keepOpen:
      "You can leave this page — processing keeps going. It appears here automatically when ready, and you can open it from your meetings list.",
  },
  interrupted: "Capture ended early. The result uses the speech captured so far.",
  notAdmitted:
    "Nothing was recorded. Ask the meeting host to admit the bot and allow recording, then invite it again.",
  failed: "Processing is incomplete. When available, retry continues from completed audio processing.",
  enable: "Use the notetaker bot",
  readOnlyOn: "On (managed by Redado)",
  readOnlyOff: "Off (managed by Redado)",
  policyHelp: "Lets members invite the notetaker bot to meetings.",
  modeLabel: "Availability",
  orgChoiceOn: "Organization setting: on",
  orgChoiceOff: "Organization setting: off",
  policySaved: "Bot setting saved.",
  orgStopTitle: "Turn off the notetaker bot?",
  orgStopBody:
    "New invitations are no longer possible. Bots already in a meeting keep recording until it ends.",
  cancel: "Cancel",
  stopTitle: "Stop offering the notetaker bot?",
  stopConfirm: "Stop",
  stopBody:
    "This organization can no longer send invitations. Bots already in a meeting keep recording until it ends.",
  modes: {
    forced_off: "Off",
    forced_on: "Always on",
    org_managed: "The organization decides",
  },
  states: {
    queued: "Invitation queued",
    dispatching: "Checking invitation result",
    joining: "Joining meeting",
    waiting: "Waiting for admission or recording permission",
    recording: "Capturing meeting audio",
    finalizing: "Finalizing capture",
    processing: "Creating speaker transcript",
    processingMixed: "Finalizing the transcript",
    ready: "Transcript ready — create the minutes",
    notAdmitted: "Bot not admitted",
    failed: "Processing could not be completed",
    cancelled: "Invitation cancelled",
  },
} as const satisfies Translated<typeof ja.meetingBot>;
