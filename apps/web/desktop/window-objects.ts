import type { WindowObjects } from "@rurove/desktop-contract/window-objects";

// The shell puts them there before the first script runs; what comes later is none of its own.
const found = globalThis as Partial<WindowObjects>;
export const localApi = found.ruroveLocalApi ?? null;
export const downloads = found.ruroveDownloads ?? null;
export const updateReminder = found.ruroveUpdateReminder ?? null;
