import {
  readChoice,
  type StoredChoice,
  storeChoice,
  storedChoice,
  storedSwitch,
} from "@rurove/web/lib/stored-choice.ts";
import {
  LIVE_TRANSCRIPT_DISPLAY,
  smallWindowSpeakers,
  transcriptFontSize,
} from "@rurove/web/transcript/display.ts";
import { useEffect, useState } from "react";

export const SEE_THROUGH_LEVEL = { min: 20, max: 100, step: 5, initial: 85 } as const;

export const miniSeeThrough = storedSwitch("dk.live.miniSeeThrough", true, { on: "on", off: "off" });
export const miniSeeThroughLevel = storedChoice("dk.live.miniSeeThroughLevel", (stored) => {
  const { min, max, step, initial } = SEE_THROUGH_LEVEL;
  const level = Number(stored || Number.NaN);
  return level >= min && level <= max && level % step === 0 ? level : initial;
});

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

  const save =
    <Name extends keyof MiniSettings>(name: Name, choice: StoredChoice<MiniSettings[Name]>) =>
    (value: MiniSettings[Name]) => {
      setSettings({ ...settings, [name]: value });
      storeChoice(choice, value);
    };
  return {
    ...settings,
    showSpeakerLabels: save("speakerLabels", smallWindowSpeakers),
    setSeeThrough: save("seeThrough", miniSeeThrough),
    setLevel: save("level", miniSeeThroughLevel),
  };
}

const readSettings = (): MiniSettings => ({
  fontSize: readChoice(transcriptFontSize) ?? LIVE_TRANSCRIPT_DISPLAY.default,
  speakerLabels: readChoice(smallWindowSpeakers),
  seeThrough: readChoice(miniSeeThrough),
  level: readChoice(miniSeeThroughLevel),
});
