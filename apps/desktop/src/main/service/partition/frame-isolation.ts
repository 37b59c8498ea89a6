import type { HeadersReceivedResponse, OnHeadersReceivedListenerDetails, Session } from "electron";
import { writesCookie } from "./cookie-write";

/**
 * The one owner of a partition's response hooks: the platform gives each hook to a single listener. It puts
 * sub-frames into a sandbox, tells who is interested that a response writes the session cookie, and can hold such
 * responses back while the shell itself changes that cookie.
 */

const CHILD_FRAME_POLICY = "sandbox allow-scripts";
const POLICY_HEADER = "Content-Security-Policy";

type Headers = Record<string, string[]>;
export type PdfFrameProof = (details: OnHeadersReceivedListenerDetails) => boolean | Promise<boolean>;

export interface RequestObserver {
  /** A response of the service writes the session cookie. */
  authChanged(): void;
}

export interface CookieFenceLease {
  /** Responses with the session cookie that were already on their way have finished. */
  readonly ready: Promise<void>;
  /** A response with the session cookie arrived since and is being held. */
  changed(): boolean;
  /** Lets the held responses through, one after the other, and then frees the fence. */
  release(): Promise<void>;
}

interface HeldResponse {
  readonly id: number;
  readonly letThrough: () => void;
  /** Its request ended before the fence did. */
  dead: boolean;
}

interface FrameIsolation {
  key: { readonly origin: string; readonly cookie: string } | null;
  proof: PdfFrameProof | null;
  /** Responses that wrote the session cookie, ever. */
  writes: number;
  readonly observers: Set<RequestObserver>;
  /** Responses that write the session cookie and have not finished. */
  readonly inFlight: Map<number, { readonly done: Promise<void>; readonly finish: () => void }>;
  /** Present while the fence is held. */
  held: HeldResponse[] | null;
}

const isolations = new WeakMap<Session, FrameIsolation>();

const sandboxed = (headers: Headers): Headers => {
  const name =
    Object.keys(headers).find((key) => key.toLowerCase() === POLICY_HEADER.toLowerCase()) ?? POLICY_HEADER;
  return { ...headers, [name]: [...(headers[name] ?? []), CHILD_FRAME_POLICY] };
};

const track = ({ inFlight }: FrameIsolation, id: number): Promise<void> => {
  let finish = () => {};
  const done = new Promise<void>((resolve) => {
    finish = resolve;
  });
  inFlight.set(id, { done, finish });
  return done;
};

const finished = ({ inFlight, held }: FrameIsolation, id: number): void => {
  inFlight.get(id)?.finish();
  inFlight.delete(id);
  const waiting = held?.find((response) => response.id === id);
  if (waiting) waiting.dead = true;
};

const receive = (
  isolation: FrameIsolation,
  { id, url }: OnHeadersReceivedListenerDetails,
  responseHeaders: Headers,
  answer: (response: HeadersReceivedResponse) => void,
): void => {
  const { key, held, observers } = isolation;
  const letThrough = () => answer({ responseHeaders });
  if (!key || new URL(url).origin !== key.origin || !writesCookie(url, responseHeaders, key.cookie)) {
    letThrough();
    return;
  }
  isolation.writes += 1;
  for (const observer of [...observers]) {
    try {
      observer.authChanged();
    } catch {
      // The others must still hear of it.
    }
  }
  if (held) {
    held.push({ id, letThrough, dead: false });
  } else {
    void track(isolation, id);
    letThrough();
  }
};

const isolationOf = (partition: Session): FrameIsolation => {
  const existing = isolations.get(partition);
  if (existing) return existing;
  const isolation: FrameIsolation = {
    key: null,
    proof: null,
    writes: 0,
    observers: new Set(),
    inFlight: new Map(),
    held: null,
  };
  isolations.set(partition, isolation);

  const isPdfFrame = async (details: OnHeadersReceivedListenerDetails) => {
    try {
      return (await isolation.proof?.(details)) === true;
    } catch {
      return false;
    }
  };
  partition.webRequest.onHeadersReceived((details, answer) => {
    const headers = details.responseHeaders ?? {};
    if (details.resourceType !== "subFrame") return receive(isolation, details, headers, answer);
    void isPdfFrame(details).then((proven) =>
      receive(isolation, details, proven ? headers : sandboxed(headers), answer),
    );
  });
  partition.webRequest.onCompleted(({ id }) => finished(isolation, id));
  partition.webRequest.onErrorOccurred(({ id }) => finished(isolation, id));
  partition.webRequest.onBeforeRedirect(({ id }) => finished(isolation, id));
  return isolation;
};

/** Origin and cookie of a partition never change once they are known. */
const bind = (partition: Session, origin: string, cookie: string): FrameIsolation | null => {
  const isolation = isolationOf(partition);
  isolation.key ??= { origin, cookie };
  return isolation.key.origin === origin && isolation.key.cookie === cookie ? isolation : null;
};

export const installFrameIsolation = (partition: Session): void => {
  isolationOf(partition);
};

/** Lets one module vouch for the frames of the built-in PDF viewer, which does not run in a sandbox. */
export const bindNativePdfFrameProof = (partition: Session, proof: PdfFrameProof): (() => void) => {
  const isolation = isolationOf(partition);
  if (isolation.proof) throw new Error("Native PDF frame proof already owned");
  isolation.proof = proof;
  return () => {
    if (isolation.proof === proof) isolation.proof = null;
  };
};

export const observeRequests = (partition: Session, observer: RequestObserver): (() => void) => {
  const { observers } = isolationOf(partition);
  observers.add(observer);
  return () => observers.delete(observer);
};

/** Reads how many responses have written the cookie so far: an unchanged count means an untouched cookie. */
export const cookieResponseHistory = (
  partition: Session,
  apiOrigin: string,
  cookie: string,
): (() => number) => {
  const isolation = bind(partition, apiOrigin, cookie);
  if (!isolation) throw new Error("Cookie response fence key changed");
  return () => isolation.writes;
};

/** Takes the fence; fails while somebody else holds it. */
export const holdCookieResponses = (
  partition: Session,
  apiOrigin: string,
  cookie: string,
): CookieFenceLease => {
  const isolation = bind(partition, apiOrigin, cookie);
  if (!isolation || isolation.held) throw new Error("Cookie response fence already owned");
  const held: HeldResponse[] = [];
  isolation.held = held;
  const ready = Promise.all([...isolation.inFlight.values()].map(({ done }) => done)).then(() => {});

  const release = async () => {
    await ready;
    const failures: unknown[] = [];
    // Responses that arrive during the walk join the end of the queue and leave in the same pass.
    for (const response of held) {
      if (response.dead) continue;
      const done = track(isolation, response.id);
      try {
        response.letThrough();
        await done;
      } catch (failure) {
        failures.push(failure);
        finished(isolation, response.id);
      }
    }
    isolation.held = null;
    if (failures.length > 0) throw failures[0];
  };
  let released: Promise<void> | undefined;
  return {
    ready,
    changed: () => held.length > 0,
    release: () => {
      released ??= release();
      return released;
    },
  };
};
