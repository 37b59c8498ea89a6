import { afterEach, beforeEach } from "vitest";
import { type Desk, prepareDesk } from "../workbench/application/desk";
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
    await fresh.desk.dispose();
    fresh.voice.end();
  });
  return fresh;
};
