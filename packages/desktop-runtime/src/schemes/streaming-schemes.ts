import type * as Electron from "electron";

/** Schemes whose answers a page may take piece by piece, such as recordings; the same for all sessions. */
export const streamingSchemes: string[] = [];

export const protocol = {
  // Our schemes have every other privilege without asking.
  registerSchemesAsPrivileged(schemes: Electron.CustomScheme[]) {
    streamingSchemes.push(
      ...schemes.filter(({ privileges }) => privileges?.stream).map(({ scheme }) => scheme),
    );
  },
} satisfies Partial<Electron.Protocol>;
