import { loadavg } from "node:os";
import { buildApplication } from "../workbench/application/build";
import { type Application, type Desk, prepareDesk } from "../workbench/application/desk";
import { signIn } from "../workbench/application/sign-in";
import { ensureTools } from "../workbench/setup/tools";
import { measureCorrectedSentences } from "./bench/corrected-sentence";
import { measureFirstPaint } from "./bench/first-paint";
import { measureItems } from "./bench/items";
import { measureLiveRecording } from "./bench/live-recording";
import { measureLiveTranscript } from "./bench/live-transcript";
import { measureLongMinutes } from "./bench/long-minutes";
import { measureLongTranscript } from "./bench/long-transcript";
import { measureMeetingsAtRest } from "./bench/meetings-at-rest";
import { measureMeetingsHome } from "./bench/meetings-home";
import { measureMemory } from "./bench/memory";
import { measureRecordedAudio } from "./bench/recorded-audio";
import { measureRequestCost } from "./bench/request-cost";
import { measureTypingInDialogs } from "./bench/typing-in-dialogs";
import { measureUpload } from "./bench/upload";

const MEETINGS = 10_000;
const ITEMS = 3_000;

const report = (title: string, ...values: string[]) => console.log(title.padEnd(44) + values.join("   "));
const ms = (value: number) => `${value.toFixed(value < 10 ? 1 : 0)} ms`;
const mb = (value: number) => `${value.toFixed(0)} MB`;

const firstPaint = async (desk: Desk) => {
  const paint = await measureFirstPaint(`${desk.folder}/first-paint`, desk.display, desk.service);
  const factor = (paint.application / paint.bare).toFixed(2);
  report("Start to first paint", ms(paint.application));
  report("  bare browser window, static page", ms(paint.bare), `factor ${factor}`);
};

const memory = async (_: Desk, { process }: Application) => {
  const { shell, pages } = measureMemory(process.pid ?? 0);
  report("Memory, signed in", `shell ${mb(shell)}`, `browser with page ${mb(pages)}`);
};

const requests = async (desk: Desk, { page }: Application) => {
  const request = await measureRequestCost(page, desk.service);
  report("One request through the shell", ms(request.shell));
  report("  made directly", ms(request.direct));
};

const upload = async (desk: Desk, application: Application) => {
  const file = await measureUpload(desk, application);
  report("Upload of 100 MB", ms(file.duration), `longest frame ${ms(file.longestFrame)}`);
  report("  processor time of all processes", `${file.seconds.toFixed(1)} s`);
  report("  memory of the page", `before ${mb(file.before)}`, `at most ${mb(file.most)}`);
};

const meetingsAtRest = async (_: Desk, application: Application) => {
  const share = await measureMeetingsAtRest(application);
  report("List of meetings at rest, others record", `${share.toFixed(2)} % of one core`);
};

const meetingsHome = async (desk: Desk, application: Application) => {
  const { home, bare } = await measureMeetingsHome(desk, application, MEETINGS);
  report(`${MEETINGS} meetings: first rows after the answer`, ms(home.firstRows));
  report("  slowest key in the filter", ms(home.key), `factor ${(home.key / bare.key).toFixed(2)}`);
  report("    bare page with as many lines", ms(bare.key));
  report("  slowest sort, calendar", ms(home.sort), ms(home.calendar), `bare sort ${ms(bare.sort)}`);
  report("  longest frame while the list is read anew", ms(home.readAnew));
  for (const [title, { framesPerSecond, longestFrame }] of Object.entries({
    "  scrolling": home,
    "    bare": bare,
  }))
    report(title, `${framesPerSecond.toFixed(0)} frames/s`, `longest frame ${ms(longestFrame)}`);
};

const items = async (desk: Desk, application: Application) => {
  const list = await measureItems(desk, application, ITEMS);
  report(`${ITEMS} items: slowest filter, next page`, ms(list.filter), ms(list.page));
  report("  back from the minutes", ms(list.back));
};

const transcript = async (desk: Desk, { page }: Application) => {
  const talk = await measureLongTranscript(page, desk.service);
  report(`${talk.sentences} sentences: first ones after the answer`, ms(talk.firstRows));
  report("  editor opens", ms(talk.editor));
  report("  slowest key in a sentence, in the search", ms(talk.correct), ms(talk.search));
  report(
    "  scrolling",
    `${talk.framesPerSecond.toFixed(0)} frames/s`,
    `longest frame ${ms(talk.longestFrame)}`,
  );
};

