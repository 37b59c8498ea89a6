import { mkdirSync, mkdtempSync, readFileSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { expect, test } from "vitest";
import type { DevtoolsSession } from "../browser/devtools";
import { plainDesk } from "../desk/desk";
import { createPartition } from "../session/partition";
import { createScreen } from "../system/screen";
import { completePreferences } from "./browser-preferences";
import { lacksLetters } from "./charset";
import { browserLanguage } from "./language";
import { lastPort } from "./last-port";
import { type LastingData, lastingPath } from "./user-data";

interface Row {
  /** By their paths among the user's data */
  readonly files: Readonly<Record<string, string | Buffer>>;
  readonly read: (userData: string) => unknown;
  readonly found: unknown;
}

const userDataWith = (files: Row["files"]): string => {
  const userData = mkdtempSync(join(tmpdir(), "user-"));
  for (const [path, content] of Object.entries(files)) {
    mkdirSync(dirname(join(userData, path)), { recursive: true });
    writeFileSync(join(userData, path), content);
  }
  return userData;
};

const DISPLAY = {
  id: 0,
  bounds: { x: 0, y: 0, width: 1920, height: 1080 },
  workArea: { x: 0, y: 32, width: 1920, height: 1048 },
  scaleFactor: 1,
};

/** Without a page: as long as the browser hasn't come up. */
const displaysIn = async (userData: string, page = new Promise<DevtoolsSession>(() => {})) => {
  const screen = await createScreen(
    page,
    { ...plainDesk, arrangement: async () => "one" },
    lastingPath(userData, "displays.json"),
  );
  return screen.getAllDisplays();
};

const preferencesIn = (userData: string) => {
  const folder = lastingPath(userData, "browser");
  completePreferences(folder);
  return JSON.parse(readFileSync(join(folder, "Default/Preferences"), "utf8"));
};

const cookiesIn = (userData: string) =>
  createPartition("persist:rurove-desktop", { application: "test", userData }).cookies.get({});

/**
 * A member stays signed in over every update, and everything else is as he left it: these files lie on people's computers.
 * After a release none of them is changed or taken away, only added.
 */
const ROWS: Record<LastingData, [Row, ...Row[]]> = {
  browser: [
    {
      files: {
        "browser/Default/Preferences": '{"profile":{"name":"Own"},"translate":{"enabled":true},"zoom":1}',
      },
      read: preferencesIn,
      found: {
        profile: { name: "Own", password_manager_enabled: false },
        translate: { enabled: false },
        zoom: 1,
      },
    },
  ],
  charset: [
    {
      files: { charset: "xx_YY.UTF-8" },
      read: (userData) => lacksLetters(userData, { LANG: "xx_YY.UTF-8" }),
      found: false,
    },
  ],
  "displays.json": [
    {
      files: { "displays.json": JSON.stringify({ arrangement: "one", displays: [DISPLAY] }) },
      read: (userData) => displaysIn(userData),
      found: [DISPLAY],
    },
  ],
  language: [{ files: { language: "vi" }, read: browserLanguage, found: "vi" }],
  port: [{ files: { port: "41234" }, read: lastPort, found: 41234 }],
  partitions: [
    {
      files: {
        "partitions/key": Buffer.from("yFUfrqpfRzsDbdYzHEEkcarKAGHVvSviR5pO4frJ640=", "base64"),
        "partitions/rurove-desktop/cookies":
          '{"key":"file","iv":"1ozIA/ozaeOUaQbq","tag":"DTJ5Kcf/bwZfe7KCgpzFVQ==","data":"IfSuVDxnVPAKnv0YnRh2yC+OrCDX/LON2epbL+/9goP/kEh87ll0juhHXUBfEuBn2fVk36R8IIFh56do8EiAgBdKTK58/3ah+JfAgDz98Z28KBLUJCKcoLq4XVlX0ehZUjzI5HapyeyoUVZP1uZ+YVphdipAAtjEhKMPz3VuZTwFfTzwJB37kgvQo3z/mOTzq6AjKvcsXIze5HyT120TWrf9azOuEYi2KX4vjNjRKHCQnwmT2DM0Ex0NGr+HF7usO8ylkTNAUp3c9LOCdPqPTNpGDTBKnPALiNLJ/ujX5if3BYqNbHRvIUaJLZ0oGyFJXzUHUAzO+c+zTfNFiZSI5NB2gJLYzRZGdOTDgCPpsQymMLfYZeQP+cZDBoF3s0l/yLCr2mXFvR+zdXcg/iPqlDpiUVJSokkKXUBL7RUdOpJdMCRLNGMVn68CG7iJR3rLlfyuUZ+LqsuNYfA7G1gdefzzhjNV3FRQkATMoF9+qxTh8ZNCw4kZmHWrnm9sierDKGETG5EHGh4ghL+5u2M08wjNwIpbu7PSreXb6EREYrHfrZjYHzU/WCI1XUJS4ndI3T1o0Qo+DvAfRqB9Hgo/W9YEmcJXKqfaKMCQs0oHo/sbkKdVv8xewVLB0ExAHuKBdW1kbvUveJxCVu/kw3t0Lg=="}',
      },
      read: cookiesIn,
      found: [{ name: "ticket", value: "kept", domain: "service.example", secure: true, httpOnly: true }],
    },
  ],
};

test.each(Object.entries(ROWS).flatMap(([name, rows]) => rows.map((row) => ({ name, ...row }))))(
  "$name is still read",
  async ({ files, read, found }) => {
    expect({ found: await read(userDataWith(files)) }).toMatchObject({ found });
  },
);

test("half a record of the displays is none: the browser says it all again", async () => {
  const { workArea: _, ...half } = DISPLAY;
  const userData = userDataWith({
    "displays.json": JSON.stringify({ arrangement: "one", displays: [half] }),
  });
  const screenInfos = [
    {
      ...{ left: 0, top: 0, width: 1920, height: 1080, devicePixelRatio: 1 },
      ...{ availLeft: 0, availTop: 32, availWidth: 1920, availHeight: 1048 },
    },
  ];
  const page = { send: async () => ({ screenInfos }) } as unknown as DevtoolsSession;
  expect(await displaysIn(userData, Promise.resolve(page))).toEqual([DISPLAY]);
});

test("a language that is none counts as the first start", () => {
  const first = browserLanguage(userDataWith({}));
  expect(browserLanguage(userDataWith({ language: "" }))).toBe(first);
});
