import type { SpokenMessages } from "../../messages/every-message";
import type { PathIn } from "../../messages/message-keys";

/**
 * Messages after which trying again doesn't help, or something may be lost: whoever reads one finds its way out in the
 * help. A group stands for all that it holds.
 */
export const MESSAGES_TO_EXPLAIN = [
  // The recording doesn't begin, or not with everybody's voice
  "common.live.startError",
  "common.live.seatRequired",
  "common.live.audioGuide.errors",
  "common.live.micFallback.mic_blocked",
  "common.live.micFallback.mic_busy",
  "common.live.micFallback.mic_not_found",
  "common.live.resumedWithoutPcAudio",
  // It has stopped, or words or sound are at stake
  "common.live.recordError",
  "common.live.lifecycle.errors",
  "common.live.lifecycle.outage.recording",
  "common.live.lifecycle.outage.ending",
  "common.live.lifecycle.outage.tooLate",
  "common.live.lifecycle.outage.unkept",
  "common.live.lifecycle.outage.full",
  "common.live.lifecycle.outage.stopped",
  "common.live.lifecycle.incomplete",
  "common.live.lifecycle.incompleteSince",
  "common.live.lifecycle.saveError",
  "common.live.lifecycle.transcriptFailedBody",
  "common.live.saveFailed",
  "common.live.saveFailedKept",
  "common.live.audioSaveFailed",
  "common.live.audioCannotBeSaved",
  "common.live.audioSaving.error",
  "common.live.audioSaving.missing",
  "common.live.autoStoppedSilence",
  "common.live.autoStoppedPause",
  "common.live.autoStoppedAbandoned",
  "common.sttMinutes",
  "common.incident",
  // There are no minutes, and nobody needs to wait for them
  "common.live.noTranscript",
  "common.live.generationNotConfigured",
  "common.live.completion.failedTitle",
  // They don't arrive, or nobody knows
  "connectors.execution.errors",
  "connectors.execution.acceptanceUnknown",
  "connectors.execution.uncertainTitle",
  "connectors.execution.oldVersion",
  "connectors.sendTo.outdated",
  "connectors.sendTo.unconfirmed",
  "connectors.sendTo.slackModal.uncertain",
  "connectors.sendTo.slackModal.reasons",
  "connectors.sendTo.driveModal.uncertain",
  "connectors.sendTo.driveModal.reasons",
  "connectors.sendTo.notionModal.uncertain",
  "connectors.sendTo.notionModal.reasons",
  "connectors.sendTo.zohoModal.uncertain",
  "connectors.sendTo.zohoModal.reasons",
  "connectors.sendTo.dropboxModal.uncertain",
  "connectors.sendTo.dropboxModal.reasons",
  // The bot isn't there, or has brought nothing
  "common.meetingBot.states.notAdmitted",
  "common.meetingBot.states.failed",
  "common.meetingBot.uncertain",
  // Nobody gets in
  "common.sharing.ended",
  "common.auth.inviteDead",
  "common.auth.loginLockedHours",
  "common.auth.loginLockedMinutes",
  "common.auth.resetDead",
  "common.auth.signInBlocked",
  "common.auth.suspendedOrgHint",
  "common.auth.noActiveOrg",
  "orgAdmin.gate.suspendedTitle",
  "orgAdmin.gate.removedTitle",
  "signIn.invalidCredentials",
  "signIn.offline",
  "signIn.orgDenied",
  "signIn.timeout",
  "signIn.unreachableTitle",
  // A file didn't get onto the disk
  "desktop.downloadNotice.failed",
  // The application stays as old as it is
  "shell.update.deferred",
  "shell.update.checkFailed",
  "shell.update.installFailed",
  "shell.place.failed",
] as const satisfies readonly PathIn<SpokenMessages>[];
