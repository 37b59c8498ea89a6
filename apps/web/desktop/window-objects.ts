import type { LocalApi } from "@rurove/desktop-contract/local-api";

export type SettledDownload =
  | { kind: "saved"; id: string; name: string }
  | { kind: "failed"; reason: "interrupted" | "refused"; name: string | null };

export interface DownloadNoticeFacade {
  onSettled(listener: (download: SettledDownload) => void): () => void;
  /** "expired" also stands for every failure. */
  act(id: string, action: "open" | "reveal"): Promise<"done" | "missing" | "expired">;
}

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
  ruroveLocalApi?: LocalApi;
  ruroveDownloads?: DownloadNoticeFacade;
  ruroveUpdateReminder?: UpdateReminderFacade;
}

// The shell puts them there before the first script runs; what comes later is none of its own.
const found = globalThis as WindowObjects;
export const localApi: LocalApi | null = found.ruroveLocalApi ?? null;
export const downloads: DownloadNoticeFacade | null = found.ruroveDownloads ?? null;
export const updateReminder: UpdateReminderFacade | null = found.ruroveUpdateReminder ?? null;
