import type { Translated } from "../../catalog";
import type * as ja from "../../ja/common/live-audio";

export const audioGuide = {
  title: "How are you joining the meeting?",
  intro: "RUROVE connects the audio that fits your choice.",
  next: "Choose one, then click “{begin}”. The next screen shows you how to connect.",
  close: "Close",
  hide: "Don’t show this again",
  begin: "Connect audio",
  help: "How to connect",
  shareTitle: "Share the meeting’s audio",
  browser: "In the browser",
  app: "In the meeting app",
  systemCaution: "Other sounds of your computer, such as notifications, are recorded too.",
  notRecording: "Recording has not started yet.",
  back: "Back",
  connect: "Connect",
  cancel: "Cancel",
  permissionStep: "Allow the microphone",
  connectingTitle: "Connecting audio",
  connectingBody: "Choose the audio to share in the window that appears.",
  micPermissionTitle: "Allow the microphone",
  micPermissionBody: "It is used to record your own voice.",
  micPermissionNext: "Once allowed, you can start recording.",
  errors: {
    permission: "The audio could not be connected. Allow access, or choose again what to share.",
    system_audio_missing:
      "The meeting’s audio is not being shared. Choose again what to share and turn on its audio.",
    source_ended: "The audio was disconnected. Connect it again before you record.",
    source_mute: "The audio was interrupted. Please connect again.",
    audio_suspended: "The browser interrupted the audio. Please connect again.",
    mic_blocked:
      "Microphone access is blocked. Use the site information icon left of the address to set the microphone to “Allow”, then try again. If it is already allowed, check browser access in Windows Settings (Privacy & security → Microphone).",
    mic_not_found:
      "No microphone was found. Connect one, or check that your computer’s microphone is enabled, then try again.",
    mic_device_missing:
      "The microphone you chose last time was not found. Reconnect it, or choose another one in “More settings”.",
    mic_busy:
      "The microphone could not be used. Another app (such as Teams) may be using it, or it may not be connected properly. Close that app or reconnect the microphone, then try again.",
  },
  quickStepsBrowser: "Choose the meeting’s tab → turn on tab audio → share",
  quickStepsApp: "Choose the entire screen → turn on system audio → share",
  quickStepMic: "Allow the microphone",
  allowButton: "Allow",
  noAudioOption: "If there is no audio switch, choose a tab or the entire screen instead.",
  guide: {
    play: "Play",
    pause: "Pause",
    replay: "Play again",
    meetingTab: "Meeting tab",
    meetingWindow: "Meeting window",
    desktopHint: "With the desktop app you can record without sharing anything.",
    desktopLink: "See the desktop app",
  },
} as const satisfies Translated<typeof ja.audioGuide>;

export const phone = {
  otherWays: "Other ways to create",
  otherWaysRow: "Online meetings and files",
  otherWaysNote: "Phones can’t record PC audio",
  botRowHint: "Paste the meeting link and a bot joins to take notes",
  folderValue: "Folder: {name}",
  advancedValue: "Name, background, microphone",
  translationOff: "Off",
  translationTwoWayValue: "{a} ⇄ {b}",
  searchLanguage: "Search languages",
  translateOff: "No translation",
  translateOneWay: "One way",
  translateOneWayHint: "Translates {source} into {target}",
  translateOneWayAutoHint: "Translates any language into {target}",
  translateTwoWay: "Two way",
  translateTwoWayHint: "For meetings in {a} and {b}: each is translated into the other",
  translateInto: "Translate into",
  translating: "Translating",
  fontSmall: "Small",
  fontMedium: "Medium",
  fontLarge: "Large",
  speakerNamesShownHint: "Shows who is speaking.",
  speakerNamesHiddenHint: "Hides speaker names. A gap marks a change of speaker.",
  speakerNamesHiddenCardsHint: "Hides speaker names. Cards keep their speaker’s color.",
  micReceiving: "Sound is coming in",
  micSilent: "No sound is coming in",
  micToUse: "Microphone to use",
  stopShort: "Stop",
  onlineHint:
    "Browsers on phones can’t capture PC audio. For an online meeting, invite the notetaker bot or record on a computer.",
  onlineHintNoBot: "Browsers on phones can’t capture PC audio. Record online meetings on a computer.",
  micPending: "When you tap “Start recording”, you’re asked to allow the microphone.",
  micResumeHint: "“Resume” connects the microphone again.",
  micBlocked:
    "Microphone access is blocked. Allow it for this site in your browser’s site settings or in your device’s settings, then try again.",
  menu: "Menu",
  menuTitle: "Recording menu",
  aiShort: "AI",
  stopTitle: "Stop recording?",
  stopBody: "The transcript is saved and you go on to create the minutes.",
  stopPause: "Pause instead",
  stopKeep: "Keep recording",
  stopConfirm: "Stop",
  stopToMinutes: "Stop and create minutes",
} as const satisfies Translated<typeof ja.phone>;

export const desktopMini = {
  restore: "Back to main window",
  waiting: "Waiting for the meeting screen…",
  desktopOnly: "This mini window is for recordings in the desktop app.",
  backToMeetings: "Go to meetings",
  noTranscript: "No transcript yet",
  commandFailed: "That didn’t work. Check the state in the main window.",
  seeThrough: "See-through background",
  seeThroughSettings: "See-through settings",
  seeThroughLevel: "Background density",
  extraTime: "This month’s transcription time is used up. You can keep recording on extra time until {time}.",
  error: {
    capture: "There is a problem with the recording. Check the main window.",
    "transcript-save": "Part of the transcript is not saved yet.",
    "audio-save": "There is a problem saving the audio.",
  },
} as const satisfies Translated<typeof ja.desktopMini>;

export const desktopMic = {
  waiting:
    "Windows is checking whether RUROVE may use the microphone. Allow it in the window that Windows shows.",
  blocked:
    "The microphone is off for RUROVE in Windows Settings. Turn it on with these steps. When you return to RUROVE, it reconnects by itself.",
  openSettings: "Open Windows Settings",
  steps: {
    open: "Click “{button}”",
    turnOn: "Turn on “{name}”",
    app: "Turn on “RUROVE” in the list",
    back: "Return to RUROVE (it reconnects by itself)",
  },
  settings: {
    title: "Settings",
    path: "Privacy & security › Microphone",
    micAccess: "Microphone access",
    appsAccess: "Let apps access your microphone",
    desktopAccess: "Let desktop apps access your microphone",
    on: "On",
    off: "Off",
    alt: "Windows Settings with the microphone switches being turned on one after another",
  },
} as const satisfies Translated<typeof ja.desktopMic>;
