import type { ChildProcess } from "node:child_process";
import { join } from "node:path";
import type { Desk } from "../../workbench/application/desk";
import { openBareWindow } from "./bare-window";

/** Reads the microphone and shows new text four times a second, and does nothing else. */
const PAGE = `
  <style>
    body { margin: 0; font: 17px/1.7 sans-serif }
    p { margin: 20px 80px }
  </style>
  <script type=module>
    const WORDS = ["今週は", "出荷を", "木曜日に", "早める", "ことに", "しました。"];
    let count = 0;
    const say = () => {
      if (count % 24 === 0) document.body.append(document.createElement("p"));
      document.body.lastElementChild.append(WORDS[count++ % WORDS.length]);
    };
    while (count < 2000) say();
    setInterval(() => {
      say();
      scrollTo(0, document.body.scrollHeight);
    }, 250);

    const reader = "onmessage = async ({ data }) => { for await (const sound of data) sound.close() }";
    const worker = new Worker(URL.createObjectURL(new Blob([reader])));
    const processing = { echoCancellation: false, noiseSuppression: false, autoGainControl: false };
    const microphone = await navigator.mediaDevices.getUserMedia({ audio: processing });
    const { readable } = new MediaStreamTrackProcessor({ track: microphone.getAudioTracks()[0] });
    worker.postMessage(readable, [readable]);
    document.title = "Reading";
  </script>`;

/** As large as the application's window, on the same display, with the same microphone. */
export const openBareRecording = async (
  { folder, display, startSound }: Desk,
  size: readonly [width: number, height: number],
): Promise<ChildProcess> =>
  openBareWindow({
    folder: join(folder, "bare-recording"),
    display,
    page: PAGE,
    switches: [`--window-size=${size}`, "--use-fake-ui-for-media-stream"],
    env: (await startSound()).env,
  });
