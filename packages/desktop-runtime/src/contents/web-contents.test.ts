import { once } from "node:events";
import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { startElectron, type TestPage } from "../testing/start-electron";

const PRELOAD = `
  const { contextBridge, ipcRenderer } = require("electron");
  const heard = [];
  ipcRenderer.on("news", (_event, news) => heard.push(news));
  contextBridge.exposeInMainWorld("api", {
    address: location.href,
    ask: (value) => ipcRenderer.invoke("ask", value),
    heard: (listener) => listener(heard),
  });
  ipcRenderer.send("started");
`;

let runtime: Awaited<ReturnType<typeof startElectron>>;
let page: TestPage;

beforeAll(async () => {
  runtime = await startElectron("--headless");
});
beforeEach(async () => {
  page = await runtime.open(PRELOAD);
});
afterAll(() => runtime.end());

/** What the window's close button does. */
const pressClose = () => page.window.webContents.debugger.sendCommand("Page.close").catch(() => {});

test("a page and the application exchange records, bytes and failures", async () => {
  const { ipcMain } = runtime.electron;
  const asked = vi.fn();
  ipcMain.handle("ask", (event, value) => {
    if (!value) throw new Error("nothing asked");
    const { bytes, ...rest } = value;
    asked(event.senderFrame === page.window.webContents.mainFrame, bytes.length, bytes.at(-1), rest);
    return { bytes: value.bytes, none: undefined };
  });

  const answers = await page.run(`(async () => {
    const large = new Uint8Array(3_000_000).fill(7);
    const answer = await api.ask({ text: "議事録", bytes: large, list: [undefined, 1] });
    const failure = await api.ask(null).catch((error) => error.message);
    return [api.address, Object.isFrozen(api), answer.bytes.length, answer.bytes.at(-1), "none" in answer, failure];
  })()`);

  expect(answers).toEqual(["rurove://app/index.html", true, 3_000_000, 7, true, "nothing asked"]);
  expect(asked).toHaveBeenCalledExactlyOnceWith(true, 3_000_000, 7, { text: "議事録", list: [undefined, 1] });
  ipcMain.removeHandler("ask");
});

/** Counts the pieces that go over the connection, and cuts it at one of them. */
const COUNTED = `
  globalThis.pieces = 0;
  const counted = (socket) => { pieces += 1; if (pieces === cutAt) socket.close(); };
  globalThis.WebSocket = class extends WebSocket {
    constructor(address) { super(address); this.addEventListener("message", () => counted(this)); }
    send(piece) { counted(this); super.send(piece); }
  };
  require("electron").contextBridge.exposeInMainWorld("pieces", () => pieces);
`;

test.each([
  ["open", `const cutAt = 0; ${COUNTED}`, 12],
  ["cut while it sends", `const cutAt = 2; ${COUNTED}`, 2],
  ["cut while it receives", `const cutAt = 6; ${COUNTED}`, 6],
  [
    "refused by the page's policy",
    `addEventListener("DOMContentLoaded", () => {
      const policy = { httpEquiv: "Content-Security-Policy", content: "connect-src 'none'" };
      document.head.append(Object.assign(document.createElement("meta"), policy));
    });`,
    null,
  ],
  ["never answered", "globalThis.WebSocket = class extends EventTarget { close() {} };", null],
])("large arrays arrive when their connection is %s", async (_, preload, pieces) => {
  const { ipcMain } = runtime.electron;
  ipcMain.handle("ask", ({ senderFrame }, bytes) => {
    senderFrame?.send("news", bytes);
    return bytes;
  });
  const { run, window } = await runtime.open(preload + PRELOAD);
  const exchange = () =>
    run(`(async () => {
      const large = Uint8Array.from({ length: 3_500_000 }, (_, at) => at >> 12);
      const isSame = (bytes) => bytes.length === large.length && bytes.every((byte, at) => byte === large[at]);
      const answer = await api.ask(large);
      const news = await new Promise((resolve) => {
        const look = () => api.heard(([first]) => first ? resolve(first) : setTimeout(look, 10));
        look();
      });
      return [isSame(answer), isSame(news), globalThis.pieces?.()];
    })()`);
  expect(await exchange()).toEqual([true, true, pieces]);

  // What a document leaves on the way does not disturb the next one.
  await run("void api.ask(new Uint8Array(30_000_000))");
  window.webContents.reload();
  await once(window.webContents, "did-finish-load");
  expect(await exchange()).toEqual([true, true, pieces]);
  ipcMain.removeHandler("ask");
});

