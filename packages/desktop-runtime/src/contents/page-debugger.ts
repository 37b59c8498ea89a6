import { EventEmitter } from "node:events";
import type * as Electron from "electron";
import { fromBrowser } from "../browser/address";
import type { DevtoolsSession } from "../browser/devtools";

const ownAddresses = (_key: string, value: unknown) =>
  typeof value === "string" ? fromBrowser(value) : value;

/** The page's debugging interface, as the application may use it. We are attached all the time ourselves. */
export class PageDebugger
  extends EventEmitter
  implements Pick<Electron.Debugger, "attach" | "detach" | "isAttached" | "sendCommand">
{
  readonly #page: Promise<DevtoolsSession>;
  #attached = false;

  constructor(page: Promise<DevtoolsSession>) {
    super();
    this.#page = page;
  }

  attach(): void {
    if (this.#attached) throw new Error("The debugger is attached already");
    this.#attached = true;
  }

  detach(): void {
    this.#attached = false;
  }

  isAttached(): boolean {
    return this.#attached;
  }

  async sendCommand(method: string, params?: object): Promise<unknown> {
    if (!this.#attached) throw new Error("The debugger is not attached");
    const page = await this.#page;
    // Which methods there are is between the application and the browser.
    const send = page.send as (method: string, params?: object) => Promise<unknown>;
    const answer = await send(method, params);
    return JSON.parse(JSON.stringify(answer), ownAddresses);
  }
}
