import { join } from "node:path";
import { build } from "esbuild";
import type { Page } from "playwright-core";
import { FOLDERS } from "../../apps/local-service/src/example/folders";

const RECORDER = join(import.meta.dirname, "../../apps/web/recording-engine/testing/page-recorder.tsx");

/** The recorder's own code with nothing but the transcript around it: what is tested here has no look. */
interface PageRecorder {
  showTranscript(): void;
  start(folder: string, meeting?: string): Promise<string>;
  lifecycle(): string;
  stop(): Promise<void>;
  heard: { text: string; startMs: number | null }[];
}

declare global {
  interface Window {
    pageRecorder: PageRecorder;
  }
}

const buildRecorder = async () => {
  const { outputFiles } = await build({
    entryPoints: [RECORDER],
    bundle: true,
    write: false,
    format: "iife",
    globalName: "pageRecorder",
    define: { "process.env.NODE_ENV": '"production"' },
  });
  return outputFiles[0]?.text;
};
let recorder: ReturnType<typeof buildRecorder> | undefined;

export const installRecorder = async (page: Page) => {
  recorder ??= buildRecorder();
  await page.evaluate(`${await recorder} window.pageRecorder = pageRecorder; pageRecorder.showTranscript();`);
};

/** Begins a meeting, or goes on with one, and answers with its id. */
export const record = (page: Page, meeting?: string, folder = FOLDERS.private): Promise<string> =>
  page.evaluate(([folder, meeting]) => window.pageRecorder.start(folder, meeting), [
    folder,
    meeting,
  ] as const);

export const untilRecording = (page: Page) =>
  page.waitForFunction(() => window.pageRecorder.lifecycle() === "recording");

export const stopRecording = (page: Page) => page.evaluate(() => window.pageRecorder.stop());
