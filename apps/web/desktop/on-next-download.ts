import { downloads } from "./window-objects";

/**
 * Tells what becomes of the next file that is offered for saving. Nobody hears of one that the user decided against, so
 * whoever asks again gives up the earlier question. Returns how to do that.
 */
export function onNextDownload(listener: (isSaved: boolean) => void): () => void {
  const stop = downloads.onSettled(({ kind }) => {
    stop();
    listener(kind === "saved");
  });
  return stop;
}
