import type * as Electron from "electron";

type Handler = (request: Request) => Response | Promise<Response>;

/** The schemes that one session answers itself. */
export const createSchemes = () => {
  const handlers = new Map<string, Handler>();
  return {
    handle(scheme: string, handler: Handler) {
      if (handlers.has(scheme)) throw new Error(`The scheme ${scheme} is handled already`);
      handlers.set(scheme, handler);
    },
    unhandle(scheme: string) {
      handlers.delete(scheme);
    },
    isProtocolHandled: (scheme: string) => handlers.has(scheme),
    /** Null when nobody answers for this address. */
    handlerOf: (url: string): Handler | null => handlers.get(url.slice(0, url.indexOf(":"))) ?? null,
  } satisfies Partial<Electron.Protocol> & Record<"handlerOf", unknown>;
};

export type Schemes = ReturnType<typeof createSchemes>;
