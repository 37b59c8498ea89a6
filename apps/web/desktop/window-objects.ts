import type { WindowObjects } from "@rurove/desktop-contract/window-objects";

// The shell puts them there before the first script runs. Tests of single parts do without.
export const {
  ruroveLocalApi: localApi,
  ruroveDownloads: downloads,
  ruroveUpdateReminder: updateReminder,
} = globalThis as unknown as WindowObjects;
