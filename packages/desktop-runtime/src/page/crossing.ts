/**
 * Calls between a page's own world and its bridge world. Both see the same detached element, which no script of
 * the page ever gets; an event on it clones its detail into the other world. Functions and promises stay in the
 * world they come from and cross as numbers.
 */

type Token =
  | readonly ["value", unknown]
  | readonly ["list", Token[]]
  | readonly ["record", (readonly [string, Token])[]]
  | readonly ["function", number]
  | readonly ["promise", number];

type Message =
  | { kind: "expose"; name: string; value: Token }
  | { kind: "call"; id: number; args: readonly Token[] }
  | { kind: "return"; value: Token }
  | { kind: "throw"; message: string }
  | { kind: "settle"; id: number; value: Token }
  | { kind: "reject"; id: number; message: string }
  /** Nobody can call a function any more. */
  | { kind: "drop"; id: number }
  /** What was just said could not be copied. */
  | { kind: "unread" };

export interface Side {
  /** Name of the events that this side sends, and of those that it hears. */
  readonly says: string;
  readonly hears: string;
  /** The other side offers something. */
  receive?(name: string, value: unknown): void;
}

/** Offers a value to the other side. */
export type Expose = (name: string, value: unknown) => void;

type AnyFunction = (...args: unknown[]) => unknown;

// Taken before any script of the page can put something else in their place.
const { apply } = Reflect;
const { dispatchEvent, addEventListener } = EventTarget.prototype;
const NativeEvent = CustomEvent;
const copy = structuredClone;
/** Null for what cannot be copied. */
const readDetail = Object.getOwnPropertyDescriptor(CustomEvent.prototype, "detail")
  ?.get as () => Message | null;

const NOTHING: Token = ["value", undefined];
const NOT_CLONEABLE = "An object could not be cloned.";

const textOf = (error: unknown) => String((error as Error)?.message ?? error);

const isPlain = (value: object) => {
  const prototype = Object.getPrototypeOf(value);
  return prototype === null || Object.getPrototypeOf(prototype) === null;
};

export const createCrossing = (element: Element, side: Side): Expose => {
  const functions = new Map<number, AnyFunction>();
  // What a page subscribes with holds on to all that the page has shown.
  const callers = new FinalizationRegistry<number>((id) => say({ kind: "drop", id }));
  const promises = new Map<number, { resolve(value: unknown): void; reject(error: Error): void }>();
  let lastId = 0;
  let answer: Message | undefined;
  let unread = false;

  /** False when the other side could not read it. */
  const say = (message: Message): boolean => {
    unread = false;
    apply(dispatchEvent, element, [new NativeEvent(side.says, { detail: message })]);
    const heard = !unread;
    unread = false;
    return heard;
  };

  /** A new one each time: the other side drops each by itself. */
  const numberOf = (value: AnyFunction): number => {
    lastId += 1;
    functions.set(lastId, value);
    return lastId;
  };

  /** What contains itself crosses as it is: the copy of a token that stands in two places does so too. */
  const pack = (value: unknown, packed = new Map<object, Token>()): Token => {
    if (typeof value === "function") return ["function", numberOf(value as AnyFunction)];
    if (typeof value !== "object" || value === null) return ["value", value];
    const known = packed.get(value);
    if (known) return known;
    if (value instanceof Promise) return packPromise(value);
    if (Array.isArray(value)) {
      const members: Token[] = [];
      packed.set(value, ["list", members]);
      for (const member of value) members.push(pack(member, packed));
    } else if (isPlain(value)) {
      const members: (readonly [string, Token])[] = [];
      packed.set(value, ["record", members]);
      for (const [key, member] of Object.entries(value)) members.push([key, pack(member, packed)]);
    } else {
      // Bytes, blobs and the like are cloned as they are.
      packed.set(value, ["value", value]);
    }
    return packed.get(value) as Token;
  };

  const packPromise = (promise: Promise<unknown>): Token => {
    lastId += 1;
    const id = lastId;
    promise
      .then((result) => {
        if (!say({ kind: "settle", id, value: pack(result) })) throw new TypeError(NOT_CLONEABLE);
      })
      .catch((error) => say({ kind: "reject", id, message: textOf(error) }));
    return ["promise", id];
  };

  const unpack = (token: Token, unpacked = new Map<Token, object>()): unknown => {
    const known = unpacked.get(token);
    if (known) return known;
    switch (token[0]) {
      case "value":
        return token[1];
      case "list": {
        const list: unknown[] = [];
        unpacked.set(token, list);
        for (const member of token[1]) list.push(unpack(member, unpacked));
        return list;
      }
      case "record": {
        const record = {};
        unpacked.set(token, record);
        for (const [key, member] of token[1])
          Object.defineProperty(record, key, {
            value: unpack(member, unpacked),
            writable: true,
            enumerable: true,
            configurable: true,
          });
        return record;
      }
      case "function": {
        const caller = (...args: unknown[]) => call(token[1], args);
        callers.register(caller, token[1]);
        return caller;
      }
      case "promise":
        return new Promise((resolve, reject) => promises.set(token[1], { resolve, reject }));
    }
  };

  /** An argument that cannot cross arrives as nothing: whoever is called answers for what it gets. */
  const packArgument = (value: unknown, isCertain: boolean): Token => {
    try {
      const token = pack(value);
      if (!isCertain) copy(token);
      return token;
    } catch {
      return NOTHING;
    }
  };

  /** The other side answers before the event has been dispatched to its end. */
  const call = (id: number, args: unknown[]): unknown => {
    answer = undefined;
    const attempt = (isCertain: boolean) =>
      say({ kind: "call", id, args: args.map((each) => packArgument(each, isCertain)) });
    // To try every argument first would copy large ones twice.
    if (!attempt(true)) attempt(false);
    const given = answer as Message | undefined;
    if (given?.kind === "return") return unpack(given.value);
    throw new Error(given?.kind === "throw" ? given.message : "The other side does not answer");
  };

  const settle = (id: number) => {
    const promise = promises.get(id);
    promises.delete(id);
    return promise;
  };

  const hear = (message: Message | null) => {
    switch (message?.kind) {
      case undefined:
        say({ kind: "unread" });
        break;
      case "unread":
        unread = true;
        break;
      case "return":
      case "throw":
        answer = message;
        break;
      case "call":
        try {
          const result = functions.get(message.id)?.(...message.args.map((each) => unpack(each)));
          if (!say({ kind: "return", value: pack(result) })) throw new TypeError(NOT_CLONEABLE);
        } catch (error) {
          say({ kind: "throw", message: textOf(error) });
        }
        break;
      case "settle":
        settle(message.id)?.resolve(unpack(message.value));
        break;
      case "reject":
        settle(message.id)?.reject(new Error(message.message));
        break;
      case "drop":
        functions.delete(message.id);
        break;
      case "expose":
        side.receive?.(message.name, unpack(message.value));
    }
  };

  apply(addEventListener, element, [side.hears, (event: Event) => hear(apply(readDetail, event, []))]);
  return (name, value) => say({ kind: "expose", name, value: pack(value) });
};
