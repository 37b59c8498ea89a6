import { expect, test } from "vitest";
import { miniSeeThrough, miniSeeThroughLevel } from "../../../mini-page/use-mini-settings";
import { liveAssistantPane } from "../assistant/live/beside-live-assistant";
import { answerLanguage } from "../assistant/use-assistant";
import { savedContents, savedFormat } from "../delivery/destinations/save-contents";
import { copiedParts } from "../delivery/items/copy-items-modal";
import { transcriptPane } from "../document/two-sheets";
import { lastFolder } from "../folder-choice/folder-choice";
import { lastTermLanguage } from "../glossary/glossary-text";
import { toldUnkept } from "../kept-here/unkept-since";
import type { StoredChoice } from "../lib/stored-choice";
import type { StoredKey } from "../lib/stored-key";
import { lastBotName } from "../meeting-bot/meeting-bot-invite-page";
import { lastFileLanguage } from "../meeting-import/import-meeting-page";
import { shownWeekend } from "../meetings/calendar/meetings-calendar";
import { botOffer } from "../meetings/head/use-bot-offer";
import { storedColumnWidths } from "../meetings/table/column-widths";
import { storedColumnOrder } from "../meetings/table/columns";
import { storedPageSize } from "../meetings/table/use-table-rows";
import { meetingsView } from "../meetings/use-meetings-view";
import { copyFormat } from "../minutes/output/use-copy-minutes";
import { lastMinutesLanguage } from "../minutes/output/use-minutes-translation";
import { monthlyDismissal } from "../minutes/quota/quota-notice-dismissal";
import { phoneSpeakerNames } from "../recording/phone/phone-recording-view";
import {
  storedCaptureMode,
  storedMicDevice,
  storedMicProcessing,
} from "../recording/recorder/capture-preferences";
import { foldedDisplayPanel } from "../recording/running/live-recording-view";
import {
  translationOn,
  translationTarget,
  translationTwoWay,
} from "../recording-parts/translation/use-meeting-languages";
import { sharedSpeakerNames } from "../shared-page/listening/live-listening-panel";
import { listenLanguage, phoneVoice } from "../shared-page/listening/use-listening";
import { storedTheme } from "../theme";
import { firstTourAnswer, secondTourAnswer, tourAnswer } from "../tour/tour-memory";
import {
  smallWindowSpeakers,
  transcriptCardMode,
  transcriptContent,
  transcriptFontSize,
  transcriptLayout,
} from "../transcript/display";
import { hiddenEditHint } from "../transcript/edit/editable-transcript";
import { hiddenApplyAllNotice } from "../transcript/edit/naming/create-naming";
import { memberPicks } from "../transcript/edit/naming/member-picks";
import { readingLevel } from "../transcript/reading-size";
import { openSearchList } from "../transcript/search/use-transcript-search";

type Read = [stored: string, value: unknown];
type Rows = { [Key in StoredKey]: [choice: StoredChoice<unknown, Key>, Read, ...Read[]] };

const MEMBER = "0b1f5f3e-8a52-4d0c-9a39-5f3c1f1f7a10";

/**
 * What members have chosen outlives every update: these texts lie on their computers. After a release none of them is
 * changed or taken away, only added.
 */
