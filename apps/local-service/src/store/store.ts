import { mkdir, readFile, rename, writeFile } from "node:fs/promises";
import { dirname } from "node:path";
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
import { createTable, type Table } from "./table";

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

const SAVE_DELAY_MS = 500;
/** What goes on by itself changes something every few seconds, and may be lost in a crash. */
const BACKGROUND_SAVE_DELAY_MS = 5_000;

export type Store = Awaited<ReturnType<typeof openStore>>;

/** Rows live in memory and are written to one file shortly after each change. */
export async function openStore(file: string) {
  const tables = createTables();
  const entries = Object.entries(tables) as [string, Table<{ id: string }>][];

  const saved = await readFile(file, "utf8").catch((error: NodeJS.ErrnoException) => {
    if (error.code === "ENOENT") return null;
    throw error;
  });
  if (saved !== null) {
    const rows = JSON.parse(saved);
    for (const [name, table] of entries) table.fill(rows[name] ?? []);
  }

  let timer: NodeJS.Timeout | null = null;
  let due = 0;
  let writing: Promise<void> = Promise.resolve();

  const write = async () => {
    const text = JSON.stringify(Object.fromEntries(entries.map(([name, table]) => [name, table.all()])));
    await mkdir(dirname(file), { recursive: true });
    // Renaming replaces the file in one step: a crash leaves the old state or the new one, never half of it.
    await writeFile(`${file}.new`, text, { mode: 0o600 });
    await rename(`${file}.new`, file);
  };

  const save = () => {
    if (timer) clearTimeout(timer);
    timer = null;
    writing = writing.catch(() => {}).then(write);
    return writing;
  };

  return {
    ...tables,
    isNew: saved === null,
    /** Requests and timers call it by themselves. */
    changed(how: "by a request" | "in the background") {
      const delay = how === "by a request" ? SAVE_DELAY_MS : BACKGROUND_SAVE_DELAY_MS;
      if (timer && due <= Date.now() + delay) return;
      if (timer) clearTimeout(timer);
      due = Date.now() + delay;
      timer = setTimeout(() => void save().catch((error) => console.error("State not saved:", error)), delay);
    },
    clear() {
      for (const [, table] of entries) table.fill([]);
    },
    save,
  };
}
