import { mkdtempSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";
import { consentFile } from "../pages/notification-consent";
import { placeFile } from "../startup/offer-applications-folder";
import { zoomFile } from "./install-zoom";
import { readState, type StateFile, type StateFileName } from "./state-file";
import { mainWindowFile, miniWindowFile } from "./window-placement";

type Read = [kept: string, state: object];
type Rows = { [Name in StateFileName]: [file: StateFile<object | null, Name>, Read, ...Read[]] };

/**
 * What the shell remembers outlives every update: these texts lie on people's computers. After a release none of them is
 * changed or taken away, only added.
 */
const ROWS: Rows = {
  "applications-folder.json": [placeFile, ['{"asked":true}', { asked: true }]],
  "mini-window-state.json": [
    miniWindowFile,
    [
      '{"x":1200,"y":600,"width":480,"height":320,"maximized":false}',
      { x: 1200, y: 600, width: 480, height: 320, maximized: false },
    ],
  ],
  "notifications.json": [consentFile, ['{"granted":true}', { granted: true }]],
  "window-state.json": [
    mainWindowFile,
    [
      '{"x":-8,"y":40,"width":1366,"height":768,"maximized":true}',
      { x: -8, y: 40, width: 1366, height: 768, maximized: true },
    ],
  ],
  "zoom.json": [zoomFile, ['{"factor":1.25}', { factor: 1.25 }]],
};

const kept = Object.values(ROWS).flatMap(([file, ...reads]) =>
  reads.map(([text, state]) => ({ file, text, state })),
);

test.each(kept)("$file.name is still read from $text", ({ file, text, state }) => {
  const folder = mkdtempSync(join(tmpdir(), "state-"));
  writeFileSync(join(folder, file.name), text);
  expect(readState(folder, file)).toMatchObject(state);
});
