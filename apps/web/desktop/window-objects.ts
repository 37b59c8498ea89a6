import type { BotStreams } from "@rurove/desktop-contract/bot-stream";
import type { DesktopDownloads } from "@rurove/desktop-contract/downloads";
import type { LocalApi } from "@rurove/desktop-contract/local-api";
import type { DesktopUpdateReminder } from "@rurove/desktop-contract/update-reminder";

interface WindowObjects {
  ruroveLocalApi?: LocalApi & BotStreams;
  ruroveDownloads?: DesktopDownloads;
  ruroveUpdateReminder?: DesktopUpdateReminder;
}

// The shell puts them there before the first script runs; what comes later is none of its own.
const found = globalThis as WindowObjects;
export const localApi: (LocalApi & BotStreams) | null = found.ruroveLocalApi ?? null;
export const downloads: DesktopDownloads | null = found.ruroveDownloads ?? null;
export const updateReminder: DesktopUpdateReminder | null = found.ruroveUpdateReminder ?? null;
