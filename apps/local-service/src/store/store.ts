import { createHash } from "node:crypto";
import { readdirSync, readFileSync } from "node:fs";
import { type FileHandle, mkdir, open, readFile, rename, writeFile } from "node:fs/promises";
import { dirname } from "node:path";
import { setImmediate } from "node:timers/promises";
import { ITEM_FIELDS } from "@rurove/api-client/item-fields";
import type { Bot } from "./records/bots";
import type { Binding } from "./records/connectors";
import type { Conversation } from "./records/conversations";
import type { CsvExport, Delivery, DeliveryPlan } from "./records/deliveries";
import type { Folder } from "./records/folders";
import type { GlossaryTerm } from "./records/glossary";
import type { Meeting } from "./records/meetings";
import type { Generation, Minutes, Rating, Translation } from "./records/minutes";
import type { BrowserFlow, Member, Organisation, SignIn, User } from "./records/people";
import type { AudioRecording } from "./records/recordings";
import type { SavedItem } from "./records/saved-items";
import type { Share } from "./records/shares";
import type { MinutesTemplate } from "./records/templates";
import { createTable } from "./table";

/** Everything the service knows. A new kind of record gets a type under `records/` and a line here. */
const createTables = () => ({
  organisations: createTable<Organisation>(),
  users: createTable<User>(),
  members: createTable<Member>(),
  signIns: createTable<SignIn>(),
  flows: createTable<BrowserFlow>(),
  folders: createTable<Folder>(),
  terms: createTable<GlossaryTerm>(),
  templates: createTable<MinutesTemplate>(),
  meetings: createTable<Meeting>(),
  recordings: createTable<AudioRecording>(),
  minutes: createTable<Minutes>(),
  generations: createTable<Generation>(),
  translations: createTable<Translation>(),
  ratings: createTable<Rating>(),
  conversations: createTable<Conversation>(),
  bots: createTable<Bot>(),
  savedItems: createTable<SavedItem>(),
  bindings: createTable<Binding>(),
  shares: createTable<Share>(),
  deliveries: createTable<Delivery>(),
  deliveryPlans: createTable<DeliveryPlan>(),
  csvExports: createTable<CsvExport>(),
  answers: createTable<StoredAnswer>(),
});

/** What a request with a key of its own was answered, see `answerOnce`. */
export interface StoredAnswer {
  id: string;
  answer: unknown;
}

/** Of the records as this code describes them: data of another version would be read wrongly. */
const dataVersion = (): string => {
  const records = new URL("./records/", import.meta.url);
  const sources = readdirSync(records).map((name) => new URL(name, records));
  // Those of minutes take the fields of their items from the client's.
  const digest = createHash("sha256").update(ITEM_FIELDS.join());
  for (const source of [new URL(import.meta.url), ...sources]) digest.update(readFileSync(source));
  return digest.digest("hex").slice(0, 16);
};

/** One line, so that of a write that was broken off nothing counts. */
const batch = (changes: string[]): string => `[${changes.join()}]\n`;

export type Store = Awaited<ReturnType<typeof openStore>>;

/**
 * Rows live in memory. The file begins with all of them as they were at the start, and the changes since then follow:
 * however large a row is, little has to be written for each, and a killed process loses only what nobody was answered
 * yet. A write is as good as on disk, since the system outlives the process.
 */
export async function openStore(file: string) {
  const version = dataVersion();
  let changes: string[] = [];
  /** The next write puts the present rows in place of everything in the file. */
  let beginsAnew = true;
  let journal: FileHandle | null = null;

  const all = createTables();
  const entries = Object.entries(all);
  for (const [table, { listen }] of entries) {
    listen((change) => {
      if (!beginsAnew) changes.push(JSON.stringify({ table, ...change }));
    });
  }

  const read = async (): Promise<boolean> => {
    const saved = await readFile(file, "utf8").catch((error: NodeJS.ErrnoException) => {
      if (error.code === "ENOENT") return null;
      throw error;
    });
    if (saved === null) return false;
    const [first = "", ...lines] = saved.slice(0, saved.lastIndexOf("\n")).split("\n");
    if (first !== JSON.stringify({ version })) {
      console.warn("The stored data is of another version of the service: beginning anew.");
      return false;
    }
    for (const { table, ...change } of lines.flatMap((line) => JSON.parse(line))) {
      all[table as keyof typeof all].repeat(change);
    }
    return true;
  };
  const isNew = !(await read());

  const writeAll = async (): Promise<void> => {
    await journal?.close();
    journal = null;
    const rows = entries.flatMap(([table, { table: rows }]) =>
      rows.all().map((row) => JSON.stringify({ table, row })),
    );
    beginsAnew = false;
    await mkdir(dirname(file), { recursive: true });
    // Renaming replaces the file in one step: a crash leaves the old state or the new one, never half of it.
    await writeFile(`${file}.new`, `${JSON.stringify({ version })}\n${batch(rows)}`, { mode: 0o600 });
    await rename(`${file}.new`, file);
    journal = await open(file, "a");
  };

  const write = async (): Promise<void> => {
    const waiting = changes;
    changes = [];
    try {
      if (beginsAnew || !journal) await writeAll();
      else await journal.appendFile(batch(waiting));
    } catch (error) {
      // Nobody knows how much of it has arrived.
      beginsAnew = true;
      throw error;
    }
  };

  let writing: Promise<void> = Promise.resolve();
  let next: Promise<void> | null = null;
  /** Resolves when every change so far is kept. What happens during one write goes into the next, all together. */
  const saved = (): Promise<void> => {
    if (changes.length === 0 && !beginsAnew) return writing;
    next ??= writing
      .catch(() => {})
      // What belongs together is done by then: a deed, and the answer by which its repetition is known.
      .then(() => setImmediate())
      .then(() => {
        next = null;
        writing = write();
        return writing;
      });
    return next;
  };

  return {
    ...(Object.fromEntries(entries.map(([name, { table }]) => [name, table])) as {
      [Name in keyof typeof all]: (typeof all)[Name]["table"];
    }),
    isNew,
    clear() {
      for (const [, { clear }] of entries) clear();
      changes = [];
      beginsAnew = true;
    },
    saved,
    async close() {
      await saved();
      await journal?.close();
    },
  };
}