test("what a page has handed over goes with its last use", async () => {
  await page.run(
    `{ const listener = () => {}; globalThis.handed = new WeakRef(listener); api.heard(listener); }`,
  );
  await expect
    .poll(async () => {
      await page.window.webContents.debugger.sendCommand("HeapProfiler.collectGarbage");
      return page.run("handed.deref() === undefined");
    })
    .toBe(true);
});

test("what is sent to a document right after its commit arrives", async () => {
  const { webContents } = page.window;
  webContents.once("did-navigate", () => webContents.mainFrame.send("news", "early"));
  webContents.reload();
  await once(webContents, "did-finish-load");
  expect(await page.run("new Promise((resolve) => api.heard(resolve))")).toEqual(["early"]);
});

test("a document's first message comes after its commit, from a frame of its own", async () => {
  const { webContents } = page.window;
  const seen: unknown[] = [];
  webContents.on("did-navigate", (_event, url, status) => seen.push([url, status]));
  runtime.electron.ipcMain.on("started", ({ senderFrame }) => seen.push(senderFrame));
  const frames = [webContents.mainFrame];
  for (const name of ["a", "b"]) {
    await webContents.loadURL(`rurove://app/${name}`);
    frames.push(webContents.mainFrame);
  }
  expect(new Set(frames).size).toBe(3);
  expect(seen).toEqual([["rurove://app/a", -1], frames[1], ["rurove://app/b", -1], frames[2]]);
  expect(frames[1]?.detached).toBe(true);
  runtime.electron.ipcMain.removeAllListeners("started");
});

test.each([
  ["a link", (url: string) => page.run(`location.href = "${url}"`)],
  ["a form", () => page.run(`document.body.innerHTML = "<form action=/away>"; document.forms[0].submit()`)],
])("%s leads nowhere when the application objects, and the document stays", async (_, leave) => {
  const { webContents } = page.window;
  const frame = webContents.mainFrame;
  const refused = new Promise((resolve) =>
    webContents.once("will-navigate", (event) => {
      event.preventDefault();
      resolve(event.url);
    }),
  );
  await leave("https://example.com/away");
  expect(await refused).toMatch(/away\??$/);
  await sleep(100);
  expect(webContents.mainFrame).toBe(frame);
  expect(await page.run("1 + 1")).toBe(2);
});

test("a page that wants to go outside is not asked whether it may be left: a close would come through", async () => {
  const wanted = once(page.window.webContents, "will-navigate");
  await page.run(`addEventListener("beforeunload", () => { document.title = "asked" });
    document.title = "quiet";
    location.href = "https://example.com/"`);
  await wanted;
  expect(await page.run("document.title")).toBe("quiet");
});

test("a window is asked before it closes, right after every kind of navigation", async () => {
  const { window } = page;
  const { webContents } = window;
  const navigations = {
    load: () => webContents.loadURL("rurove://app/next"),
    reload: async () => {
      webContents.reload();
      await once(webContents, "did-finish-load");
    },
    link: async () => {
      void page.run(`location.href = "/linked"`).catch(() => {});
      await once(webContents, "did-finish-load");
    },
    fragment: async () => {
      void page.run(`location.hash = "there"`);
      await once(webContents, "did-navigate-in-page");
    },
    refusal: async () => {
      webContents.once("will-navigate", (event) => event.preventDefault());
      await page.run(`location.href = "/refused"`);
    },
  };
  for (const [name, navigate] of Object.entries(navigations)) {
    await navigate();
    const asked = once(window, "close");
    window.once("close", (event) => event.preventDefault());
    await pressClose();
    await asked;
    await sleep(50);
    expect(window.isDestroyed(), name).toBe(false);
  }
  const closed = once(window, "closed");
  await pressClose();
  await closed;
});

