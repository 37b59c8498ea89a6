import { SUPPORT_ADDRESS } from "@rurove/desktop-contract/settings";
import type { Translated } from "../../catalog";
import type * as ja from "../../ja/common/recording-extras";

export const meetingBackground = {
  tooLongStart:
    "The meeting background is longer than {max} characters. Shorten it in “More settings”, then start.",
  placeholder:
    "Example:\nProject: FX-2 flow meter, start of production\nPeople: Takahashi (chair), Nakamura (design), Mori (quality)\nTerms: calibration, test jig, acceptance test",
  hint: "Add the project, the other party, who takes part and in what role, and frequent terms: names are recognized better and the minutes get more accurate.",
  fromFolder: "Filled in from the folder. You can add to it or rewrite it for this meeting.",
  fromLinked: "Filled in from the earlier meeting. You can rewrite it for this one.",
  rewritten: "Rewritten for this meeting.",
  restore: "Use the folder’s background",
  tooLong: "Longer than {max} characters. Shorten it to {max} or fewer.",
  count: "{count} / {max} characters",
} as const satisfies Translated<typeof ja.meetingBackground>;

export const fileImport = {
  audioLede: "Transcribes audio or video you already have, so that you can create the minutes.",
  transcriptLede: "Creates the minutes from a transcript you already have.",
  audioFile: "Audio or video file",
  transcriptFile: "Transcript file",
  audioHint:
    "MP3, WAV, M4A, MP4 and more. The recognition service’s temporary files are deleted after processing.",
  transcriptHint:
    "VTT, SRT, TXT, DOCX or Markdown. Even without times, evidence points to the lines of the original.",
  create: "Import",
  processing: "Importing…",
  processingTitle: "Preparing the transcript",
  audioProgress: "Turning speech into text",
  transcriptProgress: "Reading the transcript file",
  keepOpen: "Keep this tab open until it finishes. You can work in other tabs in the meantime.",
  audioUploading: "Uploading the audio file. Transcription starts as soon as it is uploaded.",
  uploadKeepOpen: "Keep this page open until the upload finishes.",
  uploadSilent:
    "The network isn’t responding. Check your connection. If the upload fails, your file and everything you entered will still be here.",
  transcribingKeepOpen:
    "Transcription continues if you leave this screen. The result appears here when it is ready, and you can also open it from the meetings list.",
  transcriptionFailedTitle: "The file could not be transcribed",
  transcriptionFailedBody:
    "This meeting has no transcript, so the minutes can’t be created. Please import the audio file again.",
  readyTab: "✅ Your transcript is ready",
  readyTitle: "Your transcript is ready",
  generationFailed: "The transcript is ready, but the minutes could not be created.",
  hintWithSize: "Up to {max} MB. {hint}",
  tooLarge: "The file is too large. Choose a smaller one.",
  notAvailable: "You can’t use this feature or folder. Please check your permissions.",
  audioOff:
    "Importing audio files is off for this organization or for your account. If you need it, ask your organization admin.",
  transcriptOff:
    "Importing transcripts is not available for this organization yet. If you need it, ask your organization admin.",
  signInAgain: "Your session has expired. Please sign in again.",
  invalidFile: "The file can’t be read. Check that it isn’t empty, and check its encoding and format.",
  tryLater: "The service is busy right now. Please try again in a little while.",
  serviceError: "The processing service can’t be reached. Ask your admin to check the settings.",
  connectionLost:
    "The connection was lost. Before you send the file again, check the meetings list: the meeting may already be there.",
  lineError: "See line {line}.",
  back: "Back to meetings",
  retry: "Try again",
  done: "Done",
  chooseFile: "Choose file",
  noFile: "No file chosen",
  contextHint: "Adding the purpose and background makes the minutes more accurate.",
} as const satisfies Translated<typeof ja.fileImport>;

export const audioPlayback = {
  title: "Recording",
  play: "Play",
  pause: "Pause",
  cancel: "Cancel loading",
  speed: "Speed",
  seek: "Position",
  loading: "Checking the saved audio…",
  expired:
    "The audio has passed its retention period and can’t be played. The transcript is still available.",
  deleted: "The audio was deleted. The transcript is still available.",
  failed: "The audio could not be saved. The transcript is still available.",
  finalizing: "The audio is still being saved. You can already read the transcript.",
  saving: "Saving the recording…",
  unavailable: "This meeting has no audio to play.",
  loadFailed: "The audio could not be loaded.",
  playFailed: "The audio could not be played. Please press play again.",
  retry: "Retry",
  expiry: "Kept until {date}",
  sources: "Sentences with audio",
  gaps: "Parts without audio",
  missing: "There is no audio for {ranges}.",
  missingButWritten: "There is no audio for {ranges}. The transcript is complete.",
  missingRange: "{from}–{to}",
  cutSkipNote: "Hatched parts (cut) are skipped during playback.",
  recordingLabel: "Recording",
  recording: "Recording {index}",
  sourceAction: "Select this sentence",
} as const satisfies Translated<typeof ja.audioPlayback>;

export const sttMinutes = {
  exhausted: `This month’s transcription time is used up, so no new recording can start. For more time, your organization admin can write to ${SUPPORT_ADDRESS}.`,
  exhaustedBot: `This month’s transcription time is used up, so the notetaker bot can’t be invited. For more time, your organization admin can write to ${SUPPORT_ADDRESS}.`,
  exhaustedImport: `This month’s transcription time is used up, so audio files can’t be imported. For more time, your organization admin can write to ${SUPPORT_ADDRESS}.`,
  insufficient: `This file needs {needed} min of transcription time, but only {left} min are left this month, so it was not imported. For more time, your organization admin can write to ${SUPPORT_ADDRESS}.`,
  graceActive:
    "This month’s transcription time is used up. You can keep recording on extra time until {time}. Recording then stops automatically, and the transcript up to that point is saved.",
  graceActiveBot:
    "This month’s transcription time is used up. The notetaker bot keeps recording on extra time until {time}, then leaves. Everything up to that point is saved.",
  graceEnded:
    "The extra time is over, so recording stopped automatically. The transcript up to this point is saved.",
  graceEndedBot: "The extra time is over, so the notetaker bot left. Everything up to this point is saved.",
  botExhausted: `This month’s notetaker bot time is used up, so the bot can’t join. You can still record with the microphone or PC audio. For more time, your organization admin can write to ${SUPPORT_ADDRESS}.`,
  botGraceActive:
    "This month’s notetaker bot time is used up. The bot keeps recording on extra time until {time}, then leaves. Everything up to that point is saved.",
} as const satisfies Translated<typeof ja.sttMinutes>;

export const incident = {
  paused: "Paused for now.",
  blocked: "This feature is paused for now. Please try again in a little while.",
} as const satisfies Translated<typeof ja.incident>;
