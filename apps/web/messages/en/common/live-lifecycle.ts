import type { Translated } from "../../catalog";
import type * as ja from "../../ja/common/live-lifecycle";

export const lifecycle = {
  leaveTitle: "Stop recording and leave?",
  leaveBody:
    "Leaving this screen ends the recording. RUROVE stops sending audio and saves the transcript before you leave.",
  leaveMinutes:
    "The minutes are not created yet. You can create them later by opening this meeting from the meetings list.",
  leaveBy: {
    close: "You’re about to close the app.",
    reload: "You’re about to reload the page.",
    update: "You’re about to install the update.",
    signOut: "You’re about to sign out.",
    organization: "You’re about to switch organizations.",
  },
  languageTitle: "Stop recording and change the language?",
  languageBody:
    "Changing the display language to <name>{language}</name> ends the recording. RUROVE stops sending audio and saves the transcript before the language changes.",
  stopForLanguage: "Stop and change",
  stay: "Keep recording",
  stopLeave: "Stop and leave",
  finishSaved: "Finish with what is saved",
  incomplete:
    "Because of an interruption, some speech may not have been recognized. Everything already saved is kept.",
  incompleteSince:
    "Because of an interruption, what was said after {time} may be missing. Everything already saved is kept.",
  saving: "Saving {count, plural, one {# sentence} other {# sentences}}…",
  saveError: "Sentences not saved yet: {count}. Keep this screen open. RUROVE keeps retrying.",
  saved: "Saved at {time}",
  savedCount: "Sentences saved: {count}",
  statusUnavailable: "Can’t check the latest state. It is checked again once the connection is back.",
  recoveryTitle: "Interrupted recording",
  otherTab:
    "This recording is being controlled from another screen. Go back to the screen where it was started.",
  leaseWait: "If you closed that screen, it can take up to 30 seconds until you can take over here.",
  recoveryBody:
    "No audio is being sent from this screen. If the earlier recording screen is still open, close it. You can then resume, or finish with what is saved.",
  lastSeen: "Last contact: {time}",
  neverConfirmed: "No contact with the recording screen yet.",
  resumeRecording: "Resume recording",
  retryGeneration: "Retry the minutes",
  generationFailed: "The recording has ended. The minutes could not be processed. You can retry.",
  alreadyRunning:
    "Another recording screen or the processing of the minutes is still running. Checking again.",
  completionUnconfirmed:
    "Can’t confirm whether the recording was finished. Once the saved state has been checked again, you can retry.",
  creatorOnly: "The person who started the recording can resume or finish it.",
  back: "Back to meetings",
  cancel: "Cancel",
  finishBody:
    "Make sure the earlier recording screen is closed. The minutes are created from what is saved; speech during the interruption and anything unsaved may be missing.",
  resumeNotice: "This adds to the same meeting. Check the audio input, then start.",
  state: {
    connecting: "Connecting",
    recording: "Recording",
    pausing: "Pausing",
    paused: "Paused",
    reconnecting: "Reconnecting",
    interrupted: "Interrupted",
    stopped: "Stopped",
  },
  capture: {
    connecting: "Connecting audio.",
    recording: "Recording and sending audio.",
    pausing: "Recognizing the last words.",
    paused: "No audio is being sent.",
    reconnecting: "Reconnecting to the network. Please keep this screen open.",
    interrupted: "The recording is interrupted.",
    stopped: "Recording and sending have stopped.",
  },
  heldAudio: {
    holdingMic:
      "Reconnecting to the network. Up to {minutes} minutes of what you say into the microphone are kept and transcribed once you’re back online. Please keep this screen open.",
    holding:
      "Reconnecting to the network. Up to {minutes} minutes of audio are kept and transcribed once you’re back online. Please keep this screen open.",
    catchingUp:
      "Reconnected. Audio from the disconnection is being transcribed and appears, part by part, where it was said.",
    finishingMinutes:
      "Audio from the disconnection is being transcribed: about {minutes} min left. Finished parts appear in the transcript one after another.",
    finishingSeconds:
      "Audio from the disconnection is being transcribed: about {seconds} sec left. Finished parts appear in the transcript one after another.",
  },
  outage: {
    state: "Recording offline",
    here: "this computer",
    hereOnPhone: "this device",
    recording:
      "No network since {time}. Everything that is said is saved on {here} and transcribed once the connection is back.",
    ending:
      "No network since {time}. If the connection isn’t back by {end}, what has been said since then won’t be transcribed. The audio is saved on {here}.",
    tooLate:
      "No network since {time}, and what has been said since then can no longer be transcribed. The audio is saved on {here} and sent once the connection is back.",
    unkept:
      "No network, and {here} has no free space left: only {minutes} minutes of what is said can be kept. Free up some space.",
    full: "Nothing has been recorded since {time}, because {here} has no free space left. The audio up to then is safe. Free up some space, then click “Resume”.",
    catchingUp: "Reconnected. Transcribing what was said offline: {minutes} min left. Recording continues.",
    stopped:
      "The recording has stopped. No network since {time}: what was said since then is saved on {here} and transcribed once the connection is back.",
    coming: "Being transcribed",
  },
  recoveryState: {
    unknown: "The recording state is unknown",
    starting: "The recording was about to start",
    recording: "Recording",
    paused: "Paused",
    interrupted: "The recording is interrupted",
    stopped: "The recording has stopped",
    saving: "Stopped, saving",
  },
  pipeline: {
    recording: "Recording",
    generating: "Processing the minutes…",
    ready: "The minutes are ready",
    failed: "You can retry the processing",
  },
  errors: {
    system_audio_missing:
      "No audio is being shared. Turn on audio when you choose what to share, or choose “In-person meeting” to record through the microphone only.",
    source_ended: "Sharing or the microphone has ended. Check the audio input and resume.",
    source_mute: "The audio input dropped out for more than 10 seconds. Check it and resume.",
    display_ended: "Screen sharing has stopped. Use “Resume” to choose again what to share.",
    mic_ended: "The microphone was disconnected. Check it, then click “Resume”.",
    audio_suspended: "The browser stopped processing audio. Keep this screen open and resume.",
    transcript_save_failed: "The transcript can’t be saved. Unsaved sentences are kept and retried.",
    transcript_buffer_full:
      "Recording stopped because too many sentences could not be saved. Keep this screen open. Saving is retried automatically once the connection is back.",
    recording_lease_expired:
      "The connection was lost, for example because the computer slept. Nothing was recorded during that time. Click “Resume” to continue.",
    recording_lease_reconnecting:
      "The connection was lost, for example because the computer slept. Reconnecting. Nothing is recorded until the connection is back.",
    recording_server_unreachable: "The server can’t be reached. If this continues, audio stops being sent.",
    service_unreachable: "The server can’t be reached. Check your network, then try again.",
    recognition_reconnecting: "The connection to speech recognition was lost. Reconnecting.",
    recognition_interrupted:
      "Speech recognition was interrupted. Check the connection and resume, or finish with what is saved.",
    forbidden:
      "Recording can’t continue because you no longer have access to this organization. Ask its admin. Everything recorded so far is kept.",
    recording_interrupted: "Recording has stopped. Check what was saved, then resume or finish.",
    capture_stopped: "The start of the recording was canceled.",
    recording_other_active: "Another screen is recording. Open that meeting from the meetings list.",
    recording_control_conflict:
      "This meeting was changed from another screen or has already ended. Check its state in the meetings list.",
    mic_blocked:
      "Microphone access is blocked. Use the site information icon left of the address to set the microphone to “Allow”, then try again. If it is already allowed, check browser access in Windows Settings (Privacy & security → Microphone).",
    mic_not_found:
      "No microphone was found. Connect one, or check that your computer’s microphone is enabled, then try again.",
    mic_device_missing:
      "The microphone you chose last time was not found. Reconnect it, or choose another one in “More settings”.",
    mic_busy:
      "The microphone could not be used. Another app (such as Teams) may be using it, or it may not be connected properly. Close that app or reconnect the microphone, then try again.",
  },
  legacyResumeBody:
    "Make sure the earlier recording screen is closed. A new connection adds to the same meeting. Audio from the interruption can’t be recovered.",
  stayHere: "Stay here",
  transcriptSavingTitle: "Saving the transcript",
  transcriptSavingBody: "The last words of the meeting are being saved. Please wait until it finishes.",
  transcriptLaterBody:
    "This is taking a while. You can leave now. The rest is saved on {here} and will be added to the transcript later.",
  transcriptKeptBody:
    "You can leave now. The rest is saved on {here} and will be added to the transcript later.",
  audioKeptBody:
    "You can leave now. Audio that hasn’t been sent yet is saved on {here} and will be sent later.",
  audioSendingTitle: "Sending audio",
  audioSendingBody:
    "The audio is being sent to the server. Once it is all sent, it is saved even if you leave this screen.",
  audioSendingProgress: "{percent}% sent",
  audioDiscardWarning:
    "If you leave now, none of this meeting’s audio is saved. The transcript and minutes stay.",
  leaveWithoutAudio: "Leave without the audio",
  transcriptFailedTitle: "The transcript could not be saved",
  transcriptFailedBody:
    "If you leave, the sentences not saved yet ({count}) are lost. Everything saved stays, and you can create the minutes by opening this meeting from the meetings list.",
  transcriptFailedBodyNone:
    "Everything saved stays. You can create the minutes by opening this meeting from the meetings list.",
  leaveWithoutTranscript: "Leave without saving",
  audioSentTitle: "All audio has been sent",
  audioSentBody: "The server is finishing the audio file. It is saved even if you leave this screen.",
  leaveNow: "Leave",
  audioFailedTitle: "The audio could not be saved completely",
  savedTitle: "Everything is saved",
  savedBody: "The transcript and audio are safe if you leave this screen.",
} as const satisfies Translated<typeof ja.lifecycle>;

export const completion = {
  title: "Creating the minutes",
  duration: "Estimated time",
  estimate: "{label} {time}",
  seconds: "about {value} sec",
  minutes: "about {value} min",
  progress: "Progress",
  done: "Done",
  processing: "In progress",
  notifyAsk: "Notify me when it’s done",
  notifyOn: "We’ll let you know when it’s done.",
  readyTab: "✅ Your minutes are ready",
  readyTitle: "Your minutes are ready",
  longer: "This is taking longer than estimated. It continues even if you leave this screen.",
  stepRead: "Reading the transcript",
  stepAnalyze: "Sorting out key points and items",
  stepFinish: "Writing the minutes",
  readyItems: "Meeting items found: {n}",
  slow: "This is taking longer than usual, but it is still running.",
  overtaken:
    "Minutes were already being created on another screen, with the settings chosen there. The background you typed here is kept for regenerating them.",
  footnote:
    "The transcript is saved. You can leave this screen: the minutes are still being created, and you can open them from the meetings list when they’re ready.",
  failedTitle: "The minutes could not be created",
  retryCreate: "Create again",
  panelTranscript: "Transcript",
  panelMinutes: "Minutes",
} as const satisfies Translated<typeof ja.completion>;
