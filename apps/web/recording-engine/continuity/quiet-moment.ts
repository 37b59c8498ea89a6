import type { Engine } from "../session/engine";

const QUIET_WAIT_MS = 5000;

/** A pause between two sentences, where a cut loses no word. False when nobody pauses for too long. */
export function quietMoment(engine: Engine): Promise<boolean> {
  return new Promise((resolve) => {
    const end = (isQuiet: boolean) => {
      clearTimeout(timer);
      engine.quietReached = () => {};
      resolve(isQuiet);
    };
    const timer = setTimeout(() => end(false), QUIET_WAIT_MS);
    engine.quietReached = () => end(true);
  });
}
