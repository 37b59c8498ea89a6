import type { GetICUArgs } from "@schummar/icu-type-parser";
import type { ReactNode } from "react";
import type { MessageCatalog } from "./catalog";
import { isolateWords } from "./isolate-words";
import type { EnglishMessages } from "./main-window/en";
import type { Messages } from "./main-window/ja";
import type { MessageGroup, MessageKey, MessagesAt } from "./message-keys";

type Value = string | number;
/** Values go into the text as they are: a name that looks like markup stays a name. */
export type MessageValues = Record<string, Value>;
export type RichMessageValues = Record<string, Value | ((chunks: ReactNode) => ReactNode)>;

declare const known: unique symbol;
/** A key put together at run time that `has` found in the catalog. */
export type KnownMessageKey = string & { readonly [known]: true };

type ArgumentsAt<Catalog, Path extends string> = Catalog extends Catalog
  ? keyof GetICUArgs<MessagesAt<Catalog, Path> & string>
  : never;
/** The names in the braces of a text. */
type ArgumentsOf<Group extends string, Key extends string> = Key extends Key
  ? ArgumentsAt<Messages | EnglishMessages, Group extends "" ? Key : `${Group}.${Key}`> & string
  : never;
type Values<Names extends string> = [Names] extends [never]
  ? [values?: MessageValues]
  : [values: Record<Names, Value> & MessageValues];

type Say<Keys extends string, Group extends string> = <Key extends Keys | KnownMessageKey>(
  key: Key,
  ...values: Key extends KnownMessageKey ? [values?: MessageValues] : Values<ArgumentsOf<Group, Key>>
) => string;

interface TranslatorFor<Keys extends string, Group extends string> extends Say<Keys, Group> {
  /** For what is saved, copied or sent. On pages invisible marks keep the direction of the values to themselves. */
  plain: Say<Keys, Group>;
  /** The text with its tags drawn by the renderers that the values name. */
  rich(key: Keys, values: RichMessageValues): ReactNode;
  /** Whether the catalog holds a message for a code that comes from outside. */
  has(key: string): key is KnownMessageKey;
}

export type Translator<Group extends MessageGroup | "" = ""> = TranslatorFor<MessageKey<Group>, Group>;

/** What the message runtime offers, before keys are checked. */
interface RuntimeTranslator {
  (key: string, values?: MessageValues): string;
  rich(key: string, values: RichMessageValues): ReactNode;
}

/** Binds the runtime's translator to a group; the callers give the result the type of that group. */
export function bindTranslator(runtime: RuntimeTranslator, messages: MessageCatalog, group: string): unknown {
  const pathOf = (key: string) => (group ? `${group}.${key}` : key);
  const plain = (key: string, values?: MessageValues) => runtime(pathOf(key), values);
  return Object.assign((key: string, values?: MessageValues) => plain(key, values && isolated(values)), {
    plain,
    rich: (key: string, values: RichMessageValues) => runtime.rich(pathOf(key), isolated(values)),
    // The runtime's own test also says yes to groups and to names that every object inherits.
    has: (key: string) => typeof findMessage(messages, pathOf(key)) === "string",
  });
}

const isolated = <Values extends RichMessageValues>(values: Values): Values =>
  Object.fromEntries(
    Object.entries(values).map(([name, value]) => [
      name,
      typeof value === "string" ? isolateWords(value) : value,
    ]),
  ) as Values;

function findMessage(messages: MessageCatalog, path: string) {
  let found: MessageCatalog | string | undefined = messages;
  for (const key of path.split("."))
    found = typeof found === "object" && Object.hasOwn(found, key) ? found[key] : undefined;
  return found;
}

/** The application shows the key and goes on; a test fails. */
export function onMessageError(error: Error): void {
  if (process.env.NODE_ENV === "test") throw error;
}

/** Replaced by its value when the pages are bundled. */
declare const process: { env: { NODE_ENV?: string } };