const corrections = async (desk: Desk, { page }: Application) => {
  const { sentences, median, slowest } = await measureCorrectedSentences(page, desk.service);
  report(`One of ${sentences} sentences corrected: longest frame`, ms(median), `slowest ${ms(slowest)}`);
};

const dialogs = async (_: Desk, { page }: Application) => {
  const typed = await measureTypingInDialogs(page);
  report(`Typing in ${typed.length} dialogs, the slowest three`);
  for (const { name, framesPerSecond, longestFrame } of typed.slice(0, 3))
    report(`  ${name}`, `${framesPerSecond.toFixed(0)} frames/s`, `longest frame ${ms(longestFrame)}`);
};

const minutes = async (desk: Desk, { page }: Application) => {
  const { text, structured } = await measureLongMinutes(page, desk.service);
  report(`Minutes of ${text.fields} fields: slowest key`, ms(text.key));
  report(`  of ${structured.fields}, most in a table`, ms(structured.key));
};

const liveTranscript = async (_: Desk, { page }: Application) => {
  const transcript = await measureLiveTranscript(page);
  report("Transcript of 5000 sentences: on the screen", ms(transcript.opening));
  report(
    "  while somebody talks",
    `${transcript.framesPerSecond.toFixed(0)} frames/s`,
    `longest frame ${ms(transcript.longestFrame)}`,
    `slowest word ${ms(transcript.slowestWord)}`,
  );
  report("  more of one core than at rest", `${transcript.load.toFixed(1)} %`);
};

const liveRecording = async (desk: Desk, application: Application) => {
  const { shares, delay, before, after } = await measureLiveRecording(desk, application);
  const [best, median, worst] = [shares[0], shares[Math.floor(shares.length / 2)], shares.at(-1)];
  const percent = (share = 0) => `${share.toFixed(1)} %`;
  report(
    "Recording: all processes, of one core",
    percent(median?.recording),
    // Who shares a core and its caches needs more time for the same work.
    `load average ${loadavg()[0]?.toFixed(0)}`,
  );
  report(
    "  bare window, same microphone, new text",
    percent(median?.bare),
    `factor ${median?.ratio.toFixed(2)}`,
    `${best?.ratio.toFixed(2)} to ${worst?.ratio.toFixed(2)}`,
  );
  report("  from a word's arrival to the screen", ms(delay));
  report(
    "  three hours of talk: the page grows by",
    `${(after.page - before.page).toFixed(1)} MB`,
    `for ${(after.text - before.text).toFixed(1)} MB of text`,
    `elements ${before.elements} to ${after.elements}`,
  );
};

const recordedAudio = async (desk: Desk, { page, process }: Application) => {
  const audio = await measureRecordedAudio(page, desk.service, process.pid ?? 0);
  report(`Two-hour recording, ${mb(audio.recording)}: start`, ms(audio.start));
  report("  seeking", `median ${ms(audio.seek.median)}`, `slowest ${ms(audio.seek.slowest)}`);
  report("  memory grows by", `shell ${mb(audio.growth.shell)}`, `browser ${mb(audio.growth.pages)}`);
};

/** What can be named after `npm run bench --`. All but the first share one application, in this order. */
const MEASUREMENTS = {
  "first-paint": firstPaint,
  memory,
  requests,
  upload,
  "recorded-audio": recordedAudio,
  "meetings-at-rest": meetingsAtRest,
  // Before the next one makes more.
  items,
  "meetings-home": meetingsHome,
  transcript,
  corrections,
  dialogs,
  minutes,
  "live-transcript": liveTranscript,
  recording: liveRecording,
};

const named = process.argv.slice(2);
const unknown = named.find((name) => !(name in MEASUREMENTS));
if (unknown) {
  console.error(`There is no ${unknown} to measure, only ${Object.keys(MEASUREMENTS).join(", ")}.`);
  process.exit(1);
}
const { "first-paint": _, ...inApplication } = MEASUREMENTS;
const isWanted = (name: string) => named.length === 0 || named.includes(name);
const wanted = Object.entries(inApplication).filter(([name]) => isWanted(name));

ensureTools("browser", "display", "sound");
await buildApplication();
const desk = await prepareDesk();
try {
  if (isWanted("first-paint")) await firstPaint(desk);
  if (wanted.length > 0) {
    await desk.startSound();
    const application = await desk.open();
    await signIn(application.page);
    let { page } = application;
    for (const [, measure] of wanted) {
      // Some end the connection, which costs more than what they measure.
      if (!page.context().browser()?.isConnected()) page = await application.findPage();
      await measure(desk, { ...application, page });
    }
  }
} finally {
  await desk.dispose();
}
process.exit();
