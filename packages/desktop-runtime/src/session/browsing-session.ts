import { EventEmitter } from "node:events";
import type * as Electron from "electron";
import { createSchemes } from "../schemes/schemes";
import { whole } from "../whole";
import type { Partition } from "./partition-host";

type Surface =
  | "cookies"
  | "webRequest"
  | "protocol"
  | "fetch"
  | "clearStorageData"
  | "setPermissionCheckHandler"
  | "setPermissionRequestHandler"
  | "setDisplayMediaRequestHandler";

type Handler<Setter extends keyof Electron.Session> = Electron.Session[Setter] extends (
  handler: infer Each,
  ...rest: never[]
) => void
  ? Each
  : never;

/** What the pages of a window share with the shell's own requests: cookies, hooks, schemes and rights. */
export class BrowsingSession extends EventEmitter implements Pick<Electron.Session, Surface> {
  readonly partition: Partition;
  readonly schemes = createSchemes();
  permissionCheck: Handler<"setPermissionCheckHandler"> = null;
  permissionRequest: Handler<"setPermissionRequestHandler"> = null;
  displayMediaRequest: Handler<"setDisplayMediaRequestHandler"> = null;

  constructor(partition: Partition) {
    super();
    this.partition = partition;
  }

  get cookies() {
    return whole<Electron.Cookies>(this.partition.cookies);
  }

  get webRequest() {
    return whole<Electron.WebRequest>(this.partition.hooks.shell);
  }

  get protocol() {
    return whole<Electron.Protocol>(this.schemes);
  }

  /** Schemes that the application answers itself are answered here too, unless it wants the network. */
  async fetch(
    input: string | Request,
    init?: RequestInit & { bypassCustomProtocolHandlers?: boolean },
  ): Promise<Response> {
    const request = new Request(input, init);
    const handler = init?.bypassCustomProtocolHandlers ? null : this.schemes.handlerOf(request.url);
    return handler ? handler(request) : this.partition.fetch(request);
  }

  clearStorageData(): Promise<void> {
    return this.partition.clear();
  }

  setPermissionCheckHandler(handler: Handler<"setPermissionCheckHandler">): void {
    this.permissionCheck = handler;
  }

  setPermissionRequestHandler(handler: Handler<"setPermissionRequestHandler">): void {
    this.permissionRequest = handler;
  }

  setDisplayMediaRequestHandler(handler: Handler<"setDisplayMediaRequestHandler">): void {
    this.displayMediaRequest = handler;
  }
}
