import {
  LIVE_TRANSCRIPT_DISPLAY,
  readTranscriptFontSize,
  SMALL_WINDOW_SPEAKERS,
} from "@rurove/web/transcript/display.ts";
import { useEffect, useState } from "react";

export const SEE_THROUGH_LEVEL = { min: 20, max: 100, step: 5, initial: 85 } as const;

const KEYS = {
  seeThrough: "dk.live.miniSeeThrough",
  level: "dk.live.miniSeeThroughLevel",
} as const;

interface MiniSettings {
  fontSize: number;
  speakerLabels: boolean;
  seeThrough: boolean;
  /** How dense the ground is, in percent */
  level: number;
}

/** How the small window looks. The main window shares the computer's storage, so a change there arrives here at once. */
export function useMiniSettings() {
  const [settings, setSettings] = useState(readSettings);
  useEffect(() => {
    const readAgain = () => setSettings(readSettings());
    window.addEventListener("storage", readAgain);
    return () => window.removeEventListener("storage", readAgain);
  }, []);

  const save = (change: Partial<MiniSettings>, key: string, text: string) => {
    setSettings({ ...settings, ...change });
    try {
      localStorage.setItem(key, text);
    } catch {
      // It then holds for this window.
    }
  };
  return {
    ...settings,
    showSpeakerLabels: (speakerLabels: boolean) =>
      save({ speakerLabels }, SMALL_WINDOW_SPEAKERS.storageKey, SMALL_WINDOW_SPEAKERS.write(speakerLabels)),
    setSeeThrough: (seeThrough: boolean) => save({ seeThrough }, KEYS.seeThrough, seeThrough ? "on" : "off"),
    setLevel: (level: number) => save({ level }, KEYS.level, String(level)),
  };
}

const readSettings = (): MiniSettings => ({
  fontSize: readTranscriptFontSize(stored(LIVE_TRANSCRIPT_DISPLAY.storageKey)),
  speakerLabels: SMALL_WINDOW_SPEAKERS.read(stored(SMALL_WINDOW_SPEAKERS.storageKey)),
  seeThrough: stored(KEYS.seeThrough) !== "off",
  level: readLevel(stored(KEYS.level)),
});

function readLevel(text: string | null): number {
  const { min, max, step, initial } = SEE_THROUGH_LEVEL;
  const level = Number(text || Number.NaN);
  return level >= min && level <= max && level % step === 0 ? level : initial;
}

function stored(key: string): string | null {
  try {
    return localStorage.getItem(key);
  } catch {
    return null;
  }
}
