import { shareInView } from "../../ui/transcript/reading-place";

interface SoundFollowerOptions {
  /** What holds the transcript */
  list: () => Element | null;
  /** Brings a sentence into view. */
  show: (id: string) => void;
}

/** Keeps what is heard in view while the sound plays, until somebody scrolls away from it. */
export function createSoundFollower({ list, show }: SoundFollowerOptions) {
  let last: string | null = null;
  const share = (id: string) => shareInView(list(), id);
  return {
    /** Playing begins: wherever somebody reads, the text comes along. */
    begin() {
      last = null;
    },
    /** Null in a pause, and between two sentences. */
    hear(id: string | null) {
      if (id === null) return;
      const isLeft = last !== null && share(last) === 0;
      last = id;
      if (!isLeft && share(id) < 1) show(id);
    },
  };
}