test("a window that is closed while its first document arrives goes all the same", async () => {
  const { electron, session } = runtime;
  for (const wait of [0, 3, 6, 9, 12, 15]) {
    const window = new electron.BrowserWindow({ webPreferences: { partition: "test" } });
    const closed = once(window, "closed");
    session.webRequest.onCompleted(() => setTimeout(() => window.close(), wait));
    window.loadURL("rurove://app/first").catch(() => {});
    await closed;
  }
  session.webRequest.onCompleted(null);
});

test("a window that is closed right after it was kept open closes", async () => {
  const { window } = page;
  const closed = once(window, "closed");
  window.once("close", (event) => {
    event.preventDefault();
    setImmediate(() => window.close());
  });
  await pressClose();
  await closed;
});

test.each([
  ["reload", () => page.window.webContents.reload()],
  ["load", () => page.window.loadURL("rurove://app/next")],
])("a %s comes through, however soon a refused close was before it or while it runs", async (_, leave) => {
  const { window } = page;
  const keep = (next = () => {}) =>
    window.once("close", (event) => {
      event.preventDefault();
      next();
    });
  for (const wait of [0, 1, 2, 4, 8, 16]) {
    const loaded = once(window.webContents, "did-finish-load");
    let left: unknown;
    keep(() =>
      setTimeout(() => {
        left = leave();
      }, wait),
    );
    await pressClose();
    await loaded;
    await left;
  }

  const answered = new Promise<void>((resolve) =>
    runtime.session.webRequest.onBeforeRequest((_details, answer) => {
      runtime.session.webRequest.onBeforeRequest(null);
      keep(() => setTimeout(() => answer({}), 20));
      void pressClose();
      resolve();
    }),
  );
  const loaded = once(window.webContents, "did-finish-load");
  const left = leave();
  await answered;
  await loaded;
  await left;
});

test("a page can insist on staying, unless the application overrules it", async () => {
  const { window } = page;
  const { webContents } = window;
  await page.run(`addEventListener("beforeunload", (event) => { event.returnValue = "unsaved"; })`);
  const vetoed = once(webContents, "will-prevent-unload");
  window.close();
  await vetoed;
  await sleep(50);
  expect(window.isDestroyed()).toBe(false);

  webContents.once("will-prevent-unload", (event) => event.preventDefault());
  window.close();
  await once(window, "closed");
});

test("a page opens no windows; the application hears what it wanted", async () => {
  const wanted = vi.fn(() => ({ action: "deny" as const }));
  page.window.webContents.setWindowOpenHandler(wanted);
  await page.run(`open("https://example.com/"), 0`);
  expect(wanted).toHaveBeenCalledWith(expect.objectContaining({ url: "https://example.com/" }));
  expect(await page.run("1 + 1")).toBe(2);
});

test("a page that has crashed can be loaded again", async () => {
  const { webContents } = page.window;
  const gone = once(webContents, "render-process-gone");
  void webContents.debugger.sendCommand("Page.crash").catch(() => {});
  await gone;
  webContents.reload();
  await once(webContents, "did-finish-load");
  expect(await page.run("api.address")).toBe("rurove://app/index.html");
});

test("nothing of the network is within a page's reach", async () => {
  const reached = await page.run(`Promise.all([
    fetch("https://example.com/").catch(() => "refused"),
    new Promise((resolve) => { const image = new Image(); image.onerror = () => resolve("refused"); image.src = "http://127.0.0.1/" }),
    new Promise((resolve) => addEventListener("securitypolicyviolation", ({ originalPolicy }) => {
      const [bridge] = /ws:\\S+\\d/.exec(originalPolicy);
      const socket = new WebSocket(bridge + "/guessed");
      socket.onopen = () => resolve("open");
      socket.onerror = () => resolve("refused");
    }, { once: true })),
  ])`);
  expect(reached).toEqual(["refused", "refused", "refused"]);
  await expect(page.window.loadURL("https://example.com/")).rejects.toThrow();
});

