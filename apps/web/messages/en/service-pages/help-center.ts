import type { Translated } from "../../catalog";
import type * as ja from "../../ja/service-pages/help-center";

export const publicHeader = {
  signIn: "Sign in",
  openApp: "Open RUROVE",
} as const satisfies Translated<typeof ja.publicHeader>;

export const article = {
  helpCenter: "Help Center",
  contents: "Contents",
  outcome: "What you can do",
  prerequisites: "Before you start",
  steps: "Steps",
  result: "That’s it",
  troubleshooting: "If something goes wrong",
  related: "Related articles",
  back: "Back",
  audience: "For: {audience}",
  minutes: "{count} min read",
  verified: "Checked on {date}",
  copyLink: "Copy link",
  copied: "Link copied",
  copyError: "The link could not be copied",
  print: "Print",
  next: "Read next",
  captureUnavailable: "The picture can’t be shown",
  zoom: "Enlarge picture",
  closeImage: "Close picture",
} as const satisfies Translated<typeof ja.article>;

export const walkthrough = {
  player: "Step by step",
  play: "Play",
  pause: "Pause",
  replay: "Replay",
  previous: "Previous step",
  next: "Next step",
  stepOf: "Step {n} of {m}",
  why: "Why",
  warn: "Caution",
  note: "Note",
  progress: "Position",
  textOnly: "Read as text",
} as const satisfies Translated<typeof ja.walkthrough>;

export const symptoms = {
  ask: "What do you see?",
  shown: "<label>On screen:</label> “{message}”",
  quote: "“{message}”",
  more: "{count} more",
  none: "None of these",
  fixOf: "How to fix “{symptom}”",
  others: "If you see another message",
  othersCount: "Other messages: {count}",
  desktop: "In the desktop app",
  browser: "In a browser",
  still: "Still not working?",
  all: "All problems",
  seeSymptom: "See “{symptom}”",
  seeArticle: "Read “{article}”",
  askSomebody:
    "Note the message, the time and what you tried, then ask the person in charge of RUROVE in your organization. Don’t pass on passwords or confidential parts of the meeting.",
} as const satisfies Translated<typeof ja.symptoms>;

export const video = {
  title: "Meet RUROVE",
  description: "A short video from recording to approved minutes.",
  loadError: "The video could not be loaded.",
  retry: "Retry",
  watch: "Watch the video",
  play: "Play",
  sound: "Turn sound on",
  mute: "Mute",
  close: "Close video",
} as const satisfies Translated<typeof ja.video>;

export const nav = {
  home: "Help Center",
  label: "Help menu",
  contents: "Contents",
  top: "Back to top",
  guides: "User guide",
  trouble: "Troubleshooting",
  faq: "Common questions",
} as const satisfies Translated<typeof ja.nav>;

export const categoryDescriptions = {
  start: "Your first minutes and a look around the screen.",
  record: "Recording, importing files, the notetaker bot and live translation.",
  minutes: "Checking evidence, editing, regenerating and templates.",
  deliver: "Approving, downloading and sending to other services.",
  find: "Searching meetings and items, and sharing through folders.",
  settings: "Language, glossary, connectors, usage, notifications and password.",
  trouble: "Find the fix by what you see on the screen.",
  adopt: "What your organization needs before it starts.",
} as const satisfies Translated<typeof ja.categoryDescriptions>;

export const category = {
  articleList: "Articles",
  empty: "No articles yet.",
} as const satisfies Translated<typeof ja.category>;

export const journey = {
  record: {
    title: "Record",
    description: "Record the meeting or import a file.",
  },
  review: {
    title: "Review",
    description: "Check AI’s draft against what was said and correct it.",
  },
  approve: {
    title: "Approve",
    description: "Approving makes the minutes official.",
  },
  deliver: {
    title: "Deliver",
    description: "Download, copy or send them to other services.",
  },
} as const satisfies Translated<typeof ja.journey>;

export const faq = {
  audio: {
    question: "Are the other people in an online meeting recorded, too?",
    answer: "Yes. The desktop app, Chrome and Edge record PC audio together with your own voice.",
  },
  screen: {
    question: "Is my screen recorded?",
    answer: "No. Only audio can be saved.",
  },
  playback: {
    question: "Can I listen to a meeting again?",
    answer: "If saving audio is on, you can play it beside the minutes until its retention period ends.",
  },
  access: {
    question: "Who can read my minutes?",
    answer: "The members of the meeting’s folder. “Personal meetings” are normally visible to you only.",
  },
  revise: {
    question: "Can I change approved minutes?",
    answer:
      "Yes. Click “{action}” and save: that makes a new draft, which you can approve again. The approved version stays as it is.",
  },
  evidence: {
    question: "How do I know that AI got it right?",
    answer: "Every item links to what was said. Compare the two before you approve.",
  },
} as const satisfies Translated<typeof ja.faq>;

export const news = {
  notetakerBot: "You can now invite the notetaker bot to Teams, Google Meet and Zoom meetings.",
  myList: "Items in My item list can now have your own due date and memo.",
  regenerate: "You can now choose another template and regenerate the minutes.",
  display: "While recording, you can now choose the layout of translations and the text size.",
  send: "Approved minutes can now be sent to Slack, Google Drive, Notion and more.",
} as const satisfies Translated<typeof ja.news>;

export const audience = {
  member: "Members",
  "folder-owner": "Folder owners",
  "it-admin": "IT admins",
} as const satisfies Translated<typeof ja.audience>;

export const trouble = {
  search: "Search problems",
  all: "All articles",
  empty: "No matching articles.",
} as const satisfies Translated<typeof ja.trouble>;
