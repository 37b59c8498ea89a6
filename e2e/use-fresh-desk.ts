import { afterEach, beforeEach } from "vitest";
import { type Desk, prepareDesk } from "../workbench/application/desk";
import { explainFailures } from "./explain-failures";
import { startVoice } from "./start-voice";
import { listenForTones } from "./written-lines";

type Voice = Awaited<ReturnType<typeof startVoice>>;

/** A desk and a voice for each test: for those that leave nothing behind that another one could use. */
export const useFreshDesk = () => {
  const fresh = {} as { desk: Desk; voice: Voice };
  beforeEach(async () => {
    fresh.desk = await prepareDesk();
    fresh.voice = await startVoice(fresh.desk.folder);
    await listenForTones(fresh.desk);
  });
  afterEach(async () => {
    const { desk, voice }: Partial<typeof fresh> = fresh;
    // The next test may fail before it has its own.
    Object.assign(fresh, { desk: undefined, voice: undefined });
    await desk?.dispose();
    voice?.end();
  });
  explainFailures(() => fresh.desk);
  return fresh;
};
