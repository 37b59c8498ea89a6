import type { StoredKey } from "./stored-key";
import { textStore } from "./stored-text";

/** What this computer remembers for its member. */
export interface StoredChoice<Value, Key extends StoredKey = StoredKey> {
  readonly key: Key;
  /**
   * Completes what another version has stored, an older or a newer one; null: nothing is. What is missing or unknown
   * costs only itself.
   */
  read(stored: string | null): Value;
  /** Null forgets it. */
  write(value: Value): string | null;
}

const texts = textStore(() => localStorage);

export const readChoice = <Value>({ key, read }: StoredChoice<Value>, whose = ""): Value =>
  read(texts.read(key + whose));

export const storeChoice = <Value>({ key, write }: StoredChoice<Value>, value: Value, whose = ""): void =>
  texts.store(key + whose, write(value));

export const storedChoice = <Value, Key extends StoredKey>(
  key: Key,
  read: (stored: string | null) => Value,
  write: (value: Value) => string | null = (value) => (value === null ? null : String(value)),
): StoredChoice<Value, Key> => ({ key, read, write });

export const storedText = <Key extends StoredKey>(key: Key) =>
  storedChoice(key, (stored): string | null => stored);

export const storedOption = <
  Key extends StoredKey,
  const Option extends string | number,
  Usual extends Option | null,
>(
  key: Key,
  options: readonly Option[],
  usual: Usual,
) => storedChoice(key, (stored) => options.find((option) => String(option) === stored) ?? usual);

export const storedSwitch = <Key extends StoredKey>(
  key: Key,
  usual: boolean,
  { on, off }: { on: string; off: string },
) =>
  storedChoice(
    key,
    (stored) => (usual ? stored !== off : stored === on),
    (isOn) => (isOn ? on : off),
  );

/** The members of what was stored as JSON; none where it is something else. */
export function storedMembers(stored: string | null): Partial<Record<string, unknown>> {
  try {
    return Object(JSON.parse(stored ?? ""));
  } catch {
    return {};
  }
}

/** A choice of several parts, put together from those that were stored. */
export const storedParts = <Value, Key extends StoredKey>(
  key: Key,
  read: (own: Partial<Record<string, unknown>>) => Value,
) => storedChoice(key, (stored) => read(storedMembers(stored)), JSON.stringify);

/** Boxes as they were ticked the last time */
export const storedTicks = <Box extends string, Key extends StoredKey>(
  key: Key,
  usual: Readonly<Record<Box, boolean>>,
) =>
  storedParts(key, (own) => {
    const ticks: Record<Box, boolean> = { ...usual };
    for (const box in usual) {
      const tick = own[box];
      if (typeof tick === "boolean") ticks[box] = tick;
    }
    return ticks;
  });
