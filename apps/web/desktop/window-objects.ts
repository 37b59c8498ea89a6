import type { BotStreams } from "@rurove/desktop-contract/bot-stream";
import type { DesktopDownloads } from "@rurove/desktop-contract/downloads";
import type { LocalApi } from "@rurove/desktop-contract/local-api";

export interface UpdateReminderState {
  popup: boolean;
  entry: boolean;
  /** The new version must be installed by hand. */
  download?: true;
}

export interface UpdateReminderFacade {
  read(): Promise<UpdateReminderState>;
  onState(listener: (state: UpdateReminderState) => void): () => void;
  act(action: "restart" | "later"): void;
}

interface WindowObjects {
  ruroveLocalApi?: LocalApi & BotStreams;
  ruroveDownloads?: DesktopDownloads;
  ruroveUpdateReminder?: UpdateReminderFacade;
}

// The shell puts them there before the first script runs; what comes later is none of its own.
const found = globalThis as WindowObjects;
export const localApi: (LocalApi & BotStreams) | null = found.ruroveLocalApi ?? null;
export const downloads: DesktopDownloads | null = found.ruroveDownloads ?? null;
export const updateReminder: UpdateReminderFacade | null = found.ruroveUpdateReminder ?? null;
