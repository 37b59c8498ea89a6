import type { Translated } from "../catalog";
import type * as ja from "../ja/org-admin";

export const orgAdminMessagesEn = {
  gate: {
    suspendedTitle: "Your access to this organization is suspended",
    suspendedBody:
      "Your meetings and minutes are all still there. Ask the organization admin about getting your access back.",
    removedTitle: "You’re no longer a member of this organization",
    removedBody:
      "You can keep working in your other organizations. To come back to this one, ask its admin for an invitation.",
    removedBodyAlone: "To come back, ask the organization admin for an invitation.",
    switch: "Switch to another organization",
    logout: "Sign out",
  },
  welcome: {
    title: "Welcome to RUROVE",
    lead: "“{org}” is ready to go.",
    addMembers: "Start by adding the people you work with.",
    guide: "Open the getting started guide",
    browserHint: "Opens in your browser",
    later: "Later",
  },
  memberSeat: {
    creditOut:
      "This month’s AI credits are used up. Recording and transcription still work. You can create minutes again from <b>{date}</b>.",
    creditLow:
      "AI credits left: <b>{left}</b>. {times, plural, =0 {Creating minutes for a 30-minute meeting usually takes more.} one {Enough to create minutes for about one 30-minute meeting.} other {Enough to create minutes for about # meetings of 30 minutes.}}",
    creditLowPlain: "AI credits left: <b>{left}</b>.",
    nudgeMinutes: "You’ve used {percent}% of this month’s transcription time.",
    hideMonth: "Don’t show again this month",
    closeNotice: "Close notice",
    missing: {
      start: "You need a seat to record, import or invite the bot. Ask your organization admin for one.",
      startNoBot: "You need a seat to record or import. Ask your organization admin for one.",
      import: "You need a seat to import. Ask your organization admin for one.",
      fromNotes: "You need a seat to create a template from minutes. Ask your organization admin for one.",
      regenerate: "You need a seat to create minutes with AI. Ask your organization admin for one.",
    },
    quota: {
      line: "Left: {minutes} min · {credits} AI credits",
      resets: "Resets on {date}.",
      minutesLabel: "Transcription time",
      minutesUnit: "min left",
      creditsLabel: "AI credits",
      botLabel: "Notetaker bot time",
      features: "Add-ons",
      featureOn: "Available",
      minutesUsedFor: "Used to transcribe recordings, audio files and notetaker bot meetings.",
      meterMinutes: "<b>{left}</b> of {quota} min left",
      meterCredits: "<b>{left}</b> of {quota} left",
      meterLeft: "<b>{percent}%</b> left",
      noCredits: "This month’s AI credits are used up. You can create the minutes from {date}.",
      regenerateNoCredits: "This month’s AI credits are used up. You can regenerate from {date}.",
      createEstimate: "Uses about {credits} of your AI credits ({left} left).",
      createEstimateDetailed: "Expected to use {credits} or more of your AI credits ({left} left).",
    },
  },
  myQuota: {
    minutes: "Transcription time",
    credits: "AI credits",
    bot: "Notetaker bot",
    plan: "Plan",
    noSeat:
      "You don’t have a seat, so you can’t record meetings or use AI. You can still read and edit minutes. An organization admin can assign a seat under “Members” in “Organization administration”.",
    noOrg: "You have no active organization, so there is no usage to show.",
    retry: "Retry",
    loadError: "Your usage could not be loaded. (error code: {code})",
    minutesValue: "{used} of {quota} min used",
    creditsValue: "{used} of {quota} used",
    creditsOf: "of {quota} left",
    creditsOut: "Used up",
    creditsLow: "Running low",
    creditsOutLine: "You can use them again from {date}.",
    meetingsLeft:
      "{count, plural, =0 {Creating minutes for a 30-minute meeting usually takes more.} one {Enough to create minutes for about one 30-minute meeting.} other {Enough to create minutes for about # meetings of 30 minutes.}}",
    creditsUsedFor: "Used for AI features such as creating minutes.",
    botUsedFor: "The time the notetaker bot spends in meetings.",
  },
  folderOwner: {
    change: "Change owner",
    title: "Change the owner of “{name}”",
    newOwner: "New owner",
    choose: "Choose a member",
    inFolder: "Members of this folder",
    inOrg: "Others in your organization",
    effect:
      "The new owner manages the members and settings of this folder, and joins it if they aren’t in it yet. The current owner stays on as a member.",
    confirm: "Change owner",
    working: "Working…",
    error: "The owner could not be changed. Please try again. (error code: {code})",
    refusals: {
      not_active: "{name} has left the organization or is suspended. Please choose someone else.",
    },
    owner: "Owner",
    formerMember: "Former member",
    left: "Has left",
  },
  members: {
    resend: "Resend invitation",
    features: {
      translation: "Live translation",
      minutes_translation: "Minutes translation",
      import_audio: "Audio import",
      meeting_bot: "Notetaker bot",
      template_from_notes: "Templates from minutes",
      connectors: "Connectors",
    },
  },
} as const satisfies Translated<typeof ja.orgAdminMessagesJa>;
