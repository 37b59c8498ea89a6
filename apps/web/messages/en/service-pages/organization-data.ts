import type { Translated } from "../../catalog";
import type * as ja from "../../ja/service-pages/organization-data";

export const adminData = {
  audioExpires:
    "Once the period ends, audio can’t be played, and deleted audio can’t be restored. Transcripts, minutes and items stay.",
  clearFilters: "Clear filters",
  days: "{count, plural, one {# day} other {# days}}",
  futureAudio:
    "Applies to recordings started after the change, and to bot invitations and audio imports accepted after it.",
  futureRestore:
    "Applies to meetings deleted after the change, including existing ones. Meetings already in Trash keep their restore date.",
  noRecovery: "Turning it back on does not bring back audio that was not saved while it was off.",
  noRetroactive:
    "Dates already set do not change. Saving this setting deletes nothing, and a longer period later does not extend dates already set.",
  off: "Off",
  offConfirm: "Turn off",
  offEffect:
    "Recordings from now on keep no audio for playback. Recordings already started, bot invitations already accepted and saved audio are not affected. Transcripts, minutes and items are not deleted.",
  offTitle: "Turn off automatic audio saving?",
  periodChange: "{before} days → {after} days · this organization",
  restoreExpires:
    "After the restore date, a meeting can’t be restored from Trash. Its audio may expire earlier.",
  retentionEffect:
    "Counted in days from the end of the meeting. The number is fixed when the recording starts, or when a bot invitation or audio import is accepted. Changing it during a recording does not affect that recording.",
  retentionRole: "You do not have permission to change this setting.",
  shortenConfirm: "Shorten",
  shortenTitle: "Shorten “{setting}”?",
  undoOff: "Automatic saving is off. Undo to save audio again from the next recording.",
  audioPeriod: "Audio retention period",
  orgListError: "The organizations could not be loaded. Retry, then choose an organization.",
  rangeLimit: "Choose a period of 366 days or less. Until then, the list and CSV export are on hold.",
} as const satisfies Translated<typeof ja.adminData>;