const ROWS: Rows = {
  "corvanel:theme": [storedTheme, ["dark", "dark"]],
  "dk.assistant.language": [answerLanguage, ["vi", "vi"]],
  "dk.fileImport.language": [lastFileLanguage, ["en", "en"], ["", ""]],
  "dk.glossary.translationLanguage": [lastTermLanguage, ["vi", "vi"]],
  "dk.live.assistantWidth": [liveAssistantPane, ["37.5", 37.5]],
  "dk.live.captureMode": [storedCaptureMode, ["pc-only", "pc-only"]],
  "dk.live.displayPanel": [foldedDisplayPanel, ["collapsed", true], ["open", false]],
  "dk.live.micDeviceId": [storedMicDevice, ["4be1", "4be1"]],
  "dk.live.micProcessing": [
    storedMicProcessing,
    [
      '{"echoCancellation":false,"noiseSuppression":true,"autoGainControl":false}',
      { echoCancellation: false, noiseSuppression: true, autoGainControl: false },
    ],
  ],
  "dk.live.miniSeeThrough": [miniSeeThrough, ["off", false], ["on", true]],
  "dk.live.miniSeeThroughLevel": [miniSeeThroughLevel, ["40", 40]],
  "dk.live.phoneSpeakerNames": [phoneSpeakerNames, ["hidden", false], ["shown", true]],
  "dk.live.pipSpeakerLabels": [smallWindowSpeakers, ["shown", true], ["hidden", false]],
  "dk.live.projectId:": [lastFolder, [MEMBER, MEMBER]],
  "dk.live.transcriptCardMode": [transcriptCardMode, ["paragraph", "paragraph"]],
  "dk.live.transcriptContent": [transcriptContent, ["translation", "translation"]],
  "dk.live.transcriptFontSize": [transcriptFontSize, ["20", 20]],
  "dk.live.transcriptLayout": [transcriptLayout, ["columns", "columns"]],
  "dk.live.translationDirection": [translationTwoWay, ["two_way", true], ["one_way", false]],
  "dk.live.translationOn": [translationOn, ["on", true], ["off", false]],
  "dk.live.translationTarget": [translationTarget, ["vi", "vi"]],
  "dk.meetingBot.name:": [lastBotName, ["Minutes", "Minutes"]],
  "dk.review.copyFormat": [copyFormat, ["plain", "plain"]],
  "dk.review.readingSize": [readingLevel, ["-1", -1]],
  "dk.review.transcriptWidth": [transcriptPane, ["55.5", 55.5]],
  "dk.review.translationLanguage": [lastMinutesLanguage, ["vi", "vi"]],
  "dk.sendTo.copyParts": [copiedParts, ['{"detail":true,"fields":false}', { detail: true, fields: false }]],
  "dk.sendTo.driveContents": [
    savedContents,
    ['{"minutes":false,"transcript":true,"audio":true}', { minutes: false, transcript: true, audio: true }],
  ],
  "dk.sendTo.driveFormat": [savedFormat, ["docx", "docx"]],
  "dk.share.listenLanguage": [listenLanguage, ["both", "both"]],
  "dk.share.listenVoice": [phoneVoice, ["server", false], ["phone", true]],
  "dk.share.speakerNames": [sharedSpeakerNames, ["hidden", false], ["shown", true]],
  "dk.speakerNames.hideApplyAllNotice": [hiddenApplyAllNotice, ["true", true]],
  "dk.speakerNames.memberPicks": [memberPicks, [`{"${MEMBER}":3}`, new Map([[MEMBER, 3]])]],
  "dk.transcriptEdit.hint": [hiddenEditHint, ["hidden", true]],
  "dk.transcriptSearch.list.": [openSearchList, ["open", true], ["folded", false]],
  "drovemark:app-tour:": [tourAnswer, ['{"status":"skipped"}', "skipped"]],
  "drovemark:app-tour:v1:": [firstTourAnswer, ['{"version":1,"status":"completed"}', "completed"]],
  "drovemark:app-tour:v2:": [secondTourAnswer, ['{"version":2,"status":"skipped"}', "skipped"]],
  "drovemark:sessions:bot-offered:v1": [botOffer, ["false", false], ["true", true]],
  "drovemark:sessions:calendar-weekend:v1": [shownWeekend, ["1", true], ["0", false]],
  "drovemark:sessions:column-order:v1": [
    storedColumnOrder,
    [
      '["actions","minutes","duration","startedAt","createdBy","project"]',
      ["actions", "minutes", "duration", "startedAt", "createdBy", "project"],
    ],
  ],
  "drovemark:sessions:column-widths:v1": [
    storedColumnWidths,
    [
      '{"session":300,"project":200,"createdBy":140,"startedAt":150,"duration":90,"minutes":180}',
      { session: 300, project: 200, createdBy: 140, startedAt: 150, duration: 90, minutes: 180 },
    ],
  ],
  "drovemark:sessions:page-size:v1": [storedPageSize, ["50", 50]],
  "drovemark:sessions:view:v1": [meetingsView, ["calendar", "calendar"]],
  "rurove.quota-notice.": [monthlyDismissal, ["month", true]],
  "rurove.unkept-since.": [toldUnkept, ["754000", 754_000]],
};

const kept = Object.values(ROWS).flatMap(([choice, ...read]) =>
  read.map(([stored, value]) => ({ choice, stored, value })),
);

test.each(kept)("$choice.key is still read from $stored", ({ choice, stored, value }) => {
  // A later version may know more parts than the one that wrote it.
  expect({ value: choice.read(stored) }).toMatchObject({ value });
});