test("whatever a page hands over, its calls are answered and the bridge goes on", async () => {
  const { ipcMain } = runtime.electron;
  ipcMain.handle("ask", (_event, value) => typeof value);
  const answers = await page.run(`(async () => {
    const cyclic = { name: "cyclic" };
    cyclic.self = [cyclic];
    let deep = {};
    for (let level = 0; level < 100_000; level += 1) deep = { deep };
    const answers = [];
    for (const value of [cyclic, deep, Symbol(), document.body, new Map([[1, () => {}]]), "あ".repeat(4e7), "fine"])
      answers.push(await api.ask(value).catch(() => "refused"));
    URL.createObjectURL(new Blob([], { type: "a".repeat(4e7) }));
    return [...answers, await api.ask("still there")];
  })()`);
  expect(answers).toEqual([
    "refused",
    "undefined",
    "undefined",
    "undefined",
    "undefined",
    "refused",
    "string",
    "string",
  ]);
  ipcMain.removeHandler("ask");
});

test("a frame without an address of its own belongs to the page", async () => {
  await page.run(`for (const init of [{}, { srcdoc: "<p>" }, { src: "data:text/html," }])
    document.documentElement.append(Object.assign(document.createElement("iframe"), init))`);
  const origins = () => page.window.webContents.mainFrame.frames.map(({ origin, url }) => [url, origin]);
  await expect.poll(origins).toEqual([
    ["about:blank", "rurove://app"],
    ["about:srcdoc", "rurove://app"],
    [expect.any(String), expect.any(String)],
  ]);
});

test("the language of the pages is kept for the browser's own texts", async () => {
  const kept = () => readFile(join(runtime.folder, "user/language"), "utf8").catch(() => "");
  await page.run(`document.documentElement.lang = "vi"`);
  await expect.poll(kept).toBe("vi");
  await page.run(`document.documentElement.lang = "--no-sandbox"`);
  await page.run(`document.documentElement.lang = "ja"`);
  await expect.poll(kept).toBe("ja");
});

test("keys that the page leaves reach the menu", async () => {
  const { Menu } = runtime.electron;
  const click = vi.fn();
  const item = { label: "Mark", accelerator: "CmdOrCtrl+Shift+M", click };
  Menu.setApplicationMenu(Menu.buildFromTemplate([{ label: "Meeting", submenu: [item] }]));
  const press = () =>
    page.window.webContents.debugger.sendCommand("Input.dispatchKeyEvent", {
      type: "rawKeyDown",
      key: "M",
      code: "KeyM",
      modifiers: 2 + 8,
    });
  await page.run(`document.addEventListener("keydown", (event) => event.preventDefault(), { once: true })`);
  await press();
  await press();
  await expect.poll(() => click.mock.calls.length).toBe(1);
  Menu.setApplicationMenu(null);
});

test("the application decides who may take the whole screen, the pointer or keep the display on", async () => {
  const asked: string[] = [];
  runtime.session.setPermissionRequestHandler((_contents, permission, answer) => {
    asked.push(permission);
    answer(permission === "pointerLock");
  });
  const outcomes = (await page.run(`(async () => {
    const root = document.documentElement;
    const inner = document.createElement("iframe");
    root.append(inner);
    const attempts = [
      root.requestPointerLock(),
      root.requestFullscreen(),
      navigator.wakeLock.request(),
      inner.contentWindow.Element.prototype.requestFullscreen.call(root),
    ];
    return (await Promise.allSettled(attempts)).map(({ reason }) => reason?.name);
  })()`)) as unknown[];
  expect(outcomes.slice(1)).toEqual(["NotAllowedError", "NotAllowedError", "NotAllowedError"]);
  expect(asked).toEqual(["pointerLock", "fullscreen", "screen-wake-lock"]);
  runtime.session.setPermissionRequestHandler(null);
});
