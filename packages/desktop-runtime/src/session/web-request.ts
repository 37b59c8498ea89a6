import type * as Electron from "electron";
import type { HeaderMap } from "./headers";

type Listener<Details, Answer> = (details: Details, callback: (answer: Answer) => void) => void;

const pattern = (url: string) =>
  url === "<all_urls>"
    ? /^/
    : new RegExp(`^${url.replace(/[.+?^${}()|[\]\\]/g, "\\$&").replaceAll("*", ".*")}$`);

/** One listener, as on the platform: a later one takes the place of the earlier. */
const createHook = <Details extends { url: string }, Answer = void>() => {
  let urls: RegExp[] | null = null;
  let current: Listener<Details, Answer> | null = null;
  const listenerFor = ({ url }: Details) => (!urls || urls.some((each) => each.test(url)) ? current : null);

  return {
    listen(
      ...args:
        | [listener: Listener<Details, Answer> | null]
        | [filter: Electron.WebRequestFilter, listener: Listener<Details, Answer> | null]
    ) {
      const [filter, listener] = args.length === 2 ? args : [null, args[0]];
      urls = filter?.urls.map(pattern) ?? null;
      current = listener;
    },
    /** The answer may take its time. */
    ask: (details: Details) =>
      new Promise<Answer | undefined>((resolve) => {
        const listener = listenerFor(details);
        if (listener) listener(details, resolve);
        else resolve(undefined);
      }),
    tell: (details: Details) => listenerFor(details)?.(details, () => {}),
  };
};

/**
 * The request hooks of one partition: `shell` is the platform's interface to them, the other members are for
 * whoever carries a request out.
 */
export const createRequestHooks = () => {
  const beforeRequest = createHook<Electron.OnBeforeRequestListenerDetails, Electron.CallbackResponse>();
  const headersReceived = createHook<
    Electron.OnHeadersReceivedListenerDetails,
    Electron.HeadersReceivedResponse
  >();
  const beforeRedirect = createHook<Electron.OnBeforeRedirectListenerDetails>();
  const completed = createHook<Electron.OnCompletedListenerDetails>();
  const errorOccurred = createHook<Electron.OnErrorOccurredListenerDetails>();
  let lastId = 0;

  return {
    /** Names one request in the details of all its events. */
    nextId: () => ++lastId,

    shell: {
      onBeforeRequest: beforeRequest.listen,
      onHeadersReceived: headersReceived.listen,
      onBeforeRedirect: beforeRedirect.listen,
      onCompleted: completed.listen,
      onErrorOccurred: errorOccurred.listen,
    } satisfies Partial<Electron.WebRequest>,

    /** False when the request must not leave. */
    allows: async (details: Electron.OnBeforeRequestListenerDetails): Promise<boolean> =>
      !(await beforeRequest.ask(details))?.cancel,

    /** The headers to go on with, or null when the response must be dropped. */
    async amend(details: Electron.OnHeadersReceivedListenerDetails): Promise<HeaderMap | null> {
      const answer = await headersReceived.ask(details);
      if (answer?.cancel) return null;
      return Object.fromEntries(
        Object.entries(answer?.responseHeaders ?? details.responseHeaders ?? {}).map(([name, value]) => [
          name,
          [value].flat(),
        ]),
      );
    },

    redirected: beforeRedirect.tell,
    completed: completed.tell,
    failed: errorOccurred.tell,
  };
};

export type RequestHooks = ReturnType<typeof createRequestHooks>;
