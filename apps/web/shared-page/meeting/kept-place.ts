import type { MinutesPlace } from "../../document/minutes-place";
import type { Sheet } from "../../document/sheet-tabs";
import { readSessionText, storeSessionText } from "../../lib/stored-text";

interface Places {
  /** Phones show one sheet at a time. */
  sheet: Sheet;
  minutes: MinutesPlace;
  /** By id */
  sentence: string;
  sound: { recordingId: string; positionMs: number };
}

/**
 * Where a guest was: he goes on there after another passcode, and when his phone has let go of the page while he looked
 * at something else.
 */
export const keptPlace = <Part extends keyof Places>(part: Part, whose: string) => {
  const key = `rurove.guest.${part} ${whose}`;
  return {
    read: (): Places[Part] | null => JSON.parse(readSessionText(key) ?? "null"),
    store: (place: Places[Part]) => storeSessionText(key, JSON.stringify(place)),
  };
};
