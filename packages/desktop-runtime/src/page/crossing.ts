/**
 * Calls between a page's own world and its bridge world. Both see the same detached element, which no script of
 * the page ever gets; an event on it clones its detail into the other world. Functions and promises stay in the
 * world they come from and cross as numbers.
 */

type Token =
  | readonly ["value", unknown]
  | readonly ["list", readonly Token[]]
  | readonly ["record", readonly (readonly [string, Token])[]]
  | readonly ["function", number]
  | readonly ["promise", number];

type Message =
  | { kind: "expose"; name: string; value: Token }
  | { kind: "call"; id: number; args: readonly Token[] }
  | { kind: "return"; value: Token }
  | { kind: "throw"; message: string }
  | { kind: "settle"; id: number; value: Token }
  | { kind: "reject"; id: number; message: string };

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
const readDetail = Object.getOwnPropertyDescriptor(CustomEvent.prototype, "detail")?.get as () => Message;

const textOf = (error: unknown) => String((error as Error)?.message ?? error);

const isPlain = (value: object) => {
  const prototype = Object.getPrototypeOf(value);
  return prototype === null || Object.getPrototypeOf(prototype) === null;
};

export const createCrossing = (element: Element, side: Side): Expose => {
  const functions = new Map<number, AnyFunction>();
  const numbers = new Map<AnyFunction, number>();
  const promises = new Map<number, { resolve(value: unknown): void; reject(error: Error): void }>();
  let lastId = 0;
  let answer: Message | undefined;

  const say = (message: Message) => {
    apply(dispatchEvent, element, [new NativeEvent(side.says, { detail: message })]);
  };

  const numberOf = (value: AnyFunction): number => {
    const known = numbers.get(value);
    if (known !== undefined) return known;
    lastId += 1;
    numbers.set(value, lastId);
    functions.set(lastId, value);
    return lastId;
  };

  const pack = (value: unknown): Token => {
    if (typeof value === "function") return ["function", numberOf(value as AnyFunction)];
    if (typeof value !== "object" || value === null) return ["value", value];
    if (value instanceof Promise) {
      lastId += 1;
      const id = lastId;
      value.then(
        (result) => say({ kind: "settle", id, value: pack(result) }),
        (error) => say({ kind: "reject", id, message: textOf(error) }),
      );
      return ["promise", id];
    }
    if (Array.isArray(value)) return ["list", value.map(pack)];
    // Bytes, blobs and the like are cloned as they are.
    if (!isPlain(value)) return ["value", value];
    return ["record", Object.entries(value).map(([key, member]) => [key, pack(member)] as const)];
  };

  const unpack = (token: Token): unknown => {
    switch (token[0]) {
      case "value":
        return token[1];
      case "list":
        return token[1].map(unpack);
      case "record":
        return Object.fromEntries(token[1].map(([key, member]) => [key, unpack(member)]));
      case "function":
        return (...args: unknown[]) => call(token[1], args);
      case "promise":
        return new Promise((resolve, reject) => promises.set(token[1], { resolve, reject }));
    }
  };

  /** The other side answers before the event has been dispatched to its end. */
  const call = (id: number, args: unknown[]): unknown => {
    answer = undefined;
    say({ kind: "call", id, args: args.map(pack) });
    const given = answer as Message | undefined;
    if (given?.kind === "return") return unpack(given.value);
    throw new Error(given?.kind === "throw" ? given.message : "The other side does not answer");
  };

  const settle = (id: number) => {
    const promise = promises.get(id);
    promises.delete(id);
    return promise;
  };

  const hear = (message: Message) => {
    switch (message.kind) {
      case "return":
      case "throw":
        answer = message;
        break;
      case "call":
        try {
          const result = functions.get(message.id)?.(...message.args.map(unpack));
          say({ kind: "return", value: pack(result) });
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
      case "expose":
        side.receive?.(message.name, unpack(message.value));
    }
  };

  apply(addEventListener, element, [side.hears, (event: Event) => hear(apply(readDetail, event, []))]);
  return (name, value) => say({ kind: "expose", name, value: pack(value) });
};
