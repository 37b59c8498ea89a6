import { farewellsHeard } from "./session/recorder-lease";
import { stopTranscribing } from "./transcribe-kept-sound";

/** Before somebody records here: the service lets a member record one meeting at a time. */
export const freeRecorder = async (): Promise<void> => {
  await stopTranscribing();
  await farewellsHeard();
};
