import type { PcmBytes } from "./pcm-frame";
import type { PcmChunkRange } from "./pcm-mixer";
import { type PcmCapture, startPcmCapture } from "./start-pcm-capture";

type OnPcm = (pcm: PcmBytes, range: PcmChunkRange) => void;

/** Whoever has pressed the button speaks at once, long before there is a connection that could listen. */
export interface EarlySound {
  /** Since it began to listen. */
  elapsedMs(): number;
  /** Gives what was heard so far to the first, and what comes from now on to the others. */
  handOver(onHeard: OnPcm, onPcm: OnPcm, onLost: () => void): PcmCapture;
  /** Keeps nothing. */
  stop(): void;
}

export function listenEarly(stream: MediaStream, listen = startPcmCapture): EarlySound {
  const startedAt = performance.now();
  let heard: Parameters<OnPcm>[] = [];
  let hasLost = false;
  let give: OnPcm = (...chunk) => heard.push(chunk);
  let tellLoss = () => {
    hasLost = true;
  };
  const capture = listen(
    stream,
    (pcm, range) => give(pcm, range),
    () => tellLoss(),
  );
  return {
    elapsedMs: () => performance.now() - startedAt,
    handOver(onHeard, onPcm, onLost) {
      for (const chunk of heard) onHeard(...chunk);
      heard = [];
      if (hasLost) onLost();
      give = onPcm;
      tellLoss = onLost;
      return capture;
    },
    stop() {
      capture.stop();
      heard = [];
    },
  };
}
