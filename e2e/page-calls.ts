import type { DesktopDownloads, SettledDownload } from "@rurove/desktop-contract/downloads";
import type { LocalApi } from "@rurove/desktop-contract/local-api";
import type { Page } from "playwright-core";
import type { BridgedEventSource } from "../apps/web/service/bridged-event-source";

interface ServiceFile {
  type: string;
  bytes: Uint8Array<ArrayBuffer>;
}

declare global {
  interface Window {
    ruroveLocalApi: LocalApi;
    ruroveDownloads: DesktopDownloads;
    __ruroveEventSource: typeof BridgedEventSource;
    /** One request as the page's own client makes it; rejects with the code of a refusal. */
    callService(
      method: "GET" | "POST" | "PUT" | "PATCH" | "DELETE",
      path: string,
      json?: object,
    ): Promise<ServiceFile>;
    /** Has the browser save something under a name, as a click on a download link does. */
    saveAs(name: string, file: ServiceFile): void;
    /** What the page was told of its downloads and nobody has read yet. */
    settled: SettledDownload[];
  }
}

/** What the screens do with the shell, for tests of what has no screen yet. */
export const installPageCalls = (page: Page) =>
  page.evaluate(() => {
    window.settled = [];
    window.ruroveDownloads.onSettled((download) => window.settled.push(download));
    window.callService = async (method, path, json) => {
      const session = await window.ruroveLocalApi.getSession();
      if (!session.ok) throw new Error(session.code);
      const answer = await window.ruroveLocalApi.request({
        version: 1,
        id: crypto.randomUUID(),
        epoch: session.value.epoch,
        method,
        path: `/api/v1/${path}`,
        headers: {},
        body: json ? { kind: "json", text: JSON.stringify(json) } : null,
      });
      if (!answer.ok) throw new Error(answer.code);
      const { status, headers, body } = answer.value;
      if (status !== 200) throw new Error(`${status} ${new TextDecoder().decode(body ?? undefined)}`);
      const type = headers.find(([name]) => name === "content-type")?.[1] ?? "";
      return { type, bytes: new Uint8Array(body ?? []) };
    };
    window.saveAs = (name, { type, bytes }) => {
      const link = document.createElement("a");
      link.href = URL.createObjectURL(new Blob([bytes], { type }));
      link.download = name;
      link.click();
    };
  });

/** The parsed answer to a request that any screen may make at any time. */
export const readService = (
  page: Page,
  method: "GET" | "POST" | "PUT" | "PATCH" | "DELETE",
  path: string,
  json?: object,
) =>
  page.evaluate(
    async ([method, path, json]) => {
      const { bytes } = await window.callService(method, path, json);
      return JSON.parse(new TextDecoder().decode(bytes));
    },
    [method, path, json] as const,
  );

export const nextSettled = async (page: Page): Promise<SettledDownload> => {
  await page.waitForFunction(() => window.settled.length > 0);
  return page.evaluate(() => window.settled.shift() as SettledDownload);
};

/** A press on a place of the page where nothing happens. */
export const press = (page: Page) => page.locator("body").click({ position: { x: 1, y: 1 } });
